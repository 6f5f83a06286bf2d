// One attempt at a review, behind the loading screen.
#include <utility>

#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/device/reviews/reviews_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/time/set_timer.h"

namespace Zorv::Reviews {

using Timing::SetTimer;

class SimpleReviewController : public engine::Component {
 public:
  // Of the store's answer and the time-out, the first one counts.
  void DisplayReviewFlow() {
    // Both callbacks outlive this call, so they share the flag through a pointer. Each attempt
    // gets its own, which keeps a late answer to one attempt from ending another.
    const auto isCompleted = std::make_shared<bool>(false);
    const auto onAnswer = [this, isCompleted](bool usedInAppReview) {
      // The exchange sets the flag and returns its old value, so the first caller sees false and
      // goes on, and a later one returns.
      if (std::exchange(*isCompleted, true)) return;
      (usedInAppReview ? onSuccessIar : onFailIar).Raise();
      SetTimer::StartTimer(kSecondsAfterAnswer, {this, &SimpleReviewController::Finish});
    };
    const auto onTimeUp = [this, isCompleted] {
      if (std::exchange(*isCompleted, true)) return;
      onProcessTimeout.Raise();
      // A time-out finishes at once, without the extra second that follows an answer.
      Finish();
    };
    // The screen and the time-out are set up first because OpenReviewFlow can answer before it
    // returns, as it does when the settings skip the card.
    HoldLoadingScreen(true);
    SetTimer::StartTimer(builtInDelay, {this, onTimeUp});
    ReviewsManager::OpenReviewFlow({this, onAnswer});
  }

  static void Describe(engine::TypeOf<SimpleReviewController>& type) {
    using Self = SimpleReviewController;
    type.Base<engine::Component>()
        .Field("onSuccessIar", &Self::onSuccessIar)
        .Field("onFailIar", &Self::onFailIar)
        .Field("onFinalComplete", &Self::onFinalComplete)
        .Field("onProcessTimeout", &Self::onProcessTimeout)
        .Field("builtInDelay", &Self::builtInDelay)
        .Operation("DisplayReviewFlow", &Self::DisplayReviewFlow);
  }

 private:
  static constexpr float kSecondsAfterAnswer = 1;

  // The loading screen outlives the scene, and the timers don't.
  void WhenDestroyed() override {
    if (holdsLoadingScreen) HoldLoadingScreen(false);
  }

  // Taking and releasing the hold pass the same type as its key. The flag remembers whether
  // WhenDestroyed still has something to release.
  void HoldLoadingScreen(bool hold) {
    holdsLoadingScreen = hold;
    UI::LoadingScreenController::Display(hold, typeid(SimpleReviewController));
  }

  // Reached from the time-out or a second after the answer. The hold is released before the event,
  // so listeners run without it.
  void Finish() {
    HoldLoadingScreen(false);
    onFinalComplete.Raise();
  }

  engine::SceneEvent<> onSuccessIar;
  engine::SceneEvent<> onFailIar;
  engine::SceneEvent<> onFinalComplete;
  engine::SceneEvent<> onProcessTimeout;
  // In seconds, counted from the start of the attempt.
  float builtInDelay = 8;
  bool holdsLoadingScreen = false;
};
static const engine::Registered<SimpleReviewController> registered;

}  // namespace Zorv::Reviews
