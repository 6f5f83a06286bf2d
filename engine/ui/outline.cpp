/*
 * Draws a rim by handing the object's other drawables to a painter that makes an outline of them.
 * In the world they come from the object and all below it, on a canvas from the object alone. Both
 * ways pass through Others, because an outline that drew itself would never end.
 */
#include "engine/ui/outline.h"

#include "engine/draw/world_painter.h"
#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

// Those that are on, without the outlines among them.
template <class Drawable>
std::vector<Drawable*> Others(std::vector<Drawable*> drawables) {
  std::erase_if(drawables, [](Drawable* each) {
    const auto* component = dynamic_cast<const Component*>(each);
    return !component || !component->IsActiveAndEnabled() || dynamic_cast<const Outline*>(component);
  });
  return drawables;
}

}  // namespace

void Outline::DrawInWorld(WorldPainter& world) const {
  const Vec2 screen = world.CurrentView().pixels;
  // The tighter side decides: at twice the reference width and three times its height, a width of
  // 3 becomes 6 pixels.
  const float scale = Min(screen.x / Screen::kReferenceWidth, screen.y / Screen::kReferenceHeight);
  const auto parts = std::make_shared<WorldPainter>(world.CurrentView());
  // One painter gathers the parts, so that the line runs round them together and not round each.
  for (const auto* part : Others(Owner().AllBelow<IWorldDrawable>())) part->DrawInWorld(*parts);
  world.DrawOutline(parts, width * scale, color);
}

void Outline::DrawOnCanvas(Painter& painter, const CanvasLook& look) const {
  const auto pictures = Others(Owner().All<CanvasDrawable>());
  const UiRect* rect = Owner().Get<UiRect>();
  if (pictures.empty() || !rect) return;
  const Rect bounds = Canvas::PixelBounds(rect->LocalRect(), look.toPixels);
  painter.DrawOutline(bounds, width * look.toPixels.Scale().x, color * look.tint, [&](Painter& inner) {
    // The look's tint is already in the rim's colour and isn't passed on to the pictures.
    for (const auto* picture : pictures) picture->DrawOnCanvas(inner, {look.toPixels});
  });
}

void Outline::Describe(TypeOf<Outline>& type) {
  type.Base<Component>()
      .Field("color", &Outline::color)
      .Field("width", &Outline::width)
      .Operation("SetColor", &Outline::SetColor)
      .Operation("SetWidth", &Outline::SetWidth);
}
static const Registered<Outline> registered;

}  // namespace engine
