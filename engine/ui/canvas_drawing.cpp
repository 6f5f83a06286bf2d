// Draws the canvases: layer by layer, parents behind their children.
#include "engine/base/errors.h"
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_drawable.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/rect_mask.h"

namespace engine {
namespace {

// The look comes by value, so what an object's adjusters change reaches its own subtree but not
// its siblings.
void DrawTree(Painter& painter, const Object& object, CanvasLook look);

// A child kept out here, because its canvas hides it or is a layer itself, is skipped with all
// below it.
void DrawChildren(Painter& painter, const Object& object, const CanvasLook& look) {
  for (const Object* child : object.Children()) {
    if (child->IsActiveSelf() && Canvas::BelongsToLayerAbove(*child)) {
      DrawTree(painter, *child, {look.toPixels * Canvas::ToParent(*child), look.tint});
    }
  }
}

void DrawTree(Painter& painter, const Object& object, CanvasLook look) {
  // A loop of its own before any drawing, so that a group listed after an image still fades it.
  for (const auto& component : object.Components()) {
    const auto* adjuster = component->As<UiComponent>();
    if (adjuster && adjuster->IsEnabled()) Guarded(adjuster, [&] { adjuster->Adjust(look); });
  }
  // Written as a negation so that a NaN opacity ends here too.
  if (!(look.tint.a > 0) || look.toPixels.Determinant() == 0) return;

  for (const auto& component : object.Components()) {
    const auto* drawable = component->As<CanvasDrawable>();
    if (!drawable || !component->IsEnabled()) continue;
    const Rect clip = painter.Clip();
    // A drawing that throws may have narrowed the clip, which would cut whatever is drawn next.
    if (!Guarded(component.get(), [&] { drawable->DrawOnCanvas(painter, look); })) painter.SetClip(clip);
  }

  const RectMask* mask = object.Get<RectMask>();
  if (!mask || !mask->IsEnabled()) return DrawChildren(painter, object, look);
  // Narrowed only now, so the mask cuts the children but not what its own object draws.
  const Rect outerClip = painter.NarrowClip(Canvas::PixelBounds(mask->GetRect().LocalRect(), look.toPixels));
  DrawChildren(painter, object, look);
  painter.SetClip(outerClip);
}

}  // namespace

std::optional<CanvasLook> Canvas::LayerLook() const {
  const std::optional<Affine> toPixels = ToPixels(Owner());
  if (!toPixels) return std::nullopt;
  // A layer escapes the masks above it, but fades with the groups.
  CanvasLook look{*toPixels};
  for (const CanvasGroup* group : Owner().AllAbove<CanvasGroup>()) {
    // The layer's own group is left to DrawTree; counted here too, an opacity of 0.5 would become
    // 0.25.
    if (group->IsEnabled() && &group->Owner() != &Owner()) group->Adjust(look);
  }
  return look;
}

void Canvas::DrawAll(Painter& painter) {
  for (const Canvas* layer : Layers()) {
    if (const std::optional<CanvasLook> look = layer->LayerLook()) DrawTree(painter, layer->Owner(), *look);
  }
}

}  // namespace engine
