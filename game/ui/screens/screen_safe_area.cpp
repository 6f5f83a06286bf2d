#include "game/ui/screens/screen_safe_area.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"

namespace Zorv::General {

using engine::Screen;

void ScreenSafeArea::SetUp() {
  if (isInitialized) return;
  canvas = Owner().Parent() ? Owner().Parent()->Get<engine::Canvas>() : nullptr;
  isInitialized = static_cast<bool>(canvas);
  if (!canvas) engine::Log::Error("Screen Safe Area cannot function when not the immediate child of a Canvas", this);
}

void ScreenSafeArea::Refresh() {
  SetUp();
  if (std::exchange(lastSafeArea, Screen::SafeArea()) != Screen::SafeArea()) ApplySafeArea();
}

void ScreenSafeArea::ApplySafeArea() {
  if (!canvas) canvas = Owner().GetAbove<engine::Canvas>();
  const engine::Vec2 pixels = canvas->PixelRect().Size();
  SafeAreaInfo area = DefaultSafeAreaInfoForCurrentOrientation();
  for (int axis = 0; axis < 2; ++axis) {
    const float min = Screen::SafeArea().Min()[axis] / pixels[axis];
    const float max = Screen::SafeArea().Max()[axis] / pixels[axis];
    if (engine::Approximately(min, 0) && engine::Approximately(max, 1)) continue;
    area.safeAnchorMin[axis] = min;
    area.safeAnchorMax[axis] = max;
  }
  Take(area);
}

void ScreenSafeArea::ApplyDefaultSafeArea() { Take(DefaultSafeAreaInfoForCurrentOrientation()); }

void ScreenSafeArea::ResetForGameWindow() { editorUsesDefaultSafeSpace ? ApplyDefaultSafeArea() : Take({}); }

void ScreenSafeArea::Take(const SafeAreaInfo& area) {
  ResetPositionAndScale();
  engine::UiRect::Of(Owner()).SetAnchors(area.safeAnchorMin, area.safeAnchorMax);
}

void ScreenSafeArea::ResetPositionAndScale() {
  engine::UiRect::Of(Owner()).SetAnchoredPosition({});
  Owner().SetLocalScale({1, 1, 1});
}

SafeAreaInfo ScreenSafeArea::DefaultSafeAreaInfoForCurrentOrientation() const {
  const auto found = std::ranges::find(defaultSafeAreaInfos, Screen::Orientation(), &SafeAreaInfo::screenOrientation);
  return found != defaultSafeAreaInfos.end() ? *found : SafeAreaInfo{};
}

void SafeAreaInfo::Describe(engine::TypeOf<SafeAreaInfo>& type) {
  type.Field("screenOrientation", &SafeAreaInfo::screenOrientation)
      .Field("safeAnchorMin", &SafeAreaInfo::safeAnchorMin)
      .Field("safeAnchorMax", &SafeAreaInfo::safeAnchorMax);
}

void ScreenSafeArea::Describe(engine::TypeOf<ScreenSafeArea>& type) {
  type.Base<engine::Component>()
      .Field("defaultSafeAreaInfos", &ScreenSafeArea::defaultSafeAreaInfos)
      .Field("editorUsesDefaultSafeSpace", &ScreenSafeArea::editorUsesDefaultSafeSpace);
}
static const engine::Registered<ScreenSafeArea> registered;

}  // namespace Zorv::General
