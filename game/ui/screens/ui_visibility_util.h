// Whether a rectangle can be seen inside another, and how much of it. Without either, nothing can.
#pragma once

namespace engine {
class UiRect;
}

namespace Zorv::General::UIVisibilityUtil {

// The padding shrinks the viewport. Edges that only touch don't count here,
bool IsVisibleInViewport(const engine::UiRect* item, const engine::UiRect* viewport, float padding = 0);
// but they do here.
bool IsVerticallyVisible(const engine::UiRect* item, const engine::UiRect* viewport, float padding = 0);
float VisibleArea01(const engine::UiRect* item, const engine::UiRect* viewport);

}  // namespace Zorv::General::UIVisibilityUtil
