// Ids, the small components that designers place, and the helpers for screens and trees.
#include <unordered_set>

#include "engine/assets/authored_reader.h"
#include "engine/draw/camera.h"
#include "engine/input/input_feed.h"
#include "engine/json/json.h"
#include "engine/platform/system_overlay.h"
#include "engine/types/describe.h"
#include "game/framework/ids/dropdown_variable.h"
#include "game/framework/objects/lerp_listener.h"
#include "game/framework/objects/scene_object_helper.h"
#include "game/framework/parts/limit_frame_updates.h"
#include "game/framework/platform/open_app.h"
#include "game/framework/platform/platform_id_collection.h"
#include "game/framework/platform/screen_helper.h"
#include "game/save/serialization/serializer.h"
#include "services/device/system_links_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Helper {
namespace {

// Adds only the inherited constructors, so each result below comes from DropdownVariable itself.
struct DropdownOre : DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

class SceneUtilities : public GameFixture {
 protected:
  SceneUtilities() { Start(); }

  // Joins the names of the children that are switched on, in child order, so "ab" means that a and
  // b are on. It asks for IsActiveSelf, so the parent's own state has no effect on the answer, and
  // deeper descendants aren't looked at.
  static std::string ActiveChildren(const engine::Object& object) {
    std::string names;
    for (const engine::Object* child : object.Children()) names += child->IsActiveSelf() ? child->Name() : "";
    return names;
  }
};

TEST_F(SceneUtilities, AnIdComparesLikeItsText) {
  const DropdownOre gold("gold");
  EXPECT_TRUE(gold == "gold" && std::string("gold") == gold && gold == DropdownVariable("gold"));
  EXPECT_FALSE(gold == "GOLD");
  // The lookup uses a second instance with the same text, so hash and equality both have to go by
  // the text.
  EXPECT_TRUE(std::unordered_set{gold}.contains(DropdownOre("gold")));
  EXPECT_FALSE(DropdownOre() == "");
  EXPECT_EQ(DropdownOre().ToString(), "");
}

TEST_F(SceneUtilities, AnIdIsAuthoredAsATextAndSavedAsItsField) {
  DropdownOre ore;
  // Authored data gives the bare text, while the serializer writes an object with a value field.
  // One id therefore has two written forms, and a change to one doesn't carry over to the other.
  engine::AuthoredReader().Read(engine::TypeFor<DropdownOre>(), &ore, engine::Json::Parse(R"("gold")"));
  EXPECT_EQ(Serialization::Serializer::Serialize(engine::TypeFor<DropdownOre>(), &ore), R"({"value":"gold"})");
}

TEST_F(SceneUtilities, APlatformHasOneId) {
  PlatformIDCollection ids;
  // The fixture runs as Android, so an id set for another platform isn't returned.
  ids.SetPlatformId(engine::RuntimePlatform::IPhone, "other");
  EXPECT_FALSE(ids.IdForCurrentPlatform());
  ids.SetPlatformId(engine::RuntimePlatform::Android, "old");
  // A second id for the same platform replaces the first.
  ids.SetPlatformId(engine::RuntimePlatform::Android, "new");
  EXPECT_EQ(ids.IdForCurrentPlatform(), "new");
}

TEST_F(SceneUtilities, AnEnablerWaitsForItsDelay) {
  // Child a starts on and b off. The first enabler has no delay and turns a off within the first
  // step; the second has to wait one second before it turns b on.
  const engine::Object& root = Build(R"({ name: "R", children: [{ name: "a" }, { name: "b", active: false }],
      SceneObjectEnabler: { enableObjects: ["a"], enable: false },
      "SceneObjectEnabler#2": { enableObjects: ["b"], enableDelay: 1 } })");
  Step();
  EXPECT_EQ(ActiveChildren(root), "");
  // 0.9 seconds fall just short of the delay of 1, and 0.2 more pass it.
  Play(0.9);
  EXPECT_EQ(ActiveChildren(root), "");
  Play(0.2);
  EXPECT_EQ(ActiveChildren(root), "b");
}

TEST_F(SceneUtilities, ThePlatformDecidesWhatIsOn) {
  // Each tuple holds the invert setting, then the children expected to be on under the enabler and
  // under the listener. Since b is listed for both platforms, "ab" comes out only if the Android
  // row is applied after every row has been turned off. Inverted, the Android row is turned off
  // last and only i is left.
  for (const auto& [invert, byEnabler, byEvent] : {std::tuple{"false", "ab", "y"}, {"true", "i", "n"}}) {
    const engine::Object& enabler =
        Build(std::string(R"({ name: "R", children: [{ name: "a" }, { name: "b" }, { name: "i" }],
        PlatformObjectEnabler: { platformEnableObjectsInfos: [["Android", ["a", "b"]], ["IPhone", ["b", "i"]]], invertEnable: )") +
              invert + "} }");
    // Each event turns off one child, so the one that remains tells which event was raised: a
    // match turns n off and leaves y, a mismatch turns y off and leaves n.
    const engine::Object& listener = Build(std::string(R"({ name: "R", children: [{ name: "y" }, { name: "n" }],
        RuntimePlatformListenerAndBroadcaster: { runtimePlatform: "Android",
          matchEvent: { target: "n", call: "Object.SetActive", value: false },
          mismatchEvent: { target: "y", call: "Object.SetActive", value: false }, invertMatch: )") +
                                           invert + "} }");
    Step();
    EXPECT_EQ(ActiveChildren(enabler), byEnabler);
    EXPECT_EQ(ActiveChildren(listener), byEvent);
  }
}

TEST_F(SceneUtilities, AMatchingObjectComesBackOn) {
  const engine::Object& root = Build(
      R"({ name: "R", children: [{ name: "a" }, { name: "b", SceneObjectMatchActive: { objectToMatch: "a" } }] })");
  // Off comes first, so that the second round has to bring b back while b itself is inactive and
  // can't rely on its own updates.
  for (const bool isOn : {false, true}) {
    root.FindChild("a")->SetActive(isOn);
    Step();
    EXPECT_EQ(ActiveChildren(root), isOn ? "ab" : "");
  }
}

TEST_F(SceneUtilities, ALerpListenerPassesItsValueOn) {
  struct Between : LerpListener<float> {
    float GetLerpValue(float min, float max, float lerpTime) const override { return engine::Lerp(min, max, lerpTime); }
  } listener;
  float value = 0;
  listener.valueUpdatedEvent += [&](float updated) { value = updated; };
  listener.SetMinAndMax(10, 20);
  // A quarter of the way from 10 to 20 is 10 + 0.25 * 10 = 12.5, which a float holds exactly, so
  // plain equality will do.
  listener.Lerp(0.25f);
  EXPECT_EQ(value, 12.5f);
}

TEST_F(SceneUtilities, AnAppThatIsNotInstalledOpensItsStorePage) {
  // Only this package counts as installed. The other one in the loop has to fall back to the web
  // address.
  services::Get<services::SystemLinksStandIn>().installedApps.insert("com.other.game");
  for (const auto& [package, kind] :
       {std::pair{"com.other.game", engine::OverlayKind::OtherApp}, {"com.missing", engine::OverlayKind::WebPage}}) {
    OpenApp::OpenTheApp(package, "https://store.example/game");
    Step(2);
    ASSERT_TRUE(engine::SystemOverlay::Current());
    EXPECT_EQ(engine::SystemOverlay::Current()->kind, kind);
    engine::SystemOverlay::Pass(60);
  }
  // With neither an installed app nor an address there is nothing to open, and the call must log
  // one error instead of throwing.
  EXPECT_NO_THROW(OpenApp::OpenTheApp("com.missing", ""));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(SceneUtilities, ALimitedComponentIsOnForOneFrameOfEachCycle) {
  // The camera is authored as disabled because the limiter sends its first false only after a
  // process frame. An enabled camera would stay on through the first two frames as well.
  const auto& camera = Build(R"({ name: "R", Camera: { enabled: false },
      LimitComponentUpdateFrames: { inactiveFramesBeforeUpdate: 3, limitComponent: ".:Camera" } })")
                           .Require<engine::Camera>();
  std::string frames;
  for (int frame = 0; frame < 7; ++frame) {
    Step();
    frames += camera.IsEnabled() ? '#' : '.';
  }
  // The counter goes 1, 2, 3 and switches the camera on in the third frame. The fourth switches it
  // off and already counts as 1 of the next cycle, so the pattern repeats every three frames.
  EXPECT_EQ(frames, "..#..#.");
}

TEST_F(SceneUtilities, InchesFollowTheDensityOrAnAssumedDiagonal) {
  engine::InputFeed::Resize(1080, 1920);
  Step();
  // Until a density is set, the diagonal is taken to be 5.5 inches. The root of 1080 * 1080 + 1920
  // * 1920 is about 2202.9 pixels, which makes about 400.5 pixels to the inch.
  EXPECT_NEAR(ScreenHelper::ScreenDpi(), 2202.9 / 5.5, 0.1);
  EXPECT_FLOAT_EQ(ScreenHelper::PhysicalScreenSizeInInches(), 5.5f);
  engine::InputFeed::SetDensity(400);
  Step();
  // At 400 pixels to the inch, 200 pixels are half an inch, and the way back gives 200 again.
  EXPECT_EQ(ScreenHelper::ConvertPixelsToInches(200), 0.5f);
  EXPECT_EQ(ScreenHelper::ConvertInchesToPixels(0.5f), 200);
}

TEST_F(SceneUtilities, ATouchIsMeasuredToTheBoxOnScreen) {
  // With 100 pixels to the inch, an expected distance of 0.5 inches means 50 pixels.
  engine::InputFeed::SetDensity(100);
  Step();
  const auto& camera =
      Build(R"({ name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 4.8 } })").Require<engine::Camera>();
  const engine::Box box{{1, 0, 0}, {0.5f, 1, 1}};  // A hundred pixels to the unit.
  const engine::Rect shown = ScreenHelper::ConvertWorldBoundsToScreenRect(box, camera);
  EXPECT_THAT((std::vector{shown.x, shown.y, shown.width, shown.height}),
              testing::Pointwise(testing::FloatNear(0.01f), std::vector<float>{370, 480, 100, 200}));
  EXPECT_EQ(TouchObjectHelper::GetDistanceInInchesToClosestPointOnBounds({330, 400}, camera, box), 0);
  EXPECT_NEAR(TouchObjectHelper::GetDistanceInInchesToClosestPointOnBounds({450, 620}, camera, box), 0.5, 1e-3);
}

TEST_F(SceneUtilities, TheSearchUpwardsSkipsEitherWhatIsOffOrTheOwnObject) {
  engine::Object& root = Build(R"({ name: "A", Camera: {}, children: [{ name: "B", Camera: {} }] })");
  const auto& own = root.FindChild("B")->Require<engine::Camera>();
  EXPECT_EQ(ComponentExtensions::GetComponentInParent<engine::Camera>(own, false), &own);
  own.Owner().SetActive(false);
  // B is off now, so its own camera is passed over and the search climbs to A.
  EXPECT_EQ(ComponentExtensions::GetComponentInParent<engine::Camera>(own, false), root.Get<engine::Camera>());
  root.SetActive(false);
  EXPECT_FALSE(ComponentExtensions::GetComponentInParent<engine::Camera>(own, false));
  // With inactive objects included, the search starts at the parent. It finds A's camera although
  // A is off, and never the component it was asked about.
  EXPECT_EQ(ComponentExtensions::GetComponentInParent<engine::Camera>(own, true), root.Get<engine::Camera>());
}

}  // namespace
}  // namespace Zorv::Helper
