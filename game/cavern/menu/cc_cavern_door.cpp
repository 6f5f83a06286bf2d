/*
 * Shows the way into the cavern event and opens what fits its state when touched. Once a second
 * EachFrame updates what is visible and the countdown; a touch goes through OnTouched to Open,
 * which asks for the event's state afresh.
 */
#include "game/cavern/menu/cc_cavern_door.h"

#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/cavern/menu/cc_event_show_intro_listener.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/localisation/formats/timer_display.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/raycast_on_touch.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCCavernDoor::WhenCreated() { RaycastOnTouch::OnRaycastHit() += {this, &CCCavernDoor::OnTouched}; }

void CCCavernDoor::EachFrame() {
  // Unscaled time keeps the countdown going while the game's time is slowed or halted.
  if (Time::UnscaledNow() < nextLook) return;
  nextLook = Time::UnscaledNow() + 1;
  const bool isOpen = CCEventManager::IsEventActive();
  const TimeSpan untilStart = CCEventManager::TimeUntilStart();
  // No way leads out of a challenge but its own.
  content->SetActive((isOpen || untilStart > TimeSpan()) && !Gameplay::Stages::GameplayMode::IsChallenge());
  // Counts down to the end of an open event, otherwise to the start of the next.
  timeLeft->UpdateDisplay(isOpen ? CCEventManager::TimeLeft() : untilStart);
  firstVisit->SetActive(isOpen && !Gameplay::Tutorial::TutorialManager::IsTutorialActive());
}

void CCCavernDoor::OnTouched(const std::vector<Object*>& hits) {
  // The event is shared and passes on all hits, so the door must check that it is enabled and was
  // itself hit.
  if (IsActiveAndEnabled() && RaycastOnTouch::HasHit(hits, Owner()))
    RaycastOnTouch::UnlessDragged({this, &CCCavernDoor::Open});
}

void CCCavernDoor::Open() const {
  Game::Audio::AudioManager::Instance()->Play("StationPopupOpen");
  // The scene may have no intro listener. An introduction that does start takes the place of both
  // the menu and the preview.
  if (auto* intro = Scenes::Get<Gameplay::Events::CCEventShowIntroListener>(); intro && intro->TryIntroduce()) return;
  if (CCEventManager::IsEventActive()) return CCEventManager::OpenEventMenuScene();
  CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Preview, "");
}

void CCCavernDoor::Describe(TypeOf<CCCavernDoor>& type) {
  type.Base<Component>()
      .Field("content", &CCCavernDoor::content)
      .Field("timeLeft", &CCCavernDoor::timeLeft)
      .Field("firstVisit", &CCCavernDoor::firstVisit);
}
static const Registered<CCCavernDoor> registered;

}  // namespace Events::CrystalCavern
