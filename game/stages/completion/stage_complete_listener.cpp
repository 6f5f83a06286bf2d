// Waits for the stage's last star, and leads through whatever comes before the stage-complete screen.
#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/floor/offline_earnings/claim_offline_earnings_screen.h"
#include "game/stages/parts/conditional_pre_stage_complete_visual.h"
#include "game/ui/services/undisturbed_show.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Gameplay::Stages {

// Of several purchases, the next one's celebration follows a moment after the last.
constexpr float kSecondsBetweenShows = 0.5f;

class StageCompleteListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StageCompleteListener>& type) {
    type.Base<engine::Component>()
        .Field("conditionalPreCompleteVisuals", &StageCompleteListener::conditionalPreCompleteVisuals)
        .Field("onStageComplete", &StageCompleteListener::onStageComplete)
        .Field("completeStateUpdated", &StageCompleteListener::completeStateUpdated);
  }

 private:
  void WhenStarted() override {
    StageStarHandling::OnCurrentStarsUpdated() += {this, &StageCompleteListener::UpdateNotification};
    StageStarHandling::OnTotalReached() += {this, &StageCompleteListener::OnComplete};
    if (StageStarHandling::IsComplete()) OnComplete();
    UpdateNotification();
  }

  void UpdateNotification() { completeStateUpdated.Raise(StageStarHandling::IsComplete()); }

  void OnComplete() {
    // A challenge's stars don't complete the mine's stage.
    if (GameplayMode::IsChallenge() || completion.IsRunning()) return;
    completion = StartRoutine(HandleCompleteRoutine());
  }

  engine::Routine HandleCompleteRoutine() {
    co_await engine::NextFrame{};  // Whoever sold the last star still pays its sat, in the name of this stage.
    for (const auto& visual : conditionalPreCompleteVisuals) {
      isVisualFinished = false;
      if (!visual->TryDisplay({this, [this] { isVisualFinished = true; }})) continue;
      co_await engine::Until([this] { return isVisualFinished; });
    }
    while (IsPlayerBusy()) {
      co_await engine::Until([] { return !IsPlayerBusy(); });
      co_await engine::RealSeconds{kSecondsBetweenShows};
    }
    onStageComplete.Raise();
  }

  // Behind the fade to the map the stage would end unseen.
  static bool IsPlayerBusy() {
    return IsClaiming() || Game::UI::UndisturbedShow::IsShowOn() || Castle::CastleSceneTransition::IsTransitioning();
  }

  // The last star's wait may end while the player decides what to do with the earnings of an absence.
  static bool IsClaiming() {
    const auto claims = engine::Scenes::All<Economy::ClaimOfflineEarningsScreen>();
    return std::ranges::any_of(claims, &Economy::ClaimOfflineEarningsScreen::IsDisplaying);
  }

  std::vector<engine::Ref<ConditionalPreStageCompleteVisual>> conditionalPreCompleteVisuals;
  engine::SceneEvent<> onStageComplete;
  engine::SceneEvent<bool> completeStateUpdated;

  engine::RoutineHandle completion;
  bool isVisualFinished = false;
};
static const engine::Registered<StageCompleteListener> registered;

}  // namespace Gameplay::Stages
