// The saved global values and the stat totals.
#include "game/rewards/goals/base_goal_handler.h"
#include "game/rewards/goals/stat_manager.h"
#include "game/save/globals/static_global_data_handler.h"
#include "game/save/save_fixture_test.h"

namespace Gameplay {
namespace {

using namespace testing;
using Globals = StaticGlobalDataHandler;
using GlobalsTest = Zorv::Save::SaveFixture;

TEST_F(GlobalsTest, StoredValuesAreAnnouncedOnceAtTheFirstSceneStartAndEverySetAlways) {
  Start();
  EXPECT_EQ(Globals::TryGetSavedInt("count"), std::nullopt);
  EXPECT_FALSE(Globals::GetSavedBool("open"));
  Globals::SetSavedInt("count", 3);
  Globals::SetSavedFloat("share", 0.5f);
  Globals::SetSavedBool("open", true);
  SaveAll();
  EXPECT_EQ(Stored("Static Save Floats"), R"({"share":0.5})");

  Restart();
  std::vector<std::string> heard;
  const auto hear = [&](const std::string& key, auto value) { heard.push_back(key + std::to_string(int(value * 2))); };
  Globals::OnUpdateIntValue() += hear;
  Globals::OnUpdateFloatValue() += hear;
  Globals::OnUpdateBoolValue() += hear;
  Step(3);
  Globals::SetSavedInt("count", 3);
  EXPECT_THAT(heard, ElementsAre("open2", "share1", "count6", "count6"));
  EXPECT_EQ(Globals::GetSavedFloat("share"), 0.5f);
  EXPECT_EQ(Globals::GetSavedInt("other"), 0);
}

TEST_F(GlobalsTest, StatsAddUpByGoalType) {
  using enum Goals::GoalType;
  Start();
  std::vector<double> totals;
  Stats::StatManager::OnStatUpdated() += [&](Goals::GoalType, double total) { totals.push_back(total); };
  for (const auto& [type, amount] : {std::pair(ServeCustomers, 1.f), {Upgrade, 0.5f}, {ServeCustomers, 1.f}}) {
    Goals::BaseGoalHandler::OnAnyTrackedIncrement().Raise(type, 0, amount, {});
  }
  EXPECT_THAT(totals, ElementsAre(1, 0.5, 2));
  SaveAll();
  Restart();
  EXPECT_EQ(Stored("Stat Values"), R"({"ServeCustomers":2.0,"Upgrade":0.5})");
  EXPECT_EQ(Stats::StatManager::GetStatValue(ServeCustomers), 2);
  EXPECT_EQ(Stats::StatManager::GetStatValue(Login), 0);
}

}  // namespace
}  // namespace Gameplay
