// Tests of the small components that screens put on their elements.
#include "engine/assets/resources.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/input/input_feed.h"
#include "engine/sound/mixer.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "game/ui/parts/looks/element_looks.h"
#include "game/ui/parts/placing/element_placing.h"
#include "game/ui/parts/placing/list_helpers.h"
#include "game/ui/parts/text/text_adapters.h"
#include "game/ui/parts/triggers/element_triggers.h"
#include "game/ui/parts/triggers/kept_alive.h"
#include "game/ui/scene/color_extensions.h"
#include "game/ui/scene/date_time_extensions.h"
#include "game/ui/widgets/canvas_hit_detector.h"
#include "game/ui/widgets/device_info.h"
#include "game/ui/widgets/effect_pools.h"
#include "game/ui/widgets/enum_single_flag_attribute.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

using engine::InputFeed;
using engine::Object;
using engine::TimeSpan;
using engine::Vec2;
using engine::Vec3;

constexpr Vec2 kMiddle{270, 480};

class WidgetsTest : public GameFixture {
 protected:
  WidgetsTest() { Start(); }

  // An object without its name, in the middle of a canvas of its own.
  static Object& Show(const std::string& description) {
    // Dropping the opening brace of the description lets the name go in front: "{ Image: {} }"
    // becomes a child that reads { name: "Shown", Image: {} }. The description must therefore
    // start with its brace.
    Object& canvas = Build(R"({ template: "ui/Canvas", children: [{ name: "Shown", )" + description.substr(1) + "] }");
    Step();
    return *canvas.Children().at(0);
  }
  // Press and release fall in separate steps, so that the frame between them sees the pointer held
  // down. Afterwards the pointer still rests on that pixel.
  static void Tap(Vec2 pixel = kMiddle) {
    InputFeed::Press(pixel);
    Step();
    InputFeed::Release();
    Step();
  }
  static bool IsHeard() {
    std::vector<float> samples(500);
    engine::Mixer::Mix(samples);
    return std::ranges::max(samples) > 0.01f;
  }
};

TEST_F(WidgetsTest, EveryControlOfTheToolkitSoundsWhenPressed) {
  for (const std::string name : {"Button", "GoldButton", "IconButton", "Toggle", "CheckBox", "Slider", "Dropdown"}) {
    Object& control = Show("{ template: \"ui/" + name + "\" }");
    ASSERT_FALSE(IsHeard());
    InputFeed::Press(kMiddle);
    Step();
    EXPECT_TRUE(IsHeard()) << name;
    InputFeed::Release();
    // Lets the sound die away, because the next round starts by asserting silence.
    Play(0.6);
    control.Destroy();
  }
}

TEST_F(WidgetsTest, AButtonThatHidesItselfComesBackInItsOwnSize) {
  Object& button =
      Show(R"({ template: "ui/Button", Button: { onClick: { call: "Object.SetActive", value: false } } })");
  InputFeed::Press(kMiddle);
  Play(0.3);
  // The press has shrunk the button by now. The click then hides it, and its scale must be whole
  // again at once, as a hidden object gets no frames to grow back in.
  EXPECT_LT(button.LocalScale().x, 1);
  InputFeed::Release();
  Step();
  EXPECT_FALSE(button.IsActiveSelf());
  EXPECT_EQ(button.LocalScale(), Vec3::One());
}

TEST_F(WidgetsTest, ThePointerIsOverTheInterfaceOnlyWhereSomethingStopsIt) {
  Object& button = Show(R"({ template: "ui/Button" })");
  Tap({20, 20});
  EXPECT_FALSE(CanvasHitDetector::IsPointerOverUI());
  Tap();
  EXPECT_TRUE(CanvasHitDetector::IsPointerOverUI());
  // The pointer stays where it was; only the button beneath it goes, and the answer must follow.
  button.Root().Destroy();
  Step();
  EXPECT_FALSE(CanvasHitDetector::IsPointerOverUI());
}

TEST_F(WidgetsTest, AGreyscaleButtonLosesItsColourWhileItIsOff) {
  // With a disabled opacity of 1 the button doesn't turn see-through, so a drop in saturation
  // comes from the greyscale and not from the background.
  auto& button =
      Show(R"({ Image: { sprite: "sprites/ui/button_green" }, Button: { disabledOpacity: 1 }, GreyscaleButton: {} })")
          .Require<GreyscaleButton>();
  const auto saturation = [] { return engine::Renderer::DrawFrame().GetPixel(270, 480).ToHsv().saturation; };
  button.SetInteractable(false);
  EXPECT_LT(saturation(), 0.02);
  button.SetInteractable(true);
  EXPECT_GT(saturation(), 0.3);
}

TEST_F(WidgetsTest, APulseThatIsCutShortLeavesNothingEnlarged) {
  Object& star = Show("{ ScalePulse: {} }");
  // The second pulse starts while the first is still on. Both must stand at 1.2 after 0.15
  // seconds; a pulse that took the enlarged scale as its base would reach 1.44.
  for (int pulse = 0; pulse < 2; ++pulse) {
    star.Require<ScalePulse>().PulseScale();
    Play(0.15);
    EXPECT_NEAR(star.LocalScale().x, 1.2, 0.01);
  }
  star.SetActive(false);
  EXPECT_EQ(star.LocalScale(), Vec3::One());
}

TEST_F(WidgetsTest, ALateSecondTapBecomesTheFirst) {
  int doubleTaps = 0;
  Show("{ Image: {}, DoubleTapEventTrigger: {} }").Require<DoubleTapEventTrigger>().onDoubleTap +=
      [&] { ++doubleTaps; };
  // The second tap comes 0.7 seconds after the first, too late for a pair, so it opens a new one
  // that the third completes after 0.3. The fourth is quick as well, but the pair is used up, and
  // the count stays at 1.
  for (const auto& [wait, expected] : {std::pair{0.1, 0}, {0.7, 0}, {0.3, 1}, {0.1, 1}}) {
    Play(wait);
    Tap();
    EXPECT_EQ(doubleTaps, expected);
  }
}

TEST_F(WidgetsTest, LaterAnchorConditionsSeeTheMovedElement) {
  // The conditions are tried in order. The first moves Tip to Low, at the bottom of the screen,
  // and there the second holds and takes it on to Side.
  Object& page = Show(R"({ UiRect: {},
    AutoSwitchAnchor: { targetTransform: "Tip", conditionalAnchors: [["ScreenTop", "Low"], ["ScreenBottom", "Side"]] },
    children: [{ name: "Tip", UiRect: { size: [9, 9] } }, { name: "Low", UiRect: { anchor: "Bottom", size: [9, 9] } },
               { name: "Side", UiRect: { anchor: "Left", size: [9, 9] } }] })");
  EXPECT_TRUE(page.FindChild("Side/Tip"));
}

TEST_F(WidgetsTest, LinksAndPhrasesAnswerOnlyTheirOwnWords) {
  const std::string call = R"({ target: "Mark", call: "Object.SetActive", value: true })";
  const std::string link = R"(TextLinkDetector: { text: ".", links: [["terms", )" + call + "]] }";
  const std::string phrase = R"(TextPhraseClickHandler: { phraseActions: [["options_terms", )" + call + "]] }";
  // Mark starts switched off and is switched on by the action, so it shows whether the tap was
  // answered. A link goes by its id and not by the text between the tags, and a phrase is found in
  // spite of capitals.
  for (const auto& [text, handler, answers] : {std::tuple{"<link=terms>here</link>", link, true},
                                               {"<link=other>here</link>", link, false},
                                               {"our TERMS of service", phrase, true},
                                               {"at your service", phrase, false}}) {
    Object& label = Show("{ Label: \"" + std::string(text) + "\", " + handler +
                         R"(, children: [{ name: "Mark", active: false }] })");
    Tap();
    EXPECT_EQ(label.FindChild("Mark")->IsActiveSelf(), answers) << text;
    label.Destroy();
    Play(0.6);
  }
}

TEST_F(WidgetsTest, AGridKnowsItsColumnsAndRows) {
  using GridLayoutGroupHelper::GridSize;
  // Sizes are columns by rows for five cells: three columns need two rows, three rows need two
  // columns, and cells 130 wide fit four to a row, which leaves one for the second.
  for (const auto& [rule, size] :
       {std::pair{"columns: 3", GridSize{3, 2}}, {"rows: 3", {2, 3}}, {"cellSize: [130, 50]", {4, 2}}}) {
    Object& grid = Show("{ GridLayout: { " + std::string(rule) + " } }");
    for (int i = 0; i < 5; ++i) Build(R"({ name: "Cell", Image: {} })", &grid);
    EXPECT_EQ(GridLayoutGroupHelper::Size(grid.Require<engine::GridLayout>()), size) << rule;
  }
}

TEST_F(WidgetsTest, AFlipBookLoopsOrStopsOnItsLastSprite) {
  for (const auto& [loop, shown] : {std::pair{"true", "sprites/icons/coin"}, {"false", "sprites/icons/gem"}}) {
    Object& book =
        Show(R"({ Image: {}, ImageAnimation: { sprites: ["sprites/icons/coin", "sprites/icons/gem"], loop: )" +
             std::string(loop) + " } }");
    // The coin comes on the sixth fixed step, the gem on the twelfth and, in a loop, the coin
    // again on the eighteenth. The wait ends before the twenty-fourth, which would bring the gem
    // back.
    Play(0.42);
    EXPECT_EQ(book.Require<engine::Image>().Sprite(), engine::Resources::Load<engine::Sprite>(shown));
  }
}

TEST_F(WidgetsTest, EffectsGoBackToTheirPoolsWhenTheyAreOver) {
  Object& pools = Build(R"({ name: "Pools",
    TimedObjectPool: { original: "Puff", poolParent: "." }, SequenceObjectPool: { original: "Flash", poolParent: "." },
    children: [{ name: "Puff", active: false, TimedPoolObject: { lifetime: 1 } },
               { name: "Flash", active: false, SequencePoolObject: {}, SequencePlayer: { playOnEnable: true,
                 sequence: { clips: [{ clip: { tracks: [{ scale: [[0, 0], [1, 1]] }] } }] } } }] })");
  Step(3);
  // The second round must get the same two objects back, with their time counted afresh. Both
  // effects last one second, so they are on after 0.9 and gone after 1.1.
  for (int round = 0; round < 2; ++round) {
    const Object& puff = pools.Require<TimedObjectPool>().GetFirstAvailableObject().Owner();
    const Object& flash = pools.Require<SequenceObjectPool>().GetFirstAvailableObject().Owner();
    Play(0.9);
    EXPECT_TRUE(puff.IsActiveSelf() && flash.IsActiveSelf());
    Play(0.2);
    EXPECT_FALSE(puff.IsActiveSelf() || flash.IsActiveSelf());
  }
  // The two originals and one copy of each: nothing was copied in the second round.
  EXPECT_EQ(pools.Children().size(), 4);
}

TEST_F(WidgetsTest, AGroupStaysWhileItIsActivatedAndThenFades) {
  Object& group = Show("{ CanvasGroup: { opacity: 0 }, CanvasGroupAutoFadeInOut: {} }");
  // Two seconds pass in all, yet the group stays opaque, because each activation starts its time
  // again.
  for (int i = 0; i < 4; ++i) {
    group.Require<CanvasGroupAutoFadeInOut>().Activate();
    Play(0.5);
  }
  EXPECT_EQ(group.Require<engine::CanvasGroup>().Opacity(), 1);
  // Now 1.5 seconds after the last activation, it is halfway through its fade.
  Play(1);
  EXPECT_NEAR(group.Require<engine::CanvasGroup>().Opacity(), 0.5, 0.05);
}

TEST_F(WidgetsTest, ADelayedEndWaitsTwoFramesAtLeast) {
  auto& event = Show("{ DelayDeactivateEvent: { maxDelay: 0 } }").Require<DelayDeactivateEvent>();
  int ends = 0;
  event.onDeactivate += [&] { ++ends; };
  event.Activate();
  Step();
  EXPECT_EQ(ends, 0);
  Step(3);
  EXPECT_EQ(ends, 1);
}

TEST_F(WidgetsTest, NumbersBecomeTextAndTextNumbers) {
  Object& adapters = Show("{ CountdownTimerFormatter: {}, ParseStringToNumberEventHandler: {} }");
  for (const auto& [seconds, text] : {std::pair{0.4, "Starting.."}, {1, "1"}, {2.5, "3"}, {1090.6, "1091"}}) {
    EXPECT_EQ(
        adapters.Require<CountdownTimerFormatter>().FormatDisplayStringFromTimespan(TimeSpan::FromSeconds(seconds)),
        text);
  }
  auto& parser = adapters.Require<ParseStringToNumberEventHandler>();
  std::vector<float> heard;
  // Whole numbers are stored negated to tell the two events apart: "12" raises both, the whole one
  // first, "1.5" only the other, and "abc" neither.
  parser.onStringParsedInt += [&](int whole) { heard.push_back(static_cast<float>(-whole)); };
  parser.onStringParsedFloat += [&](float number) { heard.push_back(number); };
  for (const char* text : {"12", "1.5", "abc"}) parser.ParseString(text);
  EXPECT_THAT(heard, testing::ElementsAre(-12, 12, 1.5));
}

TEST_F(WidgetsTest, ADailyWindowMayRunAcrossMidnight) {
  // From 22 to 6 the window wraps, so 23 and 5 are inside and 12 is not. The end itself belongs to
  // the window, as 17 shows, and with equal limits even 3 o'clock is inside.
  for (const auto& [hour, from, to, isInside] : {std::tuple{23, 22, 6, true},
                                                 {5, 22, 6, true},
                                                 {12, 22, 6, false},
                                                 {17, 9, 17, true},
                                                 {8, 9, 17, false},
                                                 {3, 9, 9, true}}) {
    const engine::DateTime moment = engine::DateTime() + TimeSpan::FromHours(hour);
    EXPECT_EQ(DateTimeExtensions::IsInBetween(moment, TimeSpan::FromHours(from), TimeSpan::FromHours(to)), isInside)
        << hour;
  }
}

TEST_F(WidgetsTest, AColourLandsExactlyOnItsTarget) {
  // Red is only 0.05 short of its target, so a step of 0.1 must stop at exactly 1 and not go on to
  // 1.05; green goes the full step, from 0.5 to 0.6.
  engine::Color color{0.95f, 0.5f, 1, 1};
  ColorExtensions::MoveToward(color, engine::Color::White(), 0.1f);
  EXPECT_EQ(color.r, 1);
  EXPECT_TRUE(ColorExtensions::CompareButIgnoreAlpha(color, {1, 0.6f, 1, 0}));
}

TEST_F(WidgetsTest, TheDeviceIsDescribedAsCompactJson) {
  EXPECT_THAT(
      DeviceInfo::GetDeviceInfo(),
      testing::MatchesRegex(R"(\{"deviceModel":".+","deviceName":".+","deviceType":1,"operatingSystem":".+"\})"));
}

TEST_F(WidgetsTest, TheDiagnosticListsTheStagesProducts) {
  Show("{ ExampleGetData: {} }");
  EXPECT_THAT(Logged(engine::LogLevel::Info),
              testing::IsSupersetOf({"*** This is the current stage ID: stage01", "product01"}));
}

TEST_F(WidgetsTest, OnlyAnEnumerationCanBeEditedAsOneFlag) {
  EXPECT_TRUE(EnumSingleFlagAttribute(&engine::TypeFor<AnchorConditionType>()).IsValid());
  EXPECT_FALSE(EnumSingleFlagAttribute(&engine::TypeFor<int>()).IsValid());
  // Exactly one error: the enumeration logs nothing, and int is turned down.
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::EndsWith("this is not an enum")));
}

}  // namespace
}  // namespace Game::UI
