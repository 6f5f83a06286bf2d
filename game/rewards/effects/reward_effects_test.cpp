// Tests of the effects and bursts that rewards set off.
#include "game/rewards/effects/reward_effects.h"

#include "engine/animation/particles.h"
#include "game/rewards/effects/reward_bursts.h"
#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

using enum CastleRewardType;
using engine::Object;
using RewardEffectsTest = GameFixture;

// The counters compete by sibling index: Shop (1) beats Hud (0). Purse would beat both through its
// parent's index 3, but that parent is faded to opacity 0, and Coins is of another kind.
TEST_F(RewardEffectsTest, EffectsArePooledAndAimAnewAtTheFrontmostCounterInSight) {
  Start();
  Object& scene = Build(R"({ template: "ui/Canvas", RewardEffectRequestBehaviour: "reward_hc", children: [
      { name: "Hud", RewardEffectAnchorTarget: "reward_hc" }, { name: "Shop", RewardEffectAnchorTarget: "reward_hc" },
      { name: "Coins", RewardEffectAnchorTarget: "reward_sc" },
      { name: "FadedOut", CanvasGroup: { opacity: 0 }, children: [{ name: "Purse", RewardEffectAnchorTarget: "reward_hc" }] },
      { name: "Air", RewardEffectHolder: { effectType: "reward_hc", effectTemplate: "@rewards/GemShower" } }] })");
  // The holder subscribes when it starts, so it must have started before the first request.
  Step();
  auto& request = scene.Require<RewardEffectRequestBehaviour>();
  request.RequestEffect(3);
  // The first effect is still under way and the pool is empty, so this request makes a second
  // copy.
  request.RequestEffect(3);
  const auto& particles = *scene.GetBelow<engine::Particles>();
  EXPECT_EQ(particles.Count(), 3);
  EXPECT_EQ(particles.Attractor()->Name(), "Shop");
  EXPECT_EQ(RewardEffectHolder::GetActiveEffectCount(reward_hc), 2);
  // No holder of this kind answers, so the count keeps its initial 0.
  EXPECT_EQ(RewardEffectHolder::GetActiveEffectCount(reward_sc), 0);

  Play(2);
  EXPECT_EQ(RewardEffectHolder::GetActiveEffectCount(reward_hc), 0);
  // An inactive counter doesn't answer at all, which leaves Hud as the only one in sight.
  scene.FindChild("Shop")->SetActive(false);
  request.RequestEffect(3);
  EXPECT_EQ(particles.Attractor()->Name(), "Hud");
  // Still two, since the third request took a handler that had come back to the pool.
  EXPECT_EQ(scene.FindChild("Air")->Children().size(), 2);
}

TEST_F(RewardEffectsTest, ABurstIsClampedReportsEachArrivalAndNeedsItsAnchor) {
  Start();
  // Neither component sets a visualType, so both have the default and match. With
  // simultaneousBurst no icon can land and be reused while others still wait to leave.
  Object& burst = Build(R"({ name: "Burst", CastleRewardCustomBurstRequestBehaviour: {},
      CastleRewardCustomBurstVisual: { spriteOptions: ["sprites/icons/star"], iconTemplate: "Flyer", iconHolder: "Air", originPoint: ".",
        useStaticTarget: true, targetId: "bar", initialHandleOffset: 200, simultaneousBurst: true },
      children: [{ name: "Air" }, { name: "Flyer", active: false, Image: {},
        CastleRewardTraverseIcon: { icon: ".", speed: 300, minSpeed: 100, maxSpeed: 2000, decelerationTime: 0.3 } }] })");
  Step();
  int arrivals = 0;
  burst.Require<CastleRewardCustomBurstVisual>().onComplete += [&] { ++arrivals; };
  const auto arrivalsOf = [&](int count) {
    burst.Require<CastleRewardCustomBurstRequestBehaviour>().RequestBurst(count);
    Play(2);
    // Sets the counter back to zero, so each call reports its own burst alone.
    return std::exchange(arrivals, 0);
  };
  // No anchor called "bar" exists yet, so Burst ends before it launches an icon.
  EXPECT_EQ(arrivalsOf(5), 0);

  Build(
      R"({ name: "Bar", position: [0, 500, 0], BezierPoint: { handle: "." }, StaticBezierAnchorHelper: { anchorId: "bar", point: "." } })");
  Step();
  EXPECT_EQ(arrivalsOf(40), 15);
  EXPECT_EQ(arrivalsOf(0), 1);
  // The burst of 15 made 15 copies, and the single icon after it came from the pool.
  EXPECT_EQ(burst.FindChild("Air")->Children().size(), 15);
}

}  // namespace
}  // namespace Gameplay::Castle
