/*
 * Hands a line's points to the world painter, tinted by the material's main colour.
 */
#include "engine/draw/line_renderer.h"

#include "engine/draw/world_painter.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

void LineRenderer::DrawInWorld(WorldPainter& world) const {
  // A copy, because the stored points must stay in the object's own space; converting them in
  // place would shift them again at every draw.
  std::vector<Vec3> places = points;
  if (isLocal) {
    for (Vec3& place : places) place = Owner().PointToWorld(place);
  }
  world.DrawLine(places, width, color * MaterialIn(0).MainColor(), SortingOrder());
}

void LineRenderer::Describe(TypeOf<LineRenderer>& type) {
  type.Base<ObjectRenderer>()
      .Field("points", &LineRenderer::points)
      .Field("isLocal", &LineRenderer::isLocal)
      .Field("width", &LineRenderer::width)
      .Field("color", &LineRenderer::color)
      .Operation("SetColor", &LineRenderer::SetColor);
}
static const Registered<LineRenderer> registered;

}  // namespace engine
