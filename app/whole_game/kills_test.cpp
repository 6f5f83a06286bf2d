// The keen player is killed at random moments, and each start finds the game as it stood at the end of one frame.
#include <random>

#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/run_figures.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/goals/goal_system.h"
#include "game/save/save_manager.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using Gameplay::Goals::GoalSystem;

constexpr double kMostSecondsLost = 16;

std::string Belongings() {
  engine::Json figures = engine::Json::Object{};
  engine::RunFigures::Collecting().Raise(figures);
  std::string line;
  for (const auto& [name, value] : figures.Members()) {
    for (const char* kept : {"stage", "coins", "gems", "level", "stars", "sats"}) {
      if (name == kept) line += name + " " + value.Print(engine::Json::Style::Standard) + ", ";
    }
  }
  // A goal that was complete makes way for the next at the start.
  const bool isGoalDone = GoalSystem::HasGoal() && GoalSystem::CheckGoalComplete();
  line += "goal " + std::to_string(GoalSystem::GoalIndex() + (isGoalDone ? 1 : 0)) + ", ";
  line += "unlocks " + std::to_string(UnlockManager::TotalUnlocks()) + ", levels";
  for (int product = 0; product < 12; ++product) {
    line += " " + std::to_string(UpgradeManager::GetProductUpgradeLevel(product));
  }
  return line;
}

class KillsTest : public PlayingFixture {
 protected:
  void PlayAndKill(int kills) {
    std::mt19937 dice(kills);
    Boot();
    for (int kill = 1; kill <= kills && !HasFailure(); ++kill) {
      SCOPED_TRACE("kill " + std::to_string(kill));
      Zorv::Save::SaveManager::PreCommitAction() += [this] {
        committed = Belongings();
        pending = UnlockManager::PendingGlobalUpgrades();
        committedAt = engine::Clock::RealSeconds();
      };
      Keen::Play(8 + dice() % 6000 / 60.0);
      if (Belongings() != committed) EXPECT_LT(engine::Clock::RealSeconds() - committedAt, kMostSecondsLost);

      KillAndReopen(1);
      Boot();
      app::Play({}, 10, [](double) { return !UpgradeManager::AreProductLevelsPopulated() || !IsOnTheFloor(); });
      // An unlock whose wait ran out meanwhile has brought its star, and maybe a goal's reward.
      if (std::ranges::none_of(pending, &UnlockManager::IsUnlockUnlocked)) EXPECT_EQ(Belongings(), committed);
    }
  }

 private:
  static bool IsOnTheFloor() { return engine::Scenes::Loaded().size() > 1; }

  std::string committed;
  std::vector<int> pending;
  double committedAt = 0;
};

TEST_F(KillsTest, LoseSecondsButNotSense) { PlayAndKill(5); }

// Some minutes: app_tests --gtest_also_run_disabled_tests --gtest_filter='KillsTest.*'
TEST_F(KillsTest, DISABLED_TwoHundredOfThem) { PlayAndKill(200); }

}  // namespace
}  // namespace app
