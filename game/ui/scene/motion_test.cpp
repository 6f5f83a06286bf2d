// Scrolling to an item, spinning, popping, and writing to materials.
#include "engine/time/time.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/parts/looks/material_property_access.h"
#include "game/ui/parts/motion/animation_relays.h"
#include "game/ui/parts/motion/rotate_simple.h"
#include "game/ui/parts/motion/sequence_helpers.h"
#include "game/ui/scene/scale_animation.h"
#include "game/ui/scene/scroll_view_focus_extensions.h"
#include "testing/ui_fixture.h"

namespace {

using namespace engine;
using namespace Gameplay::Castle::Extensions::ScrollViewFocusExtensions;

class MotionTest : public UiFixture {};

TEST_F(MotionTest, AListGlidesToAnItemWhileTheGameIsPausedAndNeverPastItsEnds) {
  auto& list = Add(R"({ name: "List", UiRect: { size: [200, 200] }, ScrollView: { content: "Content" }, children: [
    { name: "Content", UiRect: { anchor: "Top", height: 1000 }, children: [
      { name: "Item", UiRect: { anchor: "Bottom", size: [50, 50], offset: [0, 275] } }] }] })")
                   .Require<ScrollView>();
  // The list shows 200 of 1000 pixels and can scroll over 800. Centring a point only 50 from
  // either end would show space beyond the content, so the results have to stop at 0 and 1.
  EXPECT_EQ(CalculateFocusedScrollPosition(list, Vec2{0, 50}).y, 0);
  EXPECT_EQ(CalculateFocusedScrollPosition(list, Vec2{0, 950}).y, 1);

  // With the scale at 0 game time stands still, so the glide can only advance on unscaled time.
  Time::SetScale(0);
  list.StartRoutine(FocusOnItemRoutine(list, Named("Item").Require<UiRect>(), 2));
  Play(0.25);
  EXPECT_NEAR(list.Position().y, 0.45, 0.05);
  Play(0.3);
  // 480 is the middle of the screen, and 25 is half of the item's 50 pixels.
  EXPECT_EQ(PixelsOf("Item").y, 480 - 25);
}

TEST_F(MotionTest, TimedTurnsAddUpAndThenStop) {
  auto& wheel = Add(R"({ name: "Wheel", RotateSimple: { axis: [0, 0, 2], minSpeed: 30, rotateForSeconds: true } })")
                    .Require<RotateSimple>();
  // No turn has been asked for yet, so this second must add nothing to the angle.
  Play(1);
  wheel.RotateForSeconds(1);
  wheel.RotateForSeconds(1);
  Play(3);
  // Two turns of 1 second at 30 degrees a second make 60. An axis of length 2 must not double
  // that, and the third second of play must not add another 30.
  EXPECT_NEAR(wheel.Owner().LocalEuler().z, 60, 1);
  EXPECT_FALSE(wheel.IsEnabled());
}

TEST_F(MotionTest, APopOutTurnsRoundWhereItIsOrElseHidesItsObject) {
  Object& badge = Add(R"({ name: "Badge", active: false, scale: 2,
    ScaleAnimation: { spawnAnim: "linear", useSpawnSize: true } })");
  auto& pop = badge.Require<ScaleAnimation>();
  pop.Activate();
  // The scale is 0 at once, before any step, so the badge can't flash at full size when it is
  // shown.
  EXPECT_EQ(badge.LocalScale().x, 0);
  Play(1.5);
  pop.Deactivate();
  Play(0.5);
  pop.Activate();
  Step();
  // Half a second of popping out has brought the scale from 2 down to about 1. Activating must go
  // on from there and not from 0 or 2.
  EXPECT_NEAR(badge.LocalScale().x, 1, 0.1);
  pop.Deactivate();
  // Nothing turns the badge round this time, so the pop-out runs to its end and hides the object.
  Play(1.1);
  EXPECT_FALSE(badge.IsActiveSelf());
}

TEST_F(MotionTest, AClipAskedForWhileHiddenPlaysAtTheNextShowingOnly) {
  Object& badge = Add(R"({ name: "Badge", active: false, QuickAnimationPlay: {},
    ClipPlayer: { clip: { tracks: [{ scale: [[0, 1], [1, 2]] }] } } })");
  badge.Require<QuickAnimationPlay>().PlayAnimation();
  // The call made while hidden is used up by the first showing, so the second must leave the scale
  // alone.
  for (const bool isPlayed : {true, false}) {
    badge.SetActive(true);
    Play(0.5);
    EXPECT_EQ(badge.LocalScale().x > 1, isPlayed);
    badge.SetActive(false);
    // Undoes what the first showing did; otherwise the scale left over from it would look like a
    // second playing.
    badge.SetLocalScale(Vec3::One());
  }
}

TEST_F(MotionTest, APropertyIsWrittenToTheRenderersOwnMaterialsAlone) {
  // The empty first slot must be passed over without shifting the gold material, which stays at
  // index 1.
  Object& lamp = Build(R"({ name: "Lamp", MeshRenderer: { materials: [null, { color: "gold" }] },
    MaterialPropertyAccessFloat: { rendererComponent: ".", shaderPropertyName: "_Glow" } })");
  // Has to be fetched before the write, which puts the renderer's own copy into the slot.
  // Afterwards there would be no way to reach the original through the renderer.
  const auto original = lamp.Require<ObjectRenderer>().SharedMaterials().at(1);
  lamp.Require<Zorv::General::MaterialPropertyAccessFloat>().SetShaderValue(3);
  EXPECT_EQ(lamp.Require<ObjectRenderer>().SharedMaterials().at(1)->GetFloat(PropertyId("_Glow")), 3);
  // The original may be shared with other renderers, so it must still hold 0.
  EXPECT_EQ(original->GetFloat(PropertyId("_Glow")), 0);
}

TEST_F(MotionTest, AnEmptySlotAmongTheMaterialsThatWereSetIsPassedOver) {
  auto& glow = Build(R"({ name: "Lamp", MaterialPropertyAccessFloat: { shaderPropertyName: "_Glow" } })")
                   .Require<Zorv::General::MaterialPropertyAccessFloat>();
  // The empty slot comes first, so reading the value back must skip it just as writing does.
  glow.SetMaterials({nullptr, std::make_shared<Material>()});
  glow.SetShaderValue(3);
  EXPECT_EQ(glow.GetShaderValue(), 3);
}

// The spans meet at second 1, with 10 before it and 20 after. The sequence lasts 2 seconds, so a
// share of 0.5 falls right on the seam.
constexpr std::string_view kTwoGlows = R"({ name: "Show", SpriteRenderer: {},
  SequenceDirectorHelper: {}, ManualSequenceEvaluator: { director: "." },
  SequencePlayer: { sequence: { materials: [{ ShaderVarName: "_Glow", spans: [[0, 1, 10], [1, 2, 20]] }] } } })";

TEST_F(MotionTest, ScrubbingOntoTheSeamOfTwoSpansShowsTheSecondAndNotTheirSum) {
  Object& show = Build(kTwoGlows);
  // Shares outside 0 to 1 are held at the ends and give 10 and 20. The seam must give 20, not 30,
  // and the step from 0.5 back to 0.25 checks that scrubbing works backwards too.
  for (const auto& [share, glow] : {std::pair{-0.5f, 10}, {0.5f, 20}, {0.25f, 10}, {1.2f, 20}}) {
    show.Require<ManualSequenceEvaluator>().EvaluatePercentage(share);
    EXPECT_EQ(show.Require<ObjectRenderer>().OwnMaterial()->GetFloat(PropertyId("_Glow")), glow) << share;
  }
}

TEST_F(MotionTest, APausedSequenceCanBeSkippedButNotOneThatHasNotBegun) {
  Object& show = Build(kTwoGlows);
  auto& player = show.Require<SequencePlayer>();
  show.Require<SequenceDirectorHelper>().SkipSequence();
  // Play hasn't been called, so the skip must leave the time at the start.
  EXPECT_EQ(player.Time(), 0);
  player.Play();
  player.Pause();
  show.Require<SequenceDirectorHelper>().SkipSequence();
  // Once begun, even a paused sequence jumps to second 2, its end.
  EXPECT_EQ(player.Time(), 2);
}

}  // namespace
