// Requests for the store and for prompts, the formatters, and paths.
#include "game/framework/lifecycle/scene_loader.h"
#include "game/store/store_requests.h"
#include "game/ui/parts/motion/animation_curve_vector3.h"
#include "game/ui/parts/motion/animator_sync.h"
#include "game/ui/parts/text/string_formatters.h"
#include "game/ui/parts/triggers/quick_prompt.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

using engine::Object;
using engine::Scenes;

class RequestsAndFormattersTest : public GameFixture {
 protected:
  // Gives a listener that writes each text and a ";" into one string, so a single comparison
  // checks content, number and order. An empty text still shows, as a lone ";".
  engine::Action<std::string> Ear() {
    return [this](const std::string& text) { heard += text + ";"; };
  }

  std::string heard;
};

TEST_F(RequestsAndFormattersTest, AHiddenStoreHearsEachRequestOnce) {
  Start(R"([{ name: "Store", active: false, StoreOpenRequestListener: {} }])");
  auto& store = *Scenes::Get<StoreOpenRequestListener>(engine::Include::Inactive);
  store.onRequestOpen += [this] { heard += "open;"; };
  store.onRequestSection += Ear();
  // The listener is inactive at this point and must hear the request all the same. With an empty
  // section it announces the opening alone.
  StoreOpenRequestBehaviour::RequestOpenStore("");
  // Waking the listener must neither repeat the first request nor make it listen twice. Either
  // would add another "open;" to the expected text.
  store.Owner().SetActive(true);
  Step();
  StoreOpenRequestBehaviour::RequestOpenStore("eggs");
  EXPECT_EQ(heard, "open;open;eggs;");
}

// C and A end at the indices that their ids have in the remote order, 0 and 2, and B is left with
// 1. The id "a" is listed for both A and B, and selecting it must give A, its first entry. The
// unknown id must select nothing.
TEST_F(RequestsAndFormattersTest, SectionsTakeThePlacesOfTheirIdsInTheRemoteOrder) {
  Start(R"([{ name: "Store",
    StoreSectionHelper: { remoteSectionOrder: ["store_order", ["c", "unknown", "a"]],
                          sectionIds: [["a", "A"], ["b", "B"], ["c", "C"], ["a", "B"]] },
    children: [{ name: "A", UiRect: {} }, { name: "B", UiRect: {} }, { name: "C", UiRect: {} }] }])");
  Step();
  auto& helper = *Scenes::Get<StoreSectionHelper>();
  for (const Object* section : helper.Owner().Children()) heard += section->Name();
  helper.onSelectId += [this](const engine::Ref<engine::UiRect>& rect) { heard += ">" + rect->Owner().Name(); };
  for (const char* id : {"unknown", "a"}) StoreScrollToSectionRequest::OnRequestScroll().Raise(id);
  EXPECT_EQ(heard, "CBA>A");
}

TEST_F(RequestsAndFormattersTest, APromptStaysUntilFourSecondsAfterItsLastRequest) {
  const Object& hint = *Build(R"({ name: "Prompt", children: [{ name: "Hint" }],
    QuickPromptListener: { id: "full", onSetActive: { target: "Hint", call: "Object.SetActive" } } })")
                            .FindChild("Hint");
  Step();
  for (const char* id : {"other", "full", "full"}) {
    // Checked before each request. The hint must be hidden at the start and after "other", which
    // isn't the listener's id, and visible 3.5 seconds after the first "full".
    EXPECT_EQ(hint.IsActiveSelf(), heard == "otherfull");
    QuickPromptBehaviour::OnRequestPrompt().Raise(id);
    heard += id;
    Play(3.5);
  }
  // This is 7 seconds after the first "full" but 3.5 after the second, so the hint is still
  // visible only if the second request restarted the wait. Another 0.6 seconds make 4.1, past the
  // limit.
  EXPECT_TRUE(hint.IsActiveSelf());
  Play(0.6);
  EXPECT_FALSE(hint.IsActiveSelf());
}

TEST_F(RequestsAndFormattersTest, FormattersTrimWholeCharactersAndMultiply) {
  Object& both = Build(R"({ name: "Both", MultipliedFormattedValueSetter: { format: "x{0}" },
    TrimmedStringFormatter: { trimStart: true, trimStartChars: "0ä", trimEnd: true, trimEndChars: "!" } })");
  auto& trimmer = both.Require<TrimmedStringFormatter>();
  trimmer.onSetValue += Ear();
  // "007000" loses its zeros at both ends and leaves "7". In "äö!ä" the outer letters go first,
  // then the "!" that this lays bare. As ä and ö share their first byte in UTF-8, trimming by
  // bytes would damage the ö. "000" leaves an empty text, which is still sent.
  for (const char* text : {"007000", "äö!ä", "000"}) trimmer.SetValue(text);
  auto& multiplier = both.Require<MultipliedFormattedValueSetter>();
  multiplier.onSetFormattedValue += Ear();
  // No value has been set yet, so this sends 0 times 2.5 as "x0". The later SetMult(2) sends the
  // kept 3 again, as "x6".
  multiplier.SetMult(2.5f);
  multiplier.SetValue(3);
  multiplier.SetMult(2);
  EXPECT_EQ(heard, "7;ö;;x0;x7.5;x6;");
}

TEST_F(RequestsAndFormattersTest, APathIsPlayedFromItsFirstKeyframeToItsLast) {
  auto& player = Build(R"({ name: "Path", PlayerAnimationCurveVector3: { Speed: 2,
    AnimationCurve: { Keyframes: [[1, [0, 0, 0]], [3, [0, 8, 0]]] } } })")
                     .Require<PlayerAnimationCurveVector3>();
  // Normalised time runs from 0 to the last keyframe's time, 3, and not from the first keyframe at
  // 1. Half of it is therefore 1.5.
  EXPECT_EQ(player.AnimationCurve->EvaluateWithNormalizedTime(0.5f), player.AnimationCurve->Evaluate(1.5f));
  EXPECT_EQ(player.AnimationCurve->FinalHeading(), engine::Vec3::Up());

  float height = 0;
  player.vector3UpdatedEvent += [&](engine::Vec3 place) { height = place.y; };
  player.animationCompleteEvent += [this] { heard += "end;"; };
  player.Play();
  // Half a second at speed 2 moves the path on by 1, from the first keyframe's time 1 to 2. That
  // is halfway, at height 4. Starting from time 0 would just reach the first keyframe, at height
  // 0.
  Play(0.5);
  EXPECT_NEAR(height, 4, 0.3);
  // Runs well past the last keyframe: the height must rest at exactly 8, and the end must be
  // announced once.
  Play(2);
  EXPECT_EQ(height, 8);
  EXPECT_EQ(heard, "end;");
}

TEST_F(RequestsAndFormattersTest, AnAnimatorGetsItsParametersBackButNotItsTriggers) {
  Object& figure = Build(R"({ name: "Figure", AnimatorParameterPreserver: {}, AnimatorClipResyncRequest: {},
    Animator: { graph: { parameters: [["Speed", "Float"], ["Wave", "Trigger"]], states: [["Idle"]] } } })");
  auto& animator = figure.Require<engine::Animator>();
  animator.SetFloat("Speed", 2.5f);
  animator.SetTrigger("Wave");
  // Called while the animator still holds its values, before the object is switched off. After the
  // switch the speed must be back, while the trigger must not be set again.
  figure.Require<AnimatorClipResyncRequest>().CacheAllAnimatorStates();
  figure.SetActive(false);
  figure.SetActive(true);
  figure.Require<AnimatorClipResyncRequest>().ResynchroniseAnimators();
  EXPECT_EQ(animator.GetFloat("Speed"), 2.5f);
  EXPECT_FALSE(animator.GetBool("Wave"));
}

}  // namespace
}  // namespace Game::UI
