/*
 * Tells the renderer which pixels of the world a panel hides. From its start on it answers the
 * renderer's question, and puts its own pixel rectangle in place of a smaller one that it is
 * handed. It stays silent while it is switched off, turned or see-through.
 */
#include "engine/ui/opaque_area.h"

#include <algorithm>

#include "engine/draw/renderer.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"

namespace engine {

void OpaqueArea::WhenStarted() { Renderer::AskingWhatIsHidden() += {this, &OpaqueArea::HideWorld}; }

// Of several areas the largest counts.
void OpaqueArea::HideWorld(Rect& hidden) const {
  if (!IsActiveAndEnabled() || !IsOpaque()) return;
  const std::optional<Affine> toPixels = Canvas::ToPixels(Owner());
  // A turned rectangle doesn't fill its pixel bounds: the world would be missing at their corners.
  const bool isUpright = toPixels && toPixels->xAxis.y == 0 && toPixels->yAxis.x == 0;
  const Rect area = GetRect().LocalRect().Expanded(-inset);
  if (!isUpright || area.IsEmpty()) return;
  const Rect pixels = Canvas::PixelBounds(area, *toPixels);
  if (pixels.width * pixels.height > hidden.width * hidden.height) hidden = pixels;
}

bool OpaqueArea::IsOpaque() const {
  return std::ranges::all_of(Owner().AllAbove<Canvas>(), &Canvas::IsEnabled) &&
         std::ranges::all_of(Owner().AllAbove<CanvasGroup>(),
                             [](const CanvasGroup* group) { return !group->IsEnabled() || group->Opacity() >= 1; });
}

void OpaqueArea::Describe(TypeOf<OpaqueArea>& type) { type.Base<UiComponent>().Field("inset", &OpaqueArea::inset); }
static const Registered<OpaqueArea> registered;

}  // namespace engine
