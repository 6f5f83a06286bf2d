/*
 * Works in two steps. The Draw methods project what they are given through the view at once, and
 * store a place for sorting and a function that paints it, at the same index of two lists. PaintOn
 * later sorts the places and calls the functions in that order. Most drawing goes through Add,
 * which drops what wouldn't be seen. An outline is made from a second painter, whose stored parts
 * are painted again inside it.
 */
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

// A top gets 0.4 + 0.6 = 1, plain white; a wall facing left gets 0.6 and one facing right 0.2,
// which is nearer to the deepest shade.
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
  // Low starts above high, so that the first point sets both.
  Vec2 low{1e9F, 1e9F};
  Vec2 high{-1e9F, -1e9F};
};

// Points of a line that are nearer than this many pixels count as one.
constexpr float kShortestStep = 0.5F;

// Two vertices at each point of a line, and two triangles between each pair.
struct Band {
  std::vector<Vertex> vertices;
  std::vector<int> indices;
};

// Needs at least two points, and no two neighbours alike, since the direction between them is
// divided by their distance. DrawLine sees to both.
Band BandAlong(std::span<const Vec2> points, float halfWidth, Color color) {
  // A sharp bend is cut off at this many half widths.
  constexpr float kLongestMitre = 2;
  const auto sideOf = [&](std::size_t from) {
    const Vec2 way = (points[from + 1] - points[from]) / Distance(points[from + 1], points[from]);
    return Vec2{-way.y, way.x};
  };
  Band band;
  for (std::size_t i = 0; i < points.size(); ++i) {
    // An end has only one neighbour, so its single segment serves as both sides and the band is
    // cut off square.
    const Vec2 before = sideOf(i > 0 ? i - 1 : 0);
    const Vec2 after = sideOf(i + 1 < points.size() ? i : i - 1);
    const Vec2 both = before + after;
    const float share = Dot(both, before);  // 2 where it runs straight on, 0 where it turns back.
    // Dividing by the share keeps the band's width through a bend: at a right angle the share is 1
    // and the mitre 1.41 half widths long. Its length is the root of 2 / share, so the limit of 2
    // is reached at a share of 0.5, a turn of 120 degrees. Beyond that the side of the segment
    // before is used.
    const Vec2 mitre = share > 2 / (kLongestMitre * kLongestMitre) ? both / share : before;
    const int next = static_cast<int>(band.vertices.size());
    band.vertices.push_back({points[i] + mitre * halfWidth, color});
    band.vertices.push_back({points[i] - mitre * halfWidth, color});
    // The pair before is next - 2 and next - 1, this one next and next + 1. The second point gives
    // the triangles 0, 1, 2 and 2, 1, 3.
    if (i > 0) band.indices.insert(band.indices.end(), {next - 2, next - 1, next, next, next - 1, next + 1});
  }
  return band;
}

// With round ends, so that they meet well at any angle.
void DrawEdges(Painter& painter, std::span<const FaceCorner> corners, const EdgeLine& line) {
  for (std::size_t i = 0; i < corners.size() && line.width > 0; ++i) {
    const FaceCorner& from = corners[i];
    const Vec2 way = corners[(i + 1) % corners.size()].pixel - from.pixel;
    // The width is given in world units and is turned into pixels by the scale at the edge's first
    // corner.
    const float half = line.width * from.pixelsPerUnit / 2;
    const float degrees = std::atan2(way.y, way.x) / kDegreesToRadians;
    // The bar begins half a width before one corner and ends as far behind the next, rounded by
    // the same half, so the round ends of neighbouring edges share their centre.
    painter.FillRect({-half, -half, Length(way) + 2 * half, 2 * half}, Affine::At(from.pixel, degrees), line.color,
                     half);
  }
}

}  // namespace

void WorldPainter::DrawSprite(const Sprite& sprite, const WorldSprite& placed) {
  const Vec3 seen = view.ToScreen(placed.position);
  // Goes by the pivot alone: the sprite is upright and has one depth, so it is drawn whole or not
  // at all.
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
  // The bounds are measured from the pivot, so their x and y lead from the position to the bottom
  // left corner.
  const Vec3 corner = position + right * rect.x + up * rect.y;
  Face face = Project(corner, right * rect.width, up * rect.height, {0, 0, 1, 1});
  face.color = tint;
  face.sprite = &sprite;
  // The height of the highest corner: an edge that rises adds to it, and one that falls leaves the
  // start as the higher end.
  const float top = corner.y + Max(right.y * rect.width, 0) + Max(up.y * rect.height, 0);
  const WorldLayer layer = top <= kFloorHeight ? WorldLayer::Marks : WorldLayer::Standing;
  AddFaces({layer, sortingOrder, position}, {std::move(face)}, Wrap::Clamp);
}

void WorldPainter::DrawBlock(const Block& block, const Material& top, const Material& sides, int sortingOrder,
                             const EdgeLine& edges) {
  const auto [right, up, forward] = block.axes;
  const Vec3 x = right * block.extents.x;
  const Vec3 y = up * block.extents.y;
  const Vec3 z = forward * block.extents.z;
  std::vector<Face> faces;
  if (block.extents.y > 0) {
    // For each face, across and up run to the right and upwards as seen from outside, so that its
    // picture isn't mirrored. A new face must keep this. The faces need no sorting, because
    // BlockFace empties those that are turned away and the others don't cover each other.
    faces = {BlockFace(block.center - y, x, -z, -up, sides), BlockFace(block.center + z, -x, y, forward, sides),
             BlockFace(block.center + x, z, y, right, sides), BlockFace(block.center - x, -z, y, -right, sides),
             BlockFace(block.center - z, x, y, -forward, sides)};
  }
  faces.push_back(BlockFace(block.center + y, x, z, up, top));
  const bool low = block.center.y + block.Reach(Vec3::Up()) <= kFloorHeight;
  AddFaces({low ? WorldLayer::Floor : WorldLayer::Standing, sortingOrder, block.center, block}, std::move(faces),
           Wrap::Repeat, edges);
}

void WorldPainter::DrawCustom(Vec3 position, int sortingOrder, std::function<void(Painter&, const Affine&)> paint) {
  const Vec3 seen = view.ToScreen(position);
  // This doesn't go through Add, so it makes its own check for a position that isn't finite.
  if (seen.z < View::kNearDepth || !std::isfinite(Length(position))) return;
  const Affine toPixels = Affine::At(ToVec2(seen), 0, Vec2::One() * view.PixelsPerUnit(seen.z));
  // Its size is unknown: it always is asked to paint, and makes way for what lies within a unit of its place.
  const Rect near = Rect::FromMinMax(toPixels.Point({-1, -1}), toPixels.Point({1, 1}));
  // Both lists must grow together, as Paint uses one index for the two.
  places.push_back({WorldLayer::Standing, sortingOrder, position, {}, near});
  paints.emplace_back([toPixels, paint = std::move(paint)](Painter& painter) { paint(painter, toPixels); });
}

void WorldPainter::DrawLine(std::span<const Vec3> points, float width, Color color, int sortingOrder) {
  std::vector<Vec2> pixels;
  float highest = 0;
  Vec3 sum;
  for (const Vec3 point : points) {
    const Vec3 seen = view.ToScreen(point);
    // Leaving out points that almost coincide also keeps BandAlong from dividing by a distance of
    // zero.
    if (seen.z < View::kNearDepth || (!pixels.empty() && Distance(pixels.back(), ToVec2(seen)) < kShortestStep))
      continue;
    pixels.push_back(ToVec2(seen));
    highest = Max(highest, point.y);
    sum += point;
  }
  if (pixels.size() < 2) return;

  const Vec3 middle = sum / static_cast<float>(pixels.size());
  // The whole line gets the width that fits the depth of its middle, so it doesn't taper with
  // distance.
  const Band band = BandAlong(pixels, width * view.PixelsPerUnit(view.DepthOf(middle)) / 2, color);
  Bounds bounds;
  for (const Vertex& vertex : band.vertices) bounds.Add(vertex.place);
  const WorldLayer layer = highest <= kFloorHeight ? WorldLayer::Marks : WorldLayer::Standing;
  Add({layer, sortingOrder, middle, {}, bounds.Pixels()},
      [band](Painter& painter) { painter.DrawTriangles(band.vertices, band.indices, {}); });
}

void WorldPainter::DrawOutline(std::shared_ptr<const WorldPainter> parts, float pixels, Color color) {
  const DrawPlace* foremost = nullptr;
  Rect bounds;
  // The order runs from back to front, so the last standing part met is the foremost, and the ring
  // takes that part's place among the other things.
  for (const int index : DrawOrder(parts->places, view)) {
    const DrawPlace& part = parts->places[index];
    if (part.layer != WorldLayer::Standing) continue;
    // The first part replaces the empty rectangle, which would otherwise draw the union towards
    // the origin.
    bounds = foremost ? Union(bounds, part.pixels) : part.pixels;
    foremost = &part;
  }
  if (!foremost) return;
  // A copy, since the parts are const and the ring's rectangle is larger than the part's.
  DrawPlace place = *foremost;
  place.pixels = bounds.Expanded(pixels);
  // The function shares ownership of the parts, so they last until the ring is painted. The
  // rectangle stays the unexpanded one; the ring's width is passed beside it.
  Add(place, [parts = std::move(parts), bounds, pixels, color](Painter& painter) {
    painter.DrawOutline(bounds, pixels, color,
                        [&](Painter& inner) { parts->Paint(inner, parts->OrderFrom(WorldLayer::Standing)); });
  });
}

void WorldPainter::PaintOn(Painter& painter) const {
  const std::vector<int> order = OrderFrom(WorldLayer::Floor);
  if (hidden.IsEmpty()) return Paint(painter, order);
  const Rect whole = painter.Clip();
  // Four strips surround the hidden rectangle: below, left, right and above. With 200 to 600 by
  // 100 to 500 hidden in a frame of 800 by 600, they measure 800 x 100, 200 x 400, 200 x 400 and
  // 800 x 100. They don't overlap, or see-through things would be painted twice there.
  const Rect around[] = {Rect::FromMinMax(whole.Min(), {whole.XMax(), hidden.y}),
                         Rect::FromMinMax({whole.x, hidden.y}, {hidden.x, hidden.YMax()}),
                         Rect::FromMinMax({hidden.XMax(), hidden.y}, {whole.XMax(), hidden.YMax()}),
                         Rect::FromMinMax({whole.x, hidden.YMax()}, whole.Max())};
  for (const Rect& part : around) {
    painter.NarrowClip(part);
    Paint(painter, order);
    // The clip must be widened again before the next strip narrows it, and the caller gets it back
    // as it was.
    painter.SetClip(whole);
  }
}

std::vector<int> WorldPainter::OrderFrom(WorldLayer lowest) const {
  std::vector<int> order = DrawOrder(places, view);
  // Erasing keeps the order of those that remain.
  std::erase_if(order, [&](int index) { return places[index].layer < lowest; });
  return order;
}

void WorldPainter::Paint(Painter& painter, std::span<const int> order) const {
  // A strip is empty when the hidden rectangle touches that side of the frame.
  if (painter.Clip().IsEmpty()) return;
  for (const int index : order) Guarded("Renderer", [&] { paints[index](painter); });
}

// What lies behind the camera is cut off.
WorldPainter::Face WorldPainter::Project(Vec3 corner, Vec3 across, Vec3 up, Rect uv) const {
  Face face;
  const auto placeAt = [&](Vec2 share) { return corner + across * share.x + up * share.y; };
  const auto add = [&](Vec2 share) {
    const Vec3 seen = view.ToScreen(placeAt(share));
    face.corners.push_back({ToVec2(seen), uv.Min() + Scaled(uv.Size(), share), view.PixelsPerUnit(seen.z)});
  };
  // The first corner is repeated at the end, so that the loop sees all four edges as pairs.
  constexpr std::array<Vec2, 5> kRound{{{0, 0}, {1, 0}, {1, 1}, {0, 1}, {0, 0}}};
  for (std::size_t i = 0; i < 4; ++i) {
    const float from = view.DepthOf(placeAt(kRound[i])) - View::kNearDepth;
    const float to = view.DepthOf(placeAt(kRound[i + 1])) - View::kNearDepth;
    if (from >= 0) add(kRound[i]);
    // An edge that crosses the near plane gets a corner where it does: from 3 before it to 1
    // behind it, that is 3 / 4 of the way. The signs differ, so the divisor isn't 0. One corner
    // behind the plane leaves five, and all four behind leave none.
    if ((from >= 0) != (to >= 0)) add(Lerp(kRound[i], kRound[i + 1], from / (from - to)));
  }
  return face;
}

// `across` and `up` lead from the face's centre to its edges.
WorldPainter::Face WorldPainter::BlockFace(Vec3 center, Vec3 across, Vec3 up, Vec3 normal,
                                           const Material& material) const {
  // A face is seen when its normal points against the view's direction. The small margin also
  // drops those seen edge-on.
  if (Dot(normal, view.Towards(center)) > -1e-3F) return {};
  const Sprite* sprite = material.MainSprite().get();
  const Vec2 tile = sprite ? sprite->Bounds().Size() : Vec2::One();
  const Vec2 offset = material.MainTextureOffset();
  // The size counts how often the picture repeats: a face 3 units wide with a sprite 1 unit wide
  // gets 3. The factor 2 is there because across and up span only half the face.
  const Rect uv{Repeat(offset.x, 1), Repeat(offset.y, 1), 2 * Length(across) / tile.x, 2 * Length(up) / tile.y};
  Face face = Project(center - across - up, across * 2, up * 2, uv);
  face.color = material.MainColor() * (material.Shader() == Material::kUnlitShader ? Color::White() : LightOn(normal));
  face.sprite = sprite;
  return face;
}

void WorldPainter::AddFaces(DrawPlace place, std::vector<Face> faces, Wrap wrap, const EdgeLine& edges) {
  Bounds bounds;
  for (const Face& face : faces) {
    for (const FaceCorner& corner : face.corners) bounds.Add(corner.pixel);
  }
  place.pixels = bounds.Pixels();
  Add(place, [faces = std::move(faces), wrap, edges](Painter& painter) {
    for (const Face& face : faces) painter.DrawFace(face.corners, face.color, face.sprite, wrap);
    // The edges come after all the faces, or a later face would cover half of a line that it
    // shares with an earlier one.
    for (const Face& face : faces) DrawEdges(painter, face.corners, edges);
  });
}

void WorldPainter::Add(const DrawPlace& place, std::function<void(Painter&)> paint) {
  if (place.pixels.IsEmpty() || !place.pixels.Overlaps(Rect::FromMinMax({}, view.pixels))) return;
  // A place that isn't finite has no usable depth to sort by. The second test drops what lies
  // wholly within the hidden rectangle; what sticks out of it is kept whole and clipped by
  // PaintOn.
  if (!std::isfinite(Length(place.place)) || Intersection(place.pixels, hidden) == place.pixels) return;
  places.push_back(place);
  paints.push_back(std::move(paint));
}

}  // namespace engine
