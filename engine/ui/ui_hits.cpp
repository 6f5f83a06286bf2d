/*
 * Walks the canvas layers from the last to the first, and in each the children before their parent
 * and later siblings before earlier ones, so hits come out front to back. Both queries share this
 * walk and differ only in their visitor: one collects each hit, the other stops at the first. A
 * separate climb through the parents finds what shuts an object off.
 */
#include "engine/ui/ui_hits.h"

#include <algorithm>
#include <ranges>

#include "engine/scene/object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer_handlers.h"
#include "engine/ui/rect_mask.h"

namespace engine {
namespace {

bool LetsPointerThrough(const CanvasGroup* group) { return group && group->IsEnabled() && !group->BlocksInput(); }

bool StopsPointer(const std::shared_ptr<Component>& owned) {
  if (!owned->IsEnabled()) return false;
  const auto* graphic = owned->As<Graphic>();
  return (graphic && graphic->BlocksInput()) || owned->As<PressHandler>() || owned->As<ClickHandler>() ||
         owned->As<DragHandler>() || owned->As<HoverHandler>() || owned->As<WheelHandler>() ||
         owned->As<FingerHandler>();
}

// From front to back, until the visitor has seen enough. Tells whether it has.
template <class Visitor>
bool VisitHits(Object& object, const Affine& toPixels, Vec2 pixel, const Visitor& hasSeenEnough) {
  // Returning here drops the children too. A flattened object has no inverse, so it must be turned
  // away before Inverse below.
  if (toPixels.Determinant() == 0 || LetsPointerThrough(object.Get<CanvasGroup>())) return false;
  const UiRect* rect = object.Get<UiRect>();
  const bool isInside = rect && rect->LocalRect().Contains(toPixels.Inverse().Point(pixel));
  // A mask can only cut a pixel that lies outside its own rectangle, so inside it needn't be
  // looked up.
  const RectMask* mask = isInside ? nullptr : object.Get<RectMask>();
  if (mask && mask->IsEnabled()) return false;

  for (Object* child : object.Children() | std::views::reverse) {
    // A child with a layer of its own is visited from that layer instead, and so escapes the masks
    // above it.
    if (!child->IsActiveSelf() || !Canvas::BelongsToLayerAbove(*child)) continue;
    if (VisitHits(*child, toPixels * Canvas::ToParent(*child), pixel, hasSeenEnough)) return true;
  }
  return isInside && std::ranges::any_of(object.Components(), &StopsPointer) && hasSeenEnough(object);
}

template <class Visitor>
void VisitAllHits(Vec2 pixel, const Visitor& hasSeenEnough) {
  UiRect::LayOutNow();
  for (const Canvas* layer : Canvas::Layers() | std::views::reverse) {
    Object& top = layer->Owner();
    const std::optional<Affine> toPixels = Canvas::ToPixels(top);
    // The walk begins at the layer's own object, so groups further up must be checked here.
    if (!toPixels || std::ranges::any_of(top.AllAbove<CanvasGroup>(), &LetsPointerThrough)) continue;
    if (VisitHits(top, *toPixels, pixel, hasSeenEnough)) return;
  }
}

}  // namespace

std::vector<Object*> UiHitsAt(Vec2 pixel) {
  std::vector<Object*> hits;
  VisitAllHits(pixel, [&](Object& hit) {
    hits.push_back(&hit);
    return false;
  });
  return hits;
}

Object* TopUiHitAt(Vec2 pixel) {
  Object* top = nullptr;
  VisitAllHits(pixel, [&](Object& hit) {
    top = &hit;
    return true;
  });
  return top;
}

Object* ShutGroupAbove(Object& object) {
  Object* shut = nullptr;
  for (Object* above = &object; above; above = above->Parent()) {
    const CanvasGroup* group = above->Get<CanvasGroup>();
    // The climb goes on after a match, so the outermost one wins.
    if (group && group->IsEnabled() && !group->IsInteractable()) shut = above;
  }
  return shut;
}

}  // namespace engine
