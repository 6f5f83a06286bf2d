#include "engine/ui/raw_image.h"

#include "engine/draw/painter.h"
#include "engine/types/describe.h"

namespace engine {

void RawImage::DrawOnCanvas(Painter& painter, const CanvasLook& look) const {
  const Rect rect = GetRect().LocalRect();
  if (texture) return painter.DrawTexture(*texture, rect, look.toPixels, textureRect, TintFor(look));
  if (pattern) return painter.DrawTiled(*pattern, rect, look.toPixels, textureRect, TintFor(look));
  painter.FillRect(rect, look.toPixels, TintFor(look));
}

void RawImage::Describe(TypeOf<RawImage>& type) {
  type.Base<Graphic>()
      .Field("pattern", &RawImage::pattern)
      .Field("texture", &RawImage::texture)
      .Field("textureRect", &RawImage::textureRect);
}
static const Registered<RawImage> registered;

}  // namespace engine
