// Keeps a panel away from the phone's notch and bars.
#include <algorithm>
#include <vector>

#include "engine/base/log.h"
#include "engine/input/screen.h"
#include "engine/math/scalar.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"

namespace Zorv::General {

using engine::Screen;

// The share of the canvas that a panel takes, along an axis on which the phone reports nothing in the way.
struct SafeAreaInfo {
  engine::ScreenOrientation screenOrientation = engine::ScreenOrientation::Portrait;
  // Together these take the whole canvas, which is what an orientation without an entry gets.
  engine::Vec2 safeAnchorMin{0, 0};
  engine::Vec2 safeAnchorMax{1, 1};

  static void Describe(engine::TypeOf<SafeAreaInfo>& type) {
    type.Field("screenOrientation", &SafeAreaInfo::screenOrientation)
        .Field("safeAnchorMin", &SafeAreaInfo::safeAnchorMin)
        .Field("safeAnchorMax", &SafeAreaInfo::safeAnchorMax);
  }
};

// Its object is a direct child of a canvas.
class ScreenSafeArea : public engine::Component {
 public:
  // Applies the safe area if it has changed.
  void Refresh() {
    SetUp();
    // Stores the new area and compares the old one in a single step, so the panel is laid out only
    // when the report changes. lastSafeArea starts as a default rectangle, so the first real
    // report counts as a change.
    if (std::exchange(lastSafeArea, Screen::SafeArea()) != Screen::SafeArea()) ApplySafeArea();
  }
  void ApplySafeArea() {
    if (!canvas) canvas = Owner().GetAbove<engine::Canvas>();
    const engine::Vec2 pixels = canvas->PixelRect().Size();
    SafeAreaInfo area = DefaultSafeAreaInfoForCurrentOrientation();
    for (int axis = 0; axis < 2; ++axis) {
      // Pixels become shares of the canvas, as anchors want them: an area from 50 to 1000 on a
      // canvas 1000 wide gives 0.05 and 1.
      const float min = Screen::SafeArea().Min()[axis] / pixels[axis];
      const float max = Screen::SafeArea().Max()[axis] / pixels[axis];
      // Each axis is judged by itself. One that is free from end to end keeps the default, so a
      // notch at the side doesn't cancel the margins at top and bottom.
      if (engine::Approximately(min, 0) && engine::Approximately(max, 1)) continue;
      area.safeAnchorMin[axis] = min;
      area.safeAnchorMax[axis] = max;
    }
    Take(area);
  }
  void ApplyDefaultSafeArea() { Take(DefaultSafeAreaInfoForCurrentOrientation()); }
  void ResetPositionAndScale() {
    engine::UiRect::Of(Owner()).SetAnchoredPosition({});
    Owner().SetLocalScale({1, 1, 1});
  }
  // For tools, which have no phone to ask.
  void ResetForGameWindow() { editorUsesDefaultSafeSpace ? ApplyDefaultSafeArea() : Take({}); }
  SafeAreaInfo DefaultSafeAreaInfoForCurrentOrientation() const {
    // The first entry for the orientation wins, if the scene lists more than one.
    const auto found = std::ranges::find(defaultSafeAreaInfos, Screen::Orientation(), &SafeAreaInfo::screenOrientation);
    return found != defaultSafeAreaInfos.end() ? *found : SafeAreaInfo{};
  }

  static void Describe(engine::TypeOf<ScreenSafeArea>& type) {
    type.Base<engine::Component>()
        .Field("defaultSafeAreaInfos", &ScreenSafeArea::defaultSafeAreaInfos)
        .Field("editorUsesDefaultSafeSpace", &ScreenSafeArea::editorUsesDefaultSafeSpace);
  }

 private:
  void WhenCreated() override { SetUp(); }
  // Applied at the start and not only in EachFrame(), so the panel needn't wait for its first
  // frame to be in place.
  void WhenStarted() override { Refresh(); }
  void EachFrame() override { Refresh(); }
  void SetUp() {
    // Stays false until a canvas is found, so Refresh() tries again and an object that is put
    // under a canvas later still gets set up.
    if (isInitialized) return;
    // An object at the root has no parent to ask.
    canvas = Owner().Parent() ? Owner().Parent()->Get<engine::Canvas>() : nullptr;
    isInitialized = static_cast<bool>(canvas);
    if (!canvas) engine::Log::Error("Screen Safe Area cannot function when not the immediate child of a Canvas", this);
  }
  void Take(const SafeAreaInfo& area) {
    // Anchors alone don't place the panel: a position or scale left from the scene would shift or
    // stretch it away from them.
    ResetPositionAndScale();
    engine::UiRect::Of(Owner()).SetAnchors(area.safeAnchorMin, area.safeAnchorMax);
  }

  bool editorUsesDefaultSafeSpace = true;
  // Shares of the canvas, used until the scene gives its own. The upside-down entry is the
  // portrait one turned over: 1 - 0.9458128 is its lower margin, 0.0541872. In landscape the
  // margins are at the sides, and alike both ways round.
  std::vector<SafeAreaInfo> defaultSafeAreaInfos{
      {engine::ScreenOrientation::Portrait, {0, 0.04187192f}, {1, 0.9458128f}},
      {engine::ScreenOrientation::PortraitUpsideDown, {0, 0.0541872f}, {1, 0.9581281f}},
      {engine::ScreenOrientation::LandscapeLeft, {0.055f, 0}, {0.945f, 1}},
      {engine::ScreenOrientation::LandscapeRight, {0.055f, 0}, {0.945f, 1}},
  };

  engine::Ref<engine::Canvas> canvas;
  engine::Rect lastSafeArea;
  bool isInitialized = false;
};
static const engine::Registered<ScreenSafeArea> registered;

}  // namespace Zorv::General
