#include "engine/draw/world_painter.h"

#include <algorithm>

#include "engine/base/errors.h"

namespace engine {
namespace {

// What reaches no higher than this belongs to the floor.
constexpr float kFloorHeight = 0.1F;

// The light falls from above, and a little from the front left. Shade is cool, not grey.
constexpr Vec3 kLightPerAxis{-0.2F, 0.6F, -0.08F};
constexpr float kLightOnAWall = 0.4F;
constexpr Color kDeepestShade{0.56F, 0.53F, 0.68F, 1};

Color LightOn(Vec3 normal) { return Lerp(kDeepestShade, Color::White(), kLightOnAWall + Dot(normal, kLightPerAxis)); }

// Grows from nothing to hold points.
class Bounds {
 public:
  void Add(Vec2 point) {
    low = Min(low, point);
    high = Max(high, point);
  }
  Rect Pixels() const { return Rect::FromMinMax(low, high); }

 private:
  Vec2 low{1e9F, 1e9F};
  Vec2 high{-1e9F, -1e9F};
};

}  // namespace

void WorldPainter::DrawSprite(const Sprite& sprite, const WorldSprite& placed) {
  const Vec3 seen = view.ToScreen(placed.position);
  if (seen.z < View::kNearDepth) return;
  const Affine toPixels = Affine::At(ToVec2(seen), placed.degrees, placed.scale * view.PixelsPerUnit(seen.z));
  const Rect rect = sprite.Bounds();
  Bounds bounds;
  for (const Vec2 corner : Painter::Corners(rect, toPixels)) bounds.Add(corner);
  Add({WorldLayer::Standing, placed.sortingOrder, placed.position, {}, bounds.Pixels()},
      [&sprite, rect, toPixels, tint = placed.tint](Painter& painter) {
        painter.DrawSprite(sprite, rect, toPixels, {.tint = tint});
      });
}

void WorldPainter::DrawFlatSprite(const Sprite& sprite, Vec3 position, Vec3 right, Vec3 up, Color tint,
                                  int sortingOrder) {
  const Rect rect = sprite.Bounds();
  const Vec3 corner = position + right * rect.x + up * rect.y;
  Face face = Project(corner, right * rect.width, up * rect.height, {0, 0, 1, 1});
  face.color = tint;
  face.sprite = &sprite;
  const float top = corner.y + Max(right.y * rect.width, 0) + Max(up.y * rect.height, 0);
  const WorldLayer layer = top <= kFloorHeight ? WorldLayer::Marks : WorldLayer::Standing;
  AddFaces({layer, sortingOrder, position}, {std::move(face)}, Wrap::Clamp);
}

void WorldPainter::DrawBlock(const Block& block, const Material& top, const Material& sides, int sortingOrder) {
  const auto [right, up, forward] = block.axes;
  const Vec3 x = right * block.extents.x;
  const Vec3 y = up * block.extents.y;
  const Vec3 z = forward * block.extents.z;
  std::vector<Face> faces;
  if (block.extents.y > 0) {
    faces = {BlockFace(block.center - y, x, -z, -up, sides), BlockFace(block.center + z, -x, y, forward, sides),
             BlockFace(block.center + x, z, y, right, sides), BlockFace(block.center - x, -z, y, -right, sides),
             BlockFace(block.center - z, x, y, -forward, sides)};
  }
  faces.push_back(BlockFace(block.center + y, x, z, up, top));
  const bool low = block.center.y + block.Reach(Vec3::Up()) <= kFloorHeight;
  AddFaces({low ? WorldLayer::Floor : WorldLayer::Standing, sortingOrder, block.center, block}, std::move(faces),
           Wrap::Repeat);
}

void WorldPainter::DrawCustom(Vec3 position, int sortingOrder, std::function<void(Painter&, const Affine&)> paint) {
  const Vec3 seen = view.ToScreen(position);
  if (seen.z < View::kNearDepth || !std::isfinite(Length(position))) return;
  const Affine toPixels = Affine::At(ToVec2(seen), 0, Vec2::One() * view.PixelsPerUnit(seen.z));
  // Its size is unknown: it always is asked to paint, and makes way for what lies within a unit of its place.
  const Rect near = Rect::FromMinMax(toPixels.Point({-1, -1}), toPixels.Point({1, 1}));
  places.push_back({WorldLayer::Standing, sortingOrder, position, {}, near});
  paints.emplace_back([toPixels, paint = std::move(paint)](Painter& painter) { paint(painter, toPixels); });
}

void WorldPainter::PaintOn(Painter& painter) const {
  for (const int index : DrawOrder(places, view)) Guarded("Renderer", [&] { paints[index](painter); });
}

// What lies behind the camera is cut off.
WorldPainter::Face WorldPainter::Project(Vec3 corner, Vec3 across, Vec3 up, Rect uv) const {
  Face face;
  const auto placeAt = [&](Vec2 share) { return corner + across * share.x + up * share.y; };
  const auto add = [&](Vec2 share) {
    const Vec3 seen = view.ToScreen(placeAt(share));
    face.corners.push_back({ToVec2(seen), uv.Min() + Scaled(uv.Size(), share), view.PixelsPerUnit(seen.z)});
  };
  constexpr std::array<Vec2, 5> kRound{{{0, 0}, {1, 0}, {1, 1}, {0, 1}, {0, 0}}};
  for (std::size_t i = 0; i < 4; ++i) {
    const float from = view.DepthOf(placeAt(kRound[i])) - View::kNearDepth;
    const float to = view.DepthOf(placeAt(kRound[i + 1])) - View::kNearDepth;
    if (from >= 0) add(kRound[i]);
    if ((from >= 0) != (to >= 0)) add(Lerp(kRound[i], kRound[i + 1], from / (from - to)));
  }
  return face;
}

// `across` and `up` lead from the face's centre to its edges.
WorldPainter::Face WorldPainter::BlockFace(Vec3 center, Vec3 across, Vec3 up, Vec3 normal,
                                           const Material& material) const {
  if (Dot(normal, view.Towards(center)) > -1e-3F) return {};
  const Sprite* sprite = material.MainSprite().get();
  const Vec2 tile = sprite ? sprite->Bounds().Size() : Vec2::One();
  const Vec2 offset = material.MainTextureOffset();
  const Rect uv{Repeat(offset.x, 1), Repeat(offset.y, 1), 2 * Length(across) / tile.x, 2 * Length(up) / tile.y};
  Face face = Project(center - across - up, across * 2, up * 2, uv);
  face.color = material.MainColor() * (material.Shader() == Material::kUnlitShader ? Color::White() : LightOn(normal));
  face.sprite = sprite;
  return face;
}

void WorldPainter::AddFaces(DrawPlace place, std::vector<Face> faces, Wrap wrap) {
  Bounds bounds;
  for (const Face& face : faces) {
    for (const FaceCorner& corner : face.corners) bounds.Add(corner.pixel);
  }
  place.pixels = bounds.Pixels();
  Add(place, [faces = std::move(faces), wrap](Painter& painter) {
    for (const Face& face : faces) painter.DrawFace(face.corners, face.color, face.sprite, wrap);
  });
}

void WorldPainter::Add(const DrawPlace& place, std::function<void(Painter&)> paint) {
  if (place.pixels.IsEmpty() || !place.pixels.Overlaps(Rect::FromMinMax({}, view.pixels))) return;
  if (!std::isfinite(Length(place.place))) return;
  places.push_back(place);
  paints.push_back(std::move(paint));
}

}  // namespace engine
