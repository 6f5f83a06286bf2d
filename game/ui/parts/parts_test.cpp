// Tests of the spare parts: prompts, formatters, paths, and the parameters of animators.
#include "game/ui/parts/motion/animation_curve_vector3.h"
#include "game/ui/parts/motion/animator_sync.h"
#include "game/ui/parts/text/string_formatters.h"
#include "game/ui/parts/triggers/quick_prompt.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

using engine::Object;

class SparePartsTest : public GameFixture {
 protected:
  engine::Action<std::string> Ear() {
    // The semicolon closes each text, so that an empty one still shows.
    return [this](const std::string& text) { heard += text + ";"; };
  }

  std::string heard;
};

// "other" must not show the hint; the first "full" does, and the second follows 3.5 seconds later.
// After 7 seconds the hint is still up, being 3.5 past the second request; 0.6 more makes 4.1 and
// hides it.
TEST_F(SparePartsTest, APromptStaysUntilFourSecondsAfterItsLastRequest) {
  const Object& hint = *Build(R"({ name: "Prompt", children: [{ name: "Hint" }],
    QuickPromptListener: { id: "full", onSetActive: { target: "Hint", call: "Object.SetActive" } } })")
                            .FindChild("Hint");
  Step();
  for (const char* id : {"other", "full", "full"}) {
    EXPECT_EQ(hint.IsActiveSelf(), heard == "otherfull");
    QuickPromptBehaviour::OnRequestPrompt().Raise(id);
    heard += id;
    Play(3.5);
  }
  EXPECT_TRUE(hint.IsActiveSelf());
  Play(0.6);
  EXPECT_FALSE(hint.IsActiveSelf());
}

TEST_F(SparePartsTest, FormattersTrimWholeCharactersAndMultiply) {
  Object& both = Build(R"({ name: "Both", MultipliedFormattedValueSetter: { format: "x{0}" },
    TrimmedStringFormatter: { trimStart: true, trimStartChars: "0ä", trimEnd: true, trimEndChars: "!" } })");
  auto& trimmer = both.Require<TrimmedStringFormatter>();
  trimmer.onSetValue += Ear();
  // In UTF-8 ä and ö begin with the same byte, so trimming by bytes would damage the ö. The
  // expected "7" and "ö" need the characters of `trimStartChars` taken off the end as well. "000"
  // trims to nothing and is still raised.
  for (const char* text : {"007000", "äö!ä", "000"}) trimmer.SetValue(text);
  auto& multiplier = both.Require<MultipliedFormattedValueSetter>();
  multiplier.onSetFormattedValue += Ear();
  // Each setter raises a text: the value is still 0 here, then 3 * 2.5 is 7.5 and 3 * 2 is 6.
  multiplier.SetMult(2.5f);
  multiplier.SetValue(3);
  multiplier.SetMult(2);
  EXPECT_EQ(heard, "7;ö;;x0;x7.5;x6;");
}

TEST_F(SparePartsTest, APathIsPlayedFromItsFirstKeyframeToItsLast) {
  auto& player = Build(R"({ name: "Path", PlayerAnimationCurveVector3: { Speed: 2,
    AnimationCurve: { Keyframes: [[1, [0, 0, 0]], [3, [0, 8, 0]]] } } })")
                     .Require<PlayerAnimationCurveVector3>();
  // Normalized time is a share of the last keyframe's time, counted from zero: 0.5 * 3 is 1.5, not
  // the 2 midway between the keyframes.
  EXPECT_EQ(player.AnimationCurve->EvaluateWithNormalizedTime(0.5f), player.AnimationCurve->Evaluate(1.5f));
  EXPECT_EQ(player.AnimationCurve->FinalHeading(), engine::Vec3::Up());

  float height = 0;
  player.vector3UpdatedEvent += [&](engine::Vec3 place) { height = place.y; };
  player.animationCompleteEvent += [this] { heard += "end;"; };
  player.Play();
  // From time 1, half a second at speed 2 reaches 2, midway, so the height is about 4.
  Play(0.5);
  EXPECT_NEAR(height, 4, 0.3);
  Play(2);
  EXPECT_EQ(height, 8);
  EXPECT_EQ(heard, "end;");
}

TEST_F(SparePartsTest, AnAnimatorGetsItsParametersBackButNotItsTriggers) {
  Object& figure = Build(R"({ name: "Figure", AnimatorParameterPreserver: {}, AnimatorClipResyncRequest: {},
    Animator: { graph: { parameters: [["Speed", "Float"], ["Wave", "Trigger"]], states: [["Idle"]] } } })");
  auto& animator = figure.Require<engine::Animator>();
  // Both are set before the cache is taken, so a false `Wave` at the end is a trigger left out,
  // not one never set.
  animator.SetFloat("Speed", 2.5f);
  animator.SetTrigger("Wave");
  figure.Require<AnimatorClipResyncRequest>().CacheAllAnimatorStates();
  figure.SetActive(false);
  figure.SetActive(true);
  figure.Require<AnimatorClipResyncRequest>().ResynchroniseAnimators();
  EXPECT_EQ(animator.GetFloat("Speed"), 2.5f);
  EXPECT_FALSE(animator.GetBool("Wave"));
}

}  // namespace
}  // namespace Game::UI
