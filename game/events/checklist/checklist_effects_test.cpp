// Tests of what flies to its counter after a claim.
#include "game/events/checklist/checklist_event_effects.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/events/checklist/task_point_counter.h"
#include "testing/game_fixture.h"

namespace Gameplay::Events::ChecklistEvent {
namespace {

using Castle::CastleRewardType;
using enum ChecklistEventEffectType;
using Effects = Castle::FlyingEffects<ChecklistEventEffectType>;
using ChecklistEffectsTest = GameFixture;

// Follows one flight from request to landing. The gain is announced first and the counter holds it
// back, then the pieces fly, and only their arrival lets the shown amount catch up.
TEST_F(ChecklistEffectsTest, TaskPointsFlyToTheLatestCounterInSightWhichThenCountsThem) {
  Start();
  // Both anchors are for TaskPoints. "Counter" comes after "First", so it is the one that the
  // request has to choose.
  engine::Object& scene = Build(R"({ template: "ui/Canvas", children: [
      { template: "rewards/Dispatcher" },
      { name: "First", ChecklistEffectAnchorTarget: "TaskPoints" },
      { name: "Counter", ChecklistEffectAnchorTarget: "TaskPoints",
        ChecklistEventEffectEndListener: { effectType: "TaskPoints",
                                           onEffectEnd: { call: "ChecklistEventTaskPointDisplayEffect.DisplayEffect" } },
        ChecklistEventTaskPointDisplayEffect: { popoffTemplate: "Popoff", popoffHolder: ".", taskPointProgressTime: 0.5 },
        children: [{ name: "Popoff", active: false, ChecklistEventTaskPointIncrementPopoff: { lifespan: 0.5 } }] }] })");
  Step();
  engine::Object& counter = *scene.FindBelow("Counter");
  std::vector<double> shown;
  ChecklistEventTaskPointDisplayEffect::OnUpdateAmount() += [&](double amount) { shown.push_back(amount); };
  // Raised by hand, with no points added to a wallet. The total is therefore 0 while 10 are held
  // back, and the counter stands at 0 - 10 = -10.
  ChecklistEventCurrencyManager::OnCurrencyChangeDelta().Raise(ChecklistEventCurrencyType::TaskPoint, 10);
  EXPECT_EQ(counter.Require<ChecklistEventTaskPointDisplayEffect>().CurrentAmount(), -10);

  ChecklistEventEffectRequestBehaviour::RequestEffect(TaskPoints, 3, {});
  EXPECT_EQ(Effects::TryGetAnchorTarget(TaskPoints), &counter);
  EXPECT_EQ(Effects::GetActiveEffectCount(TaskPoints), 1);
  EXPECT_TRUE(shown.empty());
  // Long enough for the popoff to appear, while its lifespan of 0.5 seconds has not yet run out.
  // One more second ends the popoff, the count of active effects and the 0.5 seconds of progress,
  // which brings the counter from -10 back to 0.
  Play(1.3);
  EXPECT_EQ(counter.AllBelow<ChecklistEventTaskPointIncrementPopoff>().size(), 1);
  Play(1);
  EXPECT_EQ(Effects::GetActiveEffectCount(TaskPoints), 0);
  EXPECT_FALSE(shown.empty());
  EXPECT_EQ(counter.Require<ChecklistEventTaskPointDisplayEffect>().CurrentAmount(), 0);
  EXPECT_TRUE(counter.AllBelow<ChecklistEventTaskPointIncrementPopoff>().empty());
}

TEST_F(ChecklistEffectsTest, AClaimSetsOffTheEffectOfItsKindWithSoManyPieces) {
  engine::Object& row = Build(R"({ name: "Row", Particles: {}, "ChecklistEventRewardEffect#2": {},
      ChecklistEventRewardEffect: { rewardType: "reward_hc", maxCount: 5, onRewarded: { call: "Particles.Emit" } } })");
  // The effect without settings comes first and accepts sats. The second is set to reward_hc and
  // has to refuse them.
  const auto effects = row.AllBelow<ChecklistEventRewardEffect>();
  EXPECT_TRUE(effects.at(0)->HandleReward({CastleRewardType::reward_sats, 3}));
  EXPECT_FALSE(effects.at(1)->HandleReward({CastleRewardType::reward_sats, 3}));
  // The magnitude 8.5 is cut to 8 and then capped by maxCount, so 5 particles are emitted.
  EXPECT_TRUE(effects.at(1)->HandleReward({CastleRewardType::reward_hc, 8.5f}));
  EXPECT_EQ(row.Require<engine::Particles>().Count(), 5);
}

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent
