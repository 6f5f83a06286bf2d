/*
 * Opens the helper screen when the friend in the market is tapped, and runs the lesson that first
 * leads the player to him. A hit on his collider goes through a drag check to Open, which picks
 * the screen by whether a helper is active. The lesson points its tracker at him once his scene is
 * there, and ends with a hire or when the list of friends closes.
 */
#include "game/social/helpers/friend_in_the_market.h"

#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/helpers/social_helper_requests.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/raycast_on_touch.h"
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Game::Social {

void FriendInTheMarket::WhenStarted() { RaycastOnTouch::OnRaycastHit() += {this, &FriendInTheMarket::OnRaycastHit}; }

void FriendInTheMarket::OnRaycastHit(const std::vector<engine::Object*>& hits) const {
  // The hits are of the whole touch, so his own object must be among them. Open is handed over and
  // not called here, because the same touch may turn out to be a drag of the view.
  if (RaycastOnTouch::HasHit(hits, Owner())) RaycastOnTouch::UnlessDragged({this, &FriendInTheMarket::Open});
}

void FriendInTheMarket::Open() const {
  Audio::AudioManager::Instance()->Play("StationPopupOpen");
  Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Light);
  // Decided at the tap: Ready and Cooldown both lead to the list of candidates, only Active to the
  // helper at work.
  SocialHelperScreenRequestBehaviour::RequestOpenScreen(SocialHelperManager::AnyHelperActive()
                                                            ? SocialHelperScreenType::ActiveHelper
                                                            : SocialHelperScreenType::AvailableHelpers);
}

void FriendInTheMarket::Describe(engine::TypeOf<FriendInTheMarket>& type) { type.Base<engine::Component>(); }
static const engine::Registered<FriendInTheMarket> place;

namespace {

// Leads to him for the first time. Whoever hires nobody there knows the way all the same.
class FriendLesson : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FriendLesson>& type) {
    type.Base<engine::Component>().Field("step", &FriendLesson::step).Field("tracker", &FriendLesson::tracker);
  }

 private:
  void WhenStarted() override {
    SocialHelperManager::OnHelperHired() += {this, &FriendLesson::End};
    // The list of friends keeps them from changing until it closes.
    SocialHelperRequestLockHelpers::OnRequestLockHelpers() += {this, [this](bool isListOpen) {
                                                                 // The event comes with true when the list opens and
                                                                 // false when it closes. After a hire the lesson can
                                                                 // thus be completed twice with the same step.
                                                                 if (!isListOpen) End();
                                                               }};
    StartRoutine(FindHim());
  }

  void End() { Gameplay::Tutorial::TutorialManager::Instance()->CompleteLesson(step); }

  // He stands in the stage's scene, which may come later.
  engine::Routine FindHim() {
    while (!tracker->target) {
      // Inactive objects are searched too, so he is found even while he is switched off.
      if (const auto* him = engine::Scenes::Get<FriendInTheMarket>(engine::Include::Inactive))
        tracker->target = him->Owner();
      // Looking twice a second spares a search of the scenes in each frame.
      co_await engine::Seconds{0.5};
    }
  }

  std::string step;
  engine::Ref<SceneToCanvasTransformTracker> tracker;
};
const engine::Registered<FriendLesson> lesson;

}  // namespace
}  // namespace Game::Social
