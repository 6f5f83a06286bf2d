// Brings a point or an item of a scroll view's content to the middle of what is seen.
#pragma once

#include "engine/base/ref.h"
#include "engine/math/vector.h"
#include "engine/scene/routine.h"

namespace engine {
class ScrollView;
class UiRect;
}  // namespace engine

// A point counts from the content's bottom left, before its scale. An axis that can't scroll keeps its position.
namespace Gameplay::Castle::Extensions::ScrollViewFocusExtensions {

engine::Vec2 CalculateFocusedScrollPosition(const engine::ScrollView& scrollView, engine::Vec2 focusPoint);
engine::Vec2 CalculateFocusedScrollPosition(const engine::ScrollView& scrollView, const engine::UiRect& item);

void FocusAtPoint(engine::ScrollView& scrollView, engine::Vec2 focusPoint);
void FocusOnItem(engine::ScrollView& scrollView, const engine::UiRect& item);

// These take 1 / speed seconds of real time, and slow down as they arrive.
engine::Routine LerpToScrollPositionRoutine(engine::Ref<engine::ScrollView> scrollView,
                                            engine::Vec2 targetNormalizedPos, float speed);
engine::Routine FocusAtPointRoutine(engine::Ref<engine::ScrollView> scrollView, engine::Vec2 focusPoint, float speed);
// It first gives a new item a frame to find its place.
engine::Routine FocusOnItemRoutine(engine::Ref<engine::ScrollView> scrollView, engine::Ref<engine::UiRect> item,
                                   float speed);

}  // namespace Gameplay::Castle::Extensions::ScrollViewFocusExtensions
