// Which activities a goal matches, and what the sequences come to.
#include "game/goals/goal_rows.h"

#include "testing/game_fixture.h"

namespace Gameplay::Goals {
namespace {

using enum GoalType;
using enum Castle::CastleRewardType;
using testing::ElementsAre;

using GoalRowsTest = EngineFixture;

// The goal is an Upgrade of target 2. Its own tags bind only when requiredMatch names them; the
// given details must then hold the same value, though PACK01 may stand for pack01. An empty
// requiredMatch asks for nothing, but a comma at its end makes the match fail.
TEST_F(GoalRowsTest, AGoalMatchesByKindTargetAndTheTagsThatItRequires) {
  const DataGoalMetaData small{"packId", "pack01"};
  const struct {
    GoalDetails own;
    int target;
    GoalDetails given;
    bool matches;
  } cases[] = {
      {{small}, 2, {}, true},
      {{}, 3, {}, false},
      {{{"ignoreTarget", true}}, 3, {}, true},
      {{{"ignoreTarget", "maybe"}}, 3, {}, false},
      {{small, {"requiredMatch", ""}}, 2, {}, true},
      {{small, {"requiredMatch", "packId"}}, 2, {{"packId", "PACK01"}}, true},
      {{small, {"requiredMatch", "packId"}}, 2, {{"packId", "pack02"}}, false},
      {{small, {"requiredMatch", "packId"}}, 2, {}, false},
      {{small, {"a", 1}, {"requiredMatch", "packId,a"}}, 2, {{"a", 1}, small}, true},
      {{small, {"requiredMatch", "packId,"}}, 2, {small}, false},
  };
  // By reference, because the message gets the number of the case from the distance of its address
  // to the start of the array.
  for (const auto& one : cases) {
    const DataGoal goal(Upgrade, 2, 1, one.own);
    EXPECT_EQ(goal.CheckMatch(Upgrade, one.target, one.given), one.matches) << "case " << &one - cases;
    // Another kind must fail in all cases, even where the target is ignored.
    EXPECT_FALSE(goal.CheckMatch(Unlock, one.target, one.given));
  }
}

TEST_F(GoalRowsTest, AnAdditionalEntryPushesOutTheTemplatesAndComesLast) {
  // The 7 replaces the requirement of 1, and a=3 replaces a=1 without keeping its place.
  const DataGoal made = DataGoal(Upgrade, 2, 1, {{"a", 1}, {"b", 2}}).CreateGoal(7, {{"a", 3}});
  EXPECT_EQ(made.GoalRequirement(), 7);
  EXPECT_THAT(made.GoalMetaData(), ElementsAre(DataGoalMetaData("b", 2), DataGoalMetaData("a", 3)));
}

// 5 / 3 is one step and 6 / 3 is two, so the base of 5 grows to 7 and then to 9. Without scaling,
// or with an interval of 0, it stays 5.
TEST_F(GoalRowsTest, ARequirementGrowsInSteps) {
  EXPECT_EQ((DataGoalSelectionOption{Upgrade, true, 5, true, 3, 2}.GetRequirement(5)), 7);
  EXPECT_EQ((DataGoalSelectionOption{Upgrade, true, 5, true, 3, 2}.GetRequirement(6)), 9);
  EXPECT_EQ((DataGoalSelectionOption{Upgrade, true, 5, false, 3, 2}.GetRequirement(6)), 5);
  EXPECT_EQ((DataGoalSelectionOption{Upgrade, true, 5, true, 0, 2}.GetRequirement(6)), 5);
}

// With repeats, index 2 tries entries 2, 0 and 1, so Unlock comes after 2 skipped. Login isn't in
// the sequence, so 2 + 3 = 5 tries end in None whatever its weight. Without repeats, index 3 is
// past the end and goes straight to the draw.
TEST_F(GoalRowsTest, TheSequencePassesOverWhatIsUnavailableAndThenRepeatsOrDraws) {
  const struct {
    bool repeats;
    int index;
    std::vector<GoalType> available;
    Selection<GoalType> wanted;
  } cases[] = {
      {true, 1, {Upgrade, Unlock}, {Unlock, 0}},
      {true, 0, {CollectTips}, {CollectTips, 2}},
      {true, 2, {Unlock}, {Unlock, 2}},
      {true, 7, {Upgrade, Unlock}, {Unlock, 0}},
      {true, 1, {Login}, {None, 5}},
      {true, 1, {}, {None, 0}},
      {false, 3, {Upgrade, Login}, {Login, 0}},
      {false, 1, {Upgrade}, {None, 2}},
  };
  for (const auto& one : cases) {
    // Cashout outweighs Login a hundred to one but isn't available in these cases, so a draw that
    // ignored this would show.
    const DataGoalSequence row{{Upgrade, Unlock, CollectTips}, one.repeats, {{Cashout, 100}, {Login, 1}}};
    EXPECT_EQ(row.SelectGoal(one.index, one.available), one.wanted) << "case " << &one - cases;
  }
}

TEST_F(GoalRowsTest, TheRewardsFallBackWhenNoneIsLeft) {
  // With a single candidate the draw has a certain outcome.
  const DataGoalRewardSequence row{false, {reward_hc}, reward_sc, {{reward_xp, 1}}};
  EXPECT_EQ(row.SelectReward(0, {}).kind, reward_hc);
  EXPECT_EQ(row.SelectReward(0, {reward_hc}).kind, reward_xp);
  EXPECT_EQ(row.SelectReward(0, {reward_hc, reward_xp}).kind, reward_sc);
}

}  // namespace
}  // namespace Gameplay::Goals
