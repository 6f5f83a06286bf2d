/*
 * Fills its rectangle from the first source that it has: its texture, the camera's target, the
 * tiled pattern or else the plain tint.
 */
#include "engine/ui/raw_image.h"

#include "engine/draw/camera.h"
#include "engine/draw/painter.h"
#include "engine/types/describe.h"

namespace engine {

void RawImage::DrawOnCanvas(Painter& painter, const CanvasLook& look) const {
  const Rect rect = GetRect().LocalRect();
  // A texture of its own wins over the camera. If the camera has no target, the pattern gets its
  // turn.
  const auto& shown = !texture && camera ? camera->Target() : texture;
  if (shown) return painter.DrawTexture(*shown, rect, look.toPixels, textureRect, TintFor(look));
  if (pattern) return painter.DrawTiled(*pattern, rect, look.toPixels, textureRect, TintFor(look));
  painter.FillRect(rect, look.toPixels, TintFor(look));
}

void RawImage::Describe(TypeOf<RawImage>& type) {
  type.Base<Graphic>()
      .Field("pattern", &RawImage::pattern)
      .Field("texture", &RawImage::texture)
      .Field("camera", &RawImage::camera)
      .Field("textureRect", &RawImage::textureRect);
}
static const Registered<RawImage> registered;

}  // namespace engine
