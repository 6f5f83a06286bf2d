#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/animation/particles.h"
#include "engine/animation/sequence_player.h"
#include "engine/animation/visual_state_machine.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "testing/engine_fixture.h"
#include "testing/is_near.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Ear : Component {
  void Hear(const std::string& word) { heard += word; }
  static void Describe(TypeOf<Ear>& type) { type.Base<Component>().Operation("Hear", &Ear::Hear); }
  std::string heard;
};
const Registered<Ear> registered;

using AnimationTest = EngineFixture;

TEST_F(AnimationTest, AClipMovesFromTheRestingPlaceAndMakesEachCallOnce) {
  Object& lift =
      Build(R"({ name: "lift", Ear: {}, children: [{ name: "cage", position: [5, 0, 0], SpriteRenderer: {} }],
    ClipPlayer: { clip: {
      tracks: [{ target: "cage", offset: [[0, [0, 0]], [1, [0, 10], "Linear"]], opacity: [[0, 1], [1, 0, "Linear"]] }],
      calls: [[0, { call: "Ear.Hear", value: "go " }], [1, { call: "Ear.Hear", value: "there" }]] } } })");
  auto& player = lift.Require<ClipPlayer>();
  Object& cage = *lift.FindChild("cage");

  player.SetNormalizedTime(0.25f);
  player.PoseNow();
  EXPECT_TRUE(IsNear(cage.LocalPosition(), {5, 2.5f, 0}));
  EXPECT_EQ(cage.Require<SpriteRenderer>().Color().a, 0.75f);
  EXPECT_EQ(lift.Require<Ear>().heard, "");

  player.Play();
  Play(3);
  EXPECT_TRUE(IsNear(cage.LocalPosition(), {5, 10, 0}));
  EXPECT_EQ(lift.Require<Ear>().heard, "go there");
  EXPECT_FALSE(player.IsPlaying());
}

TEST_F(AnimationTest, ALoopingClipCallsInEveryRoundEvenWhenAFrameSpansSeveral) {
  Object& drum = Build(R"({ name: "drum", Ear: {}, ClipPlayer: { playOnEnable: true,
    clip: { loop: true, length: 0.125, calls: [[0.125, { call: "Ear.Hear", value: "x" }]] } } })");
  Step(4, 0.25);
  Step();
  EXPECT_EQ(drum.Require<Ear>().heard, "xxxxxxxx");
}

TEST_F(AnimationTest, AClipThatNamesAMissingObjectFailsWhenTheFileIsRead) {
  EXPECT_THROW(Build(R"({ name: "a", ClipPlayer: { clip: { tracks: [{ target: "nobody" }] } } })"), Error);
}

TEST_F(AnimationTest, AnAnimatorFollowsItsParametersAndForgetsThemWhenSwitchedOff) {
  Object& miner = Build(R"({ name: "miner", scale: 2, Animator: { graph: {
    parameters: [["Speed", "Float"], ["Cheer", "Trigger"]],
    states: [["Idle"], ["Walk", { loop: true, length: 1 }], ["Cheer", { tracks: [{ scale: [[0, 3], [1, 3]] }] }]],
    transitions: [{ to: "Cheer", when: ["Cheer"] }, { from: "Cheer", to: "Idle", atEnd: true },
                  { from: "Idle", to: "Walk", when: [["Speed", "Above", 0.1]] }] } } })");
  auto& animator = miner.Require<Animator>();
  animator.SetFloat("Speed", 1);
  animator.SetTrigger("Cheer");
  animator.SetBool("Unknown", true);
  Play(0.5);
  EXPECT_EQ(miner.LocalScale().x, 6);
  Play(1);
  EXPECT_THAT(animator.PlayingClipNames(), ElementsAre("Walk"));
  EXPECT_EQ(miner.LocalScale().x, 2);

  miner.SetActive(false);
  miner.SetActive(true);
  Step();
  EXPECT_EQ(animator.GetFloat("Speed"), 0);
  EXPECT_THAT(animator.PlayingClipNames(), ElementsAre());
}

TEST_F(AnimationTest, ASequenceStopsOnceForEachPlayAndAJumpKeepsOnlyTheCallsAtTheEnd) {
  Object& show = Build(R"({ name: "show", Ear: {}, SpriteRenderer: {}, SequencePlayer: {
    onStopped: { call: "Ear.Hear", value: "." },
    sequence: {
      clips: [{ start: 0.1, clip: { calls: [[0.3, { call: "Ear.Hear", value: "a" }]] } },
              { start: 0.7, clip: { calls: [[1.4, { call: "Ear.Hear", value: "b" }]] } }],
      materials: [{ property: "_Glow", spans: [{ start: 0, end: 2, value: 10, fadeOut: 1 },
                                               { start: 1, end: 2, value: 20, fadeIn: 1 }] }] } } })");
  auto& player = show.Require<SequencePlayer>();
  player.SetTime(1.75f);
  player.PoseNow();
  EXPECT_EQ(show.Require<SpriteRenderer>().OwnMaterial()->GetFloat(PropertyId("_Glow")), 17.5f);
  player.Stop();

  player.Play();
  Play(3);
  player.Play();
  player.SetTime(player.Duration());
  Step(2);
  player.Play();
  show.SetActive(false);
  player.Stop();
  EXPECT_EQ(show.Require<Ear>().heard, "ab.b..");
}

TEST_F(AnimationTest, ACallAtTheVeryBeginningOfASequenceIsMadeOnce) {
  Object& show = Build(R"({ name: "show", Ear: {}, SequencePlayer: { playOnEnable: true,
    sequence: { duration: 1, clips: [{ clip: { calls: [[0, { call: "Ear.Hear", value: "a" }]] } }] } } })");
  Step(2, 0);
  Play(2);
  EXPECT_EQ(show.Require<Ear>().heard, "a");
}

TEST_F(AnimationTest, ANewDefaultClipIsTheOneThatIsMeasured) {
  auto& player = Build(R"({ name: "a", ClipPlayer: { clip: { length: 1 } } })").Require<ClipPlayer>();
  player.SetDefaultClip(
      Build(R"({ name: "b", ClipPlayer: { clip: { length: 2 } } })").Require<ClipPlayer>().DefaultClip());
  EXPECT_EQ(player.Length(), 2);
}

TEST_F(AnimationTest, AStateMachineTakesOnlyTransitionsOutOfItsCurrentState) {
  Object& guide = Build(R"({ name: "guide", Ear: {}, VisualStateMachine: {
    states: [{ id: "Closed", onExit: { call: "Ear.Hear", value: "left " } },
             { id: "Open", onEnter: { call: "Ear.Hear", value: "opened" } }],
    transitions: [{ from: "Closed", to: "Open", trigger: "Tap" }, { from: "Open", to: "Closed", label: "Back" }] } })");
  auto& machine = guide.Require<VisualStateMachine>();
  Step();
  EXPECT_FALSE(machine.TryTransitionByLabel("Back"));
  EXPECT_TRUE(machine.Trigger("Tap"));
  EXPECT_EQ(guide.Require<Ear>().heard, "left opened");
  EXPECT_TRUE(machine.TryTransitionByLabel("Back"));
  EXPECT_EQ(machine.CurrentStateId(), "Closed");
}

TEST_F(AnimationTest, ParticlesPlayWithTheirChildrenUntilTheLastHasGoneAndLeaveTheSharedDrawsAlone) {
  Object& blast = Build(R"({ name: "blast", Particles: { duration: 0.1, lifetime: [1, 2] },
    children: [{ name: "smoke", Particles: { loop: true, perSecond: 10 } }] })");
  auto& sparks = blast.Require<Particles>();
  auto& smoke = blast.FindChild("smoke")->Require<Particles>();
  const RandomGenerator before = Random::SaveState();

  sparks.SetFirstBurst(7);
  sparks.Play();
  Play(0.55);
  EXPECT_EQ(sparks.Count(), 7);
  EXPECT_EQ(smoke.Count(), 5);
  sparks.Stop();
  EXPECT_TRUE(smoke.IsPlaying());
  Play(2);
  EXPECT_FALSE(sparks.IsPlaying() || smoke.IsPlaying());
  EXPECT_EQ(Random::SaveState(), before);
}

}  // namespace
}  // namespace engine
