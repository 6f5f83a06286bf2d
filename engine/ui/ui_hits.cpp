#include "engine/ui/ui_hits.h"

#include <algorithm>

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
  const Component* component = owned.get();
  if (!component->IsEnabled()) return false;
  const auto* graphic = dynamic_cast<const Graphic*>(component);
  return (graphic && graphic->BlocksInput()) || dynamic_cast<const PressHandler*>(component) ||
         dynamic_cast<const ClickHandler*>(component) || dynamic_cast<const DragHandler*>(component) ||
         dynamic_cast<const HoverHandler*>(component) || dynamic_cast<const WheelHandler*>(component) ||
         dynamic_cast<const FingerHandler*>(component);
}

// From back to front, as they are drawn.
void CollectHits(Object& object, const Affine& toPixels, Vec2 pixel, std::vector<Object*>& hits) {
  if (toPixels.Determinant() == 0 || LetsPointerThrough(object.Get<CanvasGroup>())) return;
  const UiRect* rect = object.Get<UiRect>();
  const bool isInside = rect && rect->LocalRect().Contains(toPixels.Inverse().Point(pixel));
  if (isInside && std::ranges::any_of(object.Components(), &StopsPointer)) hits.push_back(&object);

  const RectMask* mask = isInside ? nullptr : object.Get<RectMask>();
  if (mask && mask->IsEnabled()) return;
  for (Object* child : object.Children()) {
    if (child->IsActiveSelf() && Canvas::BelongsToLayerAbove(*child)) {
      CollectHits(*child, toPixels * Canvas::ToParent(*child), pixel, hits);
    }
  }
}

}  // namespace

std::vector<Object*> UiHitsAt(Vec2 pixel) {
  UiRect::LayOutNow();
  std::vector<Object*> hits;
  for (const Canvas* layer : Canvas::Layers()) {
    Object& top = layer->Owner();
    const std::optional<Affine> toPixels = Canvas::ToPixels(top);
    if (toPixels && std::ranges::none_of(top.AllAbove<CanvasGroup>(), &LetsPointerThrough)) {
      CollectHits(top, *toPixels, pixel, hits);
    }
  }
  std::ranges::reverse(hits);
  return hits;
}

std::vector<Object*> UiHitsAt(Vec2 pixel, const Canvas& canvas) {
  std::vector<Object*> hits = UiHitsAt(pixel);
  std::erase_if(hits, [&](const Object* hit) { return !hit->IsBelow(canvas.Owner()); });
  return hits;
}

Object* TopUiHitAt(Vec2 pixel) {
  const std::vector<Object*> hits = UiHitsAt(pixel);
  return hits.empty() ? nullptr : hits.front();
}

Object* ShutGroupAbove(Object& object) {
  Object* shut = nullptr;
  for (Object* above = &object; above; above = above->Parent()) {
    const CanvasGroup* group = above->Get<CanvasGroup>();
    if (group && group->IsEnabled() && !group->IsInteractable()) shut = above;
  }
  return shut;
}

}  // namespace engine
