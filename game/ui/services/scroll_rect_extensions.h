// Brings a row of a scroll view to the middle of its viewport.
#pragma once

#include "engine/math/vector.h"

namespace engine {
class ScrollView;
class UiRect;
}  // namespace engine

namespace Zorv::General::ScrollRectExtensions {

// The content's local position at which the child sits at the viewport's origin. It settles the layout first.
engine::Vec2 GetSnapToPositionForChild(const engine::ScrollView& scrollView, const engine::UiRect& child);
void SnapToChildPosition(engine::ScrollView& scrollView, const engine::UiRect& child);
// The same place as the scroll view's Position; nothing moves.
engine::Vec2 GetSnapToPositionForChildNormalized(engine::ScrollView& scrollView, const engine::UiRect& child);

}  // namespace Zorv::General::ScrollRectExtensions
