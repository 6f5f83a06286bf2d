/*
 * Builds small scenes from text, lets time pass and checks what clips, animators, sequences, state
 * machines, particles and text players have done. Poses are read from the objects themselves;
 * calls are read from an Ear, which appends each word it hears to one string, so that string shows
 * number and order at once. Step runs frames and Play lets seconds pass, while PoseNow applies a
 * time that was set by hand.
 */
#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/animation/particles.h"
#include "engine/animation/sequence_player.h"
#include "engine/animation/visual_state_machine.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/text_player.h"
#include "testing/engine_fixture.h"
#include "testing/is_near.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Ear : Component {
  void Hear(const std::string& word) { heard += word; }
  // Called from a cue of the very sequence that this replaces, so the player is in the middle of
  // its calls at that moment.
  void Swap() { Owner().Require<SequencePlayer>().Play(next); }
  void Continue(const Action<>& continuation) { continuation(); }
  // The names given here are the ones that the scenes' text uses, as in "Ear.Hear" for a call and
  // "Ear.pitch" for a track.
  static void Describe(TypeOf<Ear>& type) {
    type.Base<Component>()
        .Field("pitch", &Ear::pitch)
        .Field("isOpen", &Ear::isOpen)
        .Field("next", &Ear::next)
        .Field("onCovered", &Ear::onCovered)
        .Operation("Hear", &Ear::Hear)
        .Operation("Swap", &Ear::Swap)
        .Operation("Continue", &Ear::Continue);
  }
  float pitch = 0;
  bool isOpen = false;
  std::shared_ptr<Sequence> next;
  // Raised with an action as its argument, which the called operation receives and may run.
  SceneEvent<Action<>> onCovered;
  // Not described, so only Hear fills it.
  std::string heard;
};
// Makes the type known under its name before the tests run, so that Build can create it.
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

  // A quarter of the way, the offset is 0.25 * 10 = 2.5 on top of the resting place (5, 0), and
  // the opacity is 1 - 0.25 = 0.75. Posing makes no calls, not even the one at 0.
  player.SetNormalizedTime(0.25f);
  player.PoseNow();
  EXPECT_TRUE(IsNear(cage.LocalPosition(), {5, 2.5f, 0}));
  EXPECT_EQ(cage.Require<SpriteRenderer>().Color().a, 0.75f);
  EXPECT_EQ(lift.Require<Ear>().heard, "");

  // Play starts over from 0; from 0.25 the call at the beginning would be missed.
  player.Play();
  Play(3);
  EXPECT_TRUE(IsNear(cage.LocalPosition(), {5, 10, 0}));
  EXPECT_EQ(lift.Require<Ear>().heard, "go there");
  EXPECT_FALSE(player.IsPlaying());
}

TEST_F(AnimationTest, ALoopingClipCallsInEveryRoundEvenWhenAFrameSpansSeveral) {
  Object& drum = Build(R"({ name: "drum", Ear: {}, ClipPlayer: { playOnEnable: true,
    clip: { loop: true, length: 0.125, calls: [[0.125, { call: "Ear.Hear", value: "x" }]] } } })");
  // Four frames of 0.25 s make 1 s, which is eight rounds of 0.125 s, two in each frame. Both
  // numbers are exact in binary, so no round is lost to rounding.
  Step(4, 0.25);
  Step();
  EXPECT_EQ(drum.Require<Ear>().heard, "xxxxxxxx");
}

TEST_F(AnimationTest, AClipThatNamesAMissingObjectFailsWhenTheFileIsRead) {
  // The clip is never played: building the object is enough to find the wrong name.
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
  // A parameter that the graph doesn't have is ignored and doesn't throw.
  animator.SetBool("Unknown", true);
  Play(0.5);
  // The transition to Cheer has no "from" and so leaves Idle even though Speed would lead to Walk.
  // The clip's scale of 3 multiplies the resting scale of 2.
  EXPECT_EQ(miner.LocalScale().x, 6);
  // Cheer lasts 1 s and ends within this second. Idle follows, and Speed, at 1 above 0.1, leads on
  // to Walk, which has no scale track, so the resting 2 returns.
  Play(1);
  EXPECT_THAT(animator.PlayingClipNames(), ElementsAre("Walk"));
  EXPECT_EQ(miner.LocalScale().x, 2);

  // Switching off resets Speed to 0, so the animator stays in Idle, which has no clip to list.
  miner.SetActive(false);
  miner.SetActive(true);
  Step();
  EXPECT_EQ(animator.GetFloat("Speed"), 0);
  EXPECT_THAT(animator.PlayingClipNames(), ElementsAre());
}

// The calls lie at 0.1 + 0.3 = 0.4 for "a" and 0.7 + 1.4 = 2.1 for "b", which is also the end of
// the sequence.
TEST_F(AnimationTest, ASequenceStopsOnceForEachPlayAndAJumpKeepsOnlyTheCallsAtTheEnd) {
  Object& show = Build(R"({ name: "show", Ear: {}, SpriteRenderer: {}, SequencePlayer: {
    onStopped: { call: "Ear.Hear", value: "." },
    sequence: {
      clips: [{ start: 0.1, clip: { calls: [[0.3, { call: "Ear.Hear", value: "a" }]] } },
              { start: 0.7, clip: { calls: [[1.4, { call: "Ear.Hear", value: "b" }]] } }],
      materials: [{ ShaderVarName: "_Glow", spans: [{ start: 0, end: 2, FloatVal: 10, fadeOut: 1 },
                                                    { start: 1, end: 2, FloatVal: 20, fadeIn: 1 }] }] } } })");
  auto& player = show.Require<SequencePlayer>();
  // At 1.75 the first span has faded out to a quarter and the second has faded in to three
  // quarters: 10 * 0.25 + 20 * 0.75 = 17.5.
  player.SetTime(1.75f);
  player.PoseNow();
  EXPECT_EQ(show.Require<SpriteRenderer>().OwnMaterial()->GetFloat(PropertyId("_Glow")), 17.5f);
  // Nothing was playing, so this stop isn't reported: the string below starts with "a".
  player.Stop();

  player.Play();
  Play(3);
  player.Play();
  // The jump skips "a" at 0.4 but keeps "b", which lies at the very end, so this play adds "b.".
  player.SetTime(player.Duration());
  Step(2);
  player.Play();
  // Switching off stops the play and adds the last dot; the Stop after it finds nothing playing
  // and adds none.
  show.SetActive(false);
  player.Stop();
  EXPECT_EQ(show.Require<Ear>().heard, "ab.b..");
}

TEST_F(AnimationTest, ASequenceWritesFieldsAndHoldsStillWhilePaused) {
  Object& show = Build(R"({ name: "show", Ear: {}, SequencePlayer: { onStopped: { call: "Ear.Hear", value: "." },
    sequence: { clips: [{ clip: { tracks: [{ numbers: { "Ear.pitch": [[0, 0], [2, 8, "Linear"]] },
                                             flags: { "Ear.isOpen": [[0, true], [2, false]] } }] } }] } } })");
  auto& player = show.Require<SequencePlayer>();
  const auto& ear = show.Require<Ear>();
  player.Play();
  Play(0.5);
  player.Pause();
  Play(5);
  // The pitch rises by 8 in 2 s, so after 0.5 s it is 2, and the 5 s of the pause add nothing. A
  // pause is no stop either, so nothing has been heard.
  EXPECT_NEAR(ear.pitch, 2, 0.01);
  EXPECT_TRUE(ear.isOpen);
  EXPECT_EQ(ear.heard, "");

  player.Play();
  // Goes on from 0.5 to about 2.1, past the end at 2. The last values stay, and so does the time.
  Play(1.6);
  EXPECT_EQ(ear.pitch, 8);
  EXPECT_FALSE(ear.isOpen);
  EXPECT_EQ(ear.heard, ".");
  EXPECT_EQ(player.Time(), player.Duration());

  // The field exists but is a flag, so a number track on it is refused when the text is read.
  EXPECT_THROW(
      Build(R"({ Ear: {}, name: "typo", ClipPlayer: { clip: { tracks: [{ numbers: { "Ear.isOpen": [] } }] } } })"),
      Error);
}

TEST_F(AnimationTest, ACueMaySwapItsOwnSequenceForAnother) {
  Object& show = Build(R"({ name: "show",
    Ear: { next: { clips: [{ clip: { calls: [[0.2, { call: "Ear.Hear", value: "next" }]] } }] } },
    SequencePlayer: { playOnEnable: true, onStopped: { call: "Ear.Hear", value: "." }, sequence: { clips: [
      { clip: { tracks: [{ scale: [[0, 2]] }], calls: [[0.1, { call: "Ear.Swap" }]] } },
      { clip: { calls: [[0.5, { call: "Ear.Hear", value: "never" }]] } }] } } })");
  Play(1);
  // The first dot is the stop of the replaced sequence, at 0.1. Then come the new one's call and
  // its own stop. The old call at 0.5 falls within this second but is not made.
  EXPECT_EQ(show.Require<Ear>().heard, ".next.");
  // The new sequence has no scale track, so the 2 of the old one must not stay behind.
  EXPECT_EQ(show.LocalScale().x, 1);
}

TEST_F(AnimationTest, ASceneEventHandsOnAContinuation) {
  auto& ear = Build(R"({ name: "fade", Ear: { onCovered: { call: "Ear.Continue" } } })").Require<Ear>();
  ear.onCovered.Raise([&] { ear.Hear("on"); });
  EXPECT_EQ(ear.heard, "on");
}

TEST_F(AnimationTest, ParticlesFlyToTheirAttractorAndTellOfIt) {
  WriteAsset("dot.svg", R"(<svg width="8" height="8"><rect width="8" height="8" fill="#f00"/></svg>)");
  Object& screen = Build(R"({ name: "screen", Canvas: {}, Ear: {}, children: [
    { name: "counter", UiRect: { size: [10, 10], offset: [100, 300] } },
    { name: "coins", scale: 2, Particles: { sprite: "dot", playOnEnable: true, duration: 0.1, bursts: [[0, 3]], size: [20, 20],
      speed: [50, 50], opacityOverLife: 1, attractor: "counter",
      onArrived: { call: "Ear.Hear", value: "x" }, onFinished: { call: "Ear.Hear", value: "." } } }] })");
  Play(0.98);
  // The counter sits at (100, 300) from the middle of a 540 by 960 screen: 270 + 100 = 370 and 480
  // + 300 = 780. The coins are over it by now, and the constant opacity of 1 leaves their red
  // pure.
  EXPECT_EQ(Renderer::DrawFrame().GetPixel(370, 780), (Color{1, 0, 0, 1}));
  Play(1);
  // One "x" for each of the three coins in the burst, and a single dot after the last.
  EXPECT_EQ(screen.Require<Ear>().heard, "xxx.");
}

TEST_F(AnimationTest, ATextPlaysItselfIn) {
  Object& title = Build(R"({ name: "title", Canvas: {}, Ear: {}, Label: { size: 200, color: "#fff" },
    TextPlayer: { lettersPerSecond: 2, onFinished: { call: "Ear.Hear", value: "." } } })");
  const auto ink = [] { return std::ranges::count(Renderer::DrawFrame().Data(), kWhitePixel); };
  title.Require<TextPlayer>().Play("HH");
  EXPECT_EQ(ink(), 0);
  // At two letters a second, 0.6 s gives 1.2 letters, of which one whole letter shows.
  Play(0.6);
  const auto oneLetter = ink();
  EXPECT_GT(oneLetter, 0);
  Play(1);
  // Two equal letters should have about twice the ink of one; asking for more than one and a half
  // leaves room for the edges.
  EXPECT_GT(ink(), oneLetter * 3 / 2);
  EXPECT_EQ(title.Require<Ear>().heard, ".");
}

TEST_F(AnimationTest, ACallAtTheVeryBeginningOfASequenceIsMadeOnce) {
  Object& show = Build(R"({ name: "show", Ear: {}, SequencePlayer: { playOnEnable: true,
    sequence: { duration: 1, clips: [{ clip: { calls: [[0, { call: "Ear.Hear", value: "a" }]] } }] } } })");
  // Two frames in which no time passes keep the sequence at 0, where the call must be neither
  // repeated nor lost.
  Step(2, 0);
  Play(2);
  EXPECT_EQ(show.Require<Ear>().heard, "a");
}

TEST_F(AnimationTest, ANewDefaultClipIsTheOneThatIsMeasured) {
  auto& player = Build(R"({ name: "a", ClipPlayer: { clip: { length: 1 } } })").Require<ClipPlayer>();
  player.SetDefaultClip(
      Build(R"({ name: "b", ClipPlayer: { clip: { length: 2 } } })").Require<ClipPlayer>().DefaultClip());
  // The length has to come from the clip set last, not from the one in the scene's text.
  EXPECT_EQ(player.Length(), 2);
}

TEST_F(AnimationTest, AStateMachineTakesOnlyTransitionsOutOfItsCurrentState) {
  Object& guide = Build(R"({ name: "guide", Ear: {}, VisualStateMachine: {
    states: [{ id: "Closed", onExit: { call: "Ear.Hear", value: "left " } },
             { id: "Open", onEnter: { call: "Ear.Hear", value: "opened" } }],
    transitions: [{ from: "Closed", to: "Open", trigger: "Tap" }, { from: "Open", to: "Closed", label: "Back" }] } })");
  auto& machine = guide.Require<VisualStateMachine>();
  Step();
  // "Back" exists but leads out of Open, and the machine begins in Closed, the first state listed.
  EXPECT_FALSE(machine.TryTransitionByLabel("Back"));
  EXPECT_TRUE(machine.Trigger("Tap"));
  // The old state's exit is called before the new state's entry.
  EXPECT_EQ(guide.Require<Ear>().heard, "left opened");
  EXPECT_TRUE(machine.TryTransitionByLabel("Back"));
  EXPECT_EQ(machine.CurrentStateId(), "Closed");
}

TEST_F(AnimationTest, ParticlesPlayWithTheirChildrenUntilTheLastHasGoneAndLeaveTheSharedDrawsAlone) {
  Object& blast = Build(R"({ name: "blast", Particles: { duration: 0.1, lifetime: [1, 2] },
    children: [{ name: "smoke", Particles: { loop: true, perSecond: 10 } }] })");
  auto& sparks = blast.Require<Particles>();
  auto& smoke = blast.FindChild("smoke")->Require<Particles>();
  // Saved after building and before playing, so that any draw the particles make from the shared
  // generator would show in the comparison at the end.
  const RandomGenerator before = Random::SaveState();

  sparks.SetFirstBurst(7);
  sparks.Play();
  Play(0.55);
  // A spark lives for at least 1 s, so all seven are still there after 0.55 s.
  EXPECT_EQ(sparks.Count(), 7);
  // Playing the parent has started the smoke: ten a second for 0.55 s give 5.5, so five are out.
  EXPECT_EQ(smoke.Count(), 5);
  sparks.Stop();
  // A stop ends the making of new particles, but the smoke counts as playing while some of it is
  // still in the air.
  EXPECT_TRUE(smoke.IsPlaying());
  Play(2);
  EXPECT_FALSE(sparks.IsPlaying() || smoke.IsPlaying());
  EXPECT_EQ(Random::SaveState(), before);
}

}  // namespace
}  // namespace engine
