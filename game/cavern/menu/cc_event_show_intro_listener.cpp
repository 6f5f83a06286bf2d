/*
 * Decides when the cavern's introduction is shown, and keeps it from being shown again. The start
 * and each refresh of the timed events run the check, which asks for a turn among the dialogs.
 * When the turn comes, TryIntroduce checks again, sets the saved flag and requests the Intro
 * popup.
 */
#include "game/cavern/menu/cc_event_show_intro_listener.h"

#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Events {

using namespace ::Events::CrystalCavern;
using Zorv::Conditions::ConditionManager;
using Zorv::LimitedTimeEvents::LimitedTimeEventManager;

void CCEventShowIntroListener::WhenCreated() {
  LimitedTimeEventManager::RefreshedAction() += {this, &CCEventShowIntroListener::CheckShouldDisplay};
  // A player who gets in by himself needs no introduction. A turn still waiting then finds the
  // flag set and opens nothing.
  CCEventManager::OnRegisterEventAccess() += {this, [this] { saveHasShownIntro->SetValue(true); }};
}

void CCEventShowIntroListener::CheckShouldDisplay() {
  if (hasDisplayRequested || saveHasShownIntro->Value() || !CCEventManager::IsEventActive()) return;
  // Nothing is marked before this, so a later refresh can still succeed once events are unlocked.
  if (!ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::EventsUnlocked)) return;
  // Refreshes repeat, and without this each could ask for another turn. It isn't saved, so a turn
  // that never came is asked for again by the next instance.
  hasDisplayRequested = true;
  Game::UI::DialogTurns::Ask({this, [this] { TryIntroduce(); }}, Game::UI::Weight::Guide);
}

bool CCEventShowIntroListener::TryIntroduce() {
  // Time may pass between asking and the turn, so the event can be over or already visited by now.
  if (saveHasShownIntro->Value() || !CCEventManager::IsEventActive()) return false;
  saveHasShownIntro->SetValue(true);
  CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Intro, "");
  return true;
}

void CCEventShowIntroListener::Describe(engine::TypeOf<CCEventShowIntroListener>& type) {
  type.Base<engine::Component>().Field("saveHasShownIntro", &CCEventShowIntroListener::saveHasShownIntro,
                                       Zorv::Save::ManagedSaveValueAttribute("CCEventIntroShown"));
}
static const engine::Registered<CCEventShowIntroListener> registered;

}  // namespace Gameplay::Events
