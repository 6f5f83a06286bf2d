// Tests of the three kinds of transition, and of one following another.
#include "engine/time/time.h"
#include "engine/ui/canvas_group.h"
#include "game/ui/parts/motion/transition_animation_curve.h"
#include "testing/ui_fixture.h"

namespace Zorv::UI {
namespace {

using engine::CanvasGroup;
using testing::HasSubstr;

using TransitionsTest = engine::UiFixture;

// Each takes half a second to bring the opacity from 0 to 1.
const std::string kKinds[] = {
    R"(TransitionCanvasGroupFade: { canvasGroup: ".", transitionSpeed: 2, StartSyncState: "Out" })",
    R"(TransitionAnimationCurve: { transitionSpeed: 2, StartSyncState: "Out",
                                   valueUpdatedEvent: { call: "CanvasGroup.SetOpacity" } })",
    R"(ClipPlayer: { clip: { tracks: [{ opacity: [[0, 0], [0.5, 1, "Linear"]] }] } },
       TransitionAnimationForwardBackward: { StartSyncState: "Out" })",
};

// Each kind is turned round midway, once gradually and once by an instant start. The callbacks
// append to one string, which shows both who completed and in what order.
TEST_F(TransitionsTest, EachKindRunsWhileTheGameIsPausedAndOnlyTheLatestStartCompletes) {
  engine::Time::SetScale(0);
  for (const std::string& kind : kKinds) {
    SCOPED_TRACE(kind);
    engine::Object& panel = Add("{ name: \"Panel\", CanvasGroup: {}, " + kind + "}");
    auto& transition = panel.Require<BaseTransition>();
    const auto& group = panel.Require<CanvasGroup>();
    std::string completed;
    // The start state Out has been applied by now, and it switches the object off.
    EXPECT_FALSE(panel.IsActiveSelf());

    transition.TransitionIn(false, [&] { completed += "overtaken "; });
    Play(0.2);
    // After 0.2 s at 2 per second, or at 0.2 of a clip of 0.5 s, the opacity is 0.4. The tolerance
    // allows for a frame.
    EXPECT_NEAR(group.Opacity(), 0.4, 0.04);
    transition.TransitionOut(false, [&] { completed += "out "; });
    Step(3);
    // Three frames into the way out the panel is still there and takes input. Both end on arrival.
    EXPECT_TRUE(panel.IsActiveSelf() && group.IsInteractable());
    // Longer than the half second that a full run takes.
    Play(0.6);
    EXPECT_FALSE(panel.IsActiveSelf());

    transition.TransitionIn(false, [&] { completed += "in "; });
    Play(0.6);
    EXPECT_EQ(group.Opacity(), 1);
    transition.TransitionOut(false, [&] { completed += "overtaken "; });
    Step(3);
    // Overtakes a running way out and completes within the call. The time played afterwards would
    // show if the old one still moved the opacity or completed.
    transition.TransitionIn(true, [&] { completed += "instant"; });
    Play(0.6);
    EXPECT_EQ(group.Opacity(), 1);
    EXPECT_EQ(completed, "out in instant");
  }
}

TEST_F(TransitionsTest, AStartStateYieldsToAnEarlierCallAndCanComeBackWithEachEnabling) {
  engine::Object& called = Build(R"({ name: "Called", TransitionAnimationCurve: { StartSyncState: "Out" } })");
  // Before the first frame, so WhenStarted finds that a transition has been called and leaves Out
  // alone.
  called.Require<BaseTransition>().TransitionIn(true);
  Step();
  EXPECT_TRUE(called.IsActiveSelf());

  engine::Object& again = Add(R"({ name: "Again", CanvasGroup: {},
      TransitionCanvasGroupFade: { canvasGroup: ".", StartSyncState: "In", applyStartSyncStateOnEnable: true } })");
  again.Require<BaseTransition>().TransitionOut(true);
  // An instant way out stops the input at once.
  EXPECT_FALSE(again.Require<CanvasGroup>().BlocksInput());
  // The way out has completed, so enabling applies In again. That is instant, and the opacity is 1
  // without another frame.
  again.SetActive(true);
  EXPECT_EQ(again.Require<CanvasGroup>().Opacity(), 1);
}

TEST_F(TransitionsTest, AFollowerStartsWithItsLeaderAndALoopIsRefused) {
  // The leader leaves its own object on when out, while the follower keeps the default and
  // switches its own off.
  Add(R"({ name: "Leader", TransitionAnimationCurve: { disableObjectOnFullyOut: false }, children: [
      { name: "Follower", TransitionAnimationCurve: { followOtherTransition: "Leader" } } ] })");
  Named("Leader").Require<BaseTransition>().TransitionOut(true);
  EXPECT_FALSE(Named("Follower").IsActiveSelf());
  Named("Leader").Require<BaseTransition>().TransitionIn(false);
  // The way in is gradual, but the object is switched on at its start, so no frame is needed.
  EXPECT_TRUE(Named("Follower").IsActiveSelf());

  Add(R"({ name: "Ring", children: [
      { name: "A", TransitionAnimationCurve: { followOtherTransition: "B" } },
      { name: "B", TransitionAnimationCurve: { followOtherTransition: "A" } },
      { name: "C", TransitionAnimationCurve: { followOtherTransition: "C" } } ] })");
  // A and B each walk the ring and are named in their own error. C is caught by the check for
  // following itself, whose message has no name.
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(HasSubstr("A transition follows"), HasSubstr("B transition follows"),
                                                 HasSubstr("following itself")));
}

}  // namespace
}  // namespace Zorv::UI
