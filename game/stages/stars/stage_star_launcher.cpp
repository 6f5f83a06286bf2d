// Sends a star on its way to the bar for each one that is counted.
#include "engine/input/input.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/rewards/display/pop_off_spawner.h"
#include "game/stages/stars/stage_star_progress_milestones_handler.h"

namespace Gameplay::Stages {

using engine::Input;

// A star starts under the finger that bought it; one that a timer brought, at this component's object.
class StageStarLauncher : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StageStarLauncher>& type) {
    type.Base<engine::Component>().Field("starSpawner", &StageStarLauncher::starSpawner);
  }

 private:
  static constexpr int kMostAtOnce = 5;

  // OnStarsGained would miss the first purchase of a run.
  void WhenStarted() override {
    launchedStars = StageStarHandling::CurrentStars();
    StageStarHandling::OnCurrentStarsUpdated() += {this, &StageStarLauncher::LaunchNewStars};
    Economy::OfflineEarningsProcessor::OnFlowCompleted() += {this, &StageStarLauncher::LaunchArrivals};
  }

  // What came while the game was closed flies once the player sees the mine.
  void LaunchArrivals() {
    Economy::OfflineEarningsProcessor::OnFlowCompleted() -= {this, &StageStarLauncher::LaunchArrivals};
    if (StageStarHandling::IsComplete()) return;
    const int shownStars = Owner().GetAbove<StageStarProgressMilestonesHandler>()->ShownStars();
    Launch(StageStarHandling::CurrentStars() - shownStars, Owner().Position());
  }

  void LaunchNewStars() {
    const int stars = StageStarHandling::CurrentStars();
    const int gained = stars - std::exchange(launchedStars, stars);
    if (IsActiveAndEnabled()) Launch(gained, Origin());
  }

  void Launch(int stars, engine::Vec3 from) const {
    for (int left = std::min(stars, kMostAtOnce); left > 0; --left) starSpawner->Spawn(from);
  }

  engine::Vec3 Origin() const {
    if (!Input::PointerIsHeld() && !Input::PointerWentUp()) return Owner().Position();
    return {Input::PointerPosition().x, Input::PointerPosition().y, 0};
  }

  engine::Ref<Goals::PopOffSpawner> starSpawner;
  int launchedStars = 0;
};
static const engine::Registered<StageStarLauncher> registered;

}  // namespace Gameplay::Stages
