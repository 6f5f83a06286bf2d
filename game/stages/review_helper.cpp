// Asks the player for a review in the store, at a few good moments.
#include <cstdlib>

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/analytics/stats/player_stat_start_date.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/time/set_timer.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Stages {

using namespace Zorv::Save;
using engine::Time;
using Zorv::Serialization::SerializableDateTime;
using Zorv::Timing::SetTimer;

// By itself it asks some days after the first play, and after each withdrawal.
class ReviewHelper : public engine::Component {
 public:
  // Unless the player has reviewed, or was asked too often or too lately. It waits for a quiet moment.
  void ShowReviewScreen() {
    if (isWaiting || displayCount->Value() >= maxDisplayCount || hasCompletedReview->Value()) return;
    // A showing that lies days ahead happened under a wrong date, and is no reason to wait for that date.
    if (std::abs((Time::LocalNow() - lastShowDateTime->DateTime()).Days()) < daysCooldownBetweenPopup) return;
    isWaiting = true;
    StartRoutine(QueueWhenUndisturbed());
  }

  void SetReviewCompleted() { hasCompletedReview->SetValue(true); }

  static void Describe(engine::TypeOf<ReviewHelper>& type) {
    using Self = ReviewHelper;
    const SaveCategoryAttribute category{"Reviews"};
    type.Base<engine::Component>()
        .Field("reviewScreen", &Self::reviewScreen)
        .Field("stationPanel", &Self::stationPanel)
        .Field("maxDisplayCount", &Self::maxDisplayCount)
        .Field("daysBeforeStartShow", &Self::daysBeforeStartShow)
        .Field("daysCooldownBetweenPopup", &Self::daysCooldownBetweenPopup)
        .Field("displayCount", &Self::displayCount, ManagedSaveValueAttribute("ReviewPromptDisplayCount"), category)
        .Field("hasCompletedReview", &Self::hasCompletedReview, ManagedSaveValueAttribute("ReviewCompleted"), category)
        .Field("lastShowDateTime", &Self::lastShowDateTime, ManagedSaveValueAttribute("ReviewPromptLastShown"),
               category)
        .Operation("ShowReviewScreen", &Self::ShowReviewScreen)
        .Operation("SetReviewCompleted", &Self::SetReviewCompleted);
  }

 private:
  static constexpr float kSecondsAfterStart = 20;
  static constexpr double kSecondsBetweenLooks = 1;

  void WhenStarted() override {
    if ((Time::LocalNow() - Zorv::PlayerStats::PlayerStatStartDate::DateStart()).Days() >= daysBeforeStartShow) {
      SetTimer::StartTimer(kSecondsAfterStart, {this, &ReviewHelper::ShowReviewScreen});
    }
    if (!lastShowDateTime->IsPopulated())
      lastShowDateTime->SetValue(SerializableDateTime(engine::DateTime::MinValue()));
    Game::Vuz::VuzManager::WithdrawSuccessAction() += {this, [this](int) { ShowReviewScreen(); }};
  }

  // A lesson and a station's panel are no screens, so the queue of screens doesn't wait for them.
  bool IsPlayerBusy() const {
    return Tutorial::TutorialManager::IsTutorialActive() || (stationPanel && stationPanel->IsActiveInHierarchy());
  }

  engine::Routine QueueWhenUndisturbed() {
    while (IsPlayerBusy()) co_await engine::Seconds(kSecondsBetweenLooks);
    Game::UI::DialogTurns::Ask({this, &ReviewHelper::Ask}, Game::UI::Weight::Offer);
  }

  void Ask() {
    if (IsPlayerBusy()) {
      StartRoutine(QueueWhenUndisturbed());
      return;
    }
    isWaiting = false;
    reviewScreen->Display();
    displayCount->SetValue(displayCount->Value() + 1);
    lastShowDateTime->SetValue(SerializableDateTime(Time::LocalNow()));
  }

  engine::Ref<Zorv::UI::OnDemand> reviewScreen;
  engine::Ref<engine::Object> stationPanel;
  int maxDisplayCount = 3;
  int daysBeforeStartShow = 3;
  int daysCooldownBetweenPopup = 1;

  Saved<SaveValueInt> displayCount;
  Saved<SaveValueBool> hasCompletedReview;
  Saved<SaveValueDateTime> lastShowDateTime;
  bool isWaiting = false;
};
static const engine::Registered<ReviewHelper> registeredHelper;

// Asks a little into each stage of a mine that lies beyond a certain one.
class ShowReviewAfterStageHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ShowReviewAfterStageHandler>& type) {
    type.Base<engine::Component>()
        .Field("reviewHelper", &ShowReviewAfterStageHandler::reviewHelper)
        .Field("stageNumber", &ShowReviewAfterStageHandler::stageNumber);
  }

 private:
  static constexpr float kSecondsIntoStage = 10;

  void WhenStarted() override {
    if (StageManager::CurrentStage() <= stageNumber.Value()) return;
    SetTimer::StartTimer(kSecondsIntoStage, {reviewHelper.Get(), &ReviewHelper::ShowReviewScreen});
  }

  engine::Ref<ReviewHelper> reviewHelper;
  Zorv::RemoteConfig::RemoteInt stageNumber;
};
static const engine::Registered<ShowReviewAfterStageHandler> registeredAfterStage;

}  // namespace Gameplay::Stages
