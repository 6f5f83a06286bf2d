// The painter's triangles and the surfaces of the world.
#include <algorithm>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/draw/painter.h"

namespace engine {
namespace {

// In perspective a row is read in straight pieces of this many pixels.
constexpr int kStraightPixels = 32;

// A picture that leans by fewer texels than this, from one end of a face to the other, counts as upright.
constexpr float kUprightDrift = 0.02F;

// Takes (0, 0), (1, 0) and (0, 1) to three points.
Affine Spanning(Vec2 a, Vec2 b, Vec2 c) { return {b - a, c - a, a}; }

// The pixels that the whole sprite would take up, given where a pixel lies on it.
Vec2 ShownSize(const Affine& pixelsToUv) {
  // The inverse tells how many pixels a step of 1 in uv takes: 0.01 a pixel makes 100 pixels. A
  // mapping that is flat has no inverse, so it asks for the smallest picture.
  return pixelsToUv.Determinant() == 0 ? Vec2{1, 1} : pixelsToUv.Inverse().Scale();
}

Vec2 InTexels(Vec2 uv, const Texels& texels) {
  return {uv.x * static_cast<float>(texels.width), uv.y * static_cast<float>(texels.height)};
}

// Where a pixel lies on a face's sprite. What runs evenly across the screen is the size of things, and uv times it.
class FaceMapping {
 public:
  // Needs three corners or more. The triangles tried all start at the first corner, and `best` is
  // the second corner of the one chosen.
  explicit FaceMapping(std::span<const FaceCorner> corners) {
    // The largest triangle gives the steadiest numbers.
    const auto area = [&](std::size_t i) {
      return std::abs(Spanning(corners[0].pixel, corners[i].pixel, corners[i + 1].pixel).Determinant());
    };
    std::size_t best = 1;
    for (std::size_t i = 2; i + 1 < corners.size(); ++i) best = area(i) > area(best) ? i : best;
    const FaceCorner& a = corners[0];
    const FaceCorner& b = corners[best];
    const FaceCorner& c = corners[best + 1];
    const Affine fromPixels = Spanning(a.pixel, b.pixel, c.pixel).Inverse();
    scaledUv = Spanning(a.uv * a.pixelsPerUnit, b.uv * b.pixelsPerUnit, c.uv * c.pixelsPerUnit) * fromPixels;
    // The size is a single number, so it travels as x, with y left at 0.
    scale = Spanning({a.pixelsPerUnit, 0}, {b.pixelsPerUnit, 0}, {c.pixelsPerUnit, 0}) * fromPixels;
  }

  // With uv 0 at a corner of size 2 and uv 1 at one of size 1, the point halfway on the screen has
  // 0.5 / 1.5, a uv of 0.33: the nearer third of the picture fills half the way.
  Vec2 UvAt(Vec2 pixel) const { return scaledUv.Point(pixel) / scale.Point(pixel).x; }
  // Where the size doesn't change to the right, the division in UvAt is by the same number along
  // the row, and uv runs evenly.
  bool RowsAreStraight(Vec2 pixel) const { return std::abs(scale.xAxis.x) < 1e-6F * scale.Point(pixel).x; }
  // Checks that the box's lower right corner shares its texel column with the upper right and its
  // texel row with the lower left, and the upper left corner likewise. Column and row can then be
  // found apart, as PaintUpright needs them.
  bool IsUpright(const PixelBox& box, const Texels& texels) const {
    const auto texelAt = [&](int x, int y) { return InTexels(UvAt(PixelCentre(x, y)), texels); };
    const Vec2 low = texelAt(box.left, box.bottom);
    const Vec2 high = texelAt(box.right, box.top);
    return Distance(texelAt(box.right, box.bottom), Vec2{high.x, low.y}) < kUprightDrift &&
           Distance(texelAt(box.left, box.top), Vec2{low.x, high.y}) < kUprightDrift;
  }

 private:
  Affine scaledUv;
  Affine scale;
};

}  // namespace

// Finds out which edges are shared, then paints the triangles one by one in the order of the
// indices. Uv, colours and extras are mixed from the three corners by where a pixel lies between
// them.
void Painter::DrawTriangles(std::span<const Vertex> vertices, std::span<const int> indices, const Affine& toPixels,
                            const Sprite* sprite, const PixelShader& shader) {
  const auto missing = [&](int index) { return index < 0 || index >= std::ssize(vertices); };
  if (indices.size() % 3 != 0 || std::ranges::any_of(indices, missing)) {
    throw Error("Each triangle needs three of the vertices.");
  }
  const auto edgeAfter = [&](std::size_t i) -> std::pair<int, int> {
    // The smaller index goes first, so that an edge is the same whichever way round its triangle
    // runs. After index 5 comes 3, which closes the second triangle.
    return std::minmax(indices[i], indices[i % 3 == 2 ? i - 2 : i + 1]);
  };
  std::vector<std::pair<int, int>> edges;
  for (std::size_t i = 0; i < indices.size(); ++i) edges.push_back(edgeAfter(i));
  std::ranges::sort(edges);
  const auto rimAfter = [&](std::size_t i) {
    // Sorting has put equal edges side by side, and one found twice lies between triangles. Edges
    // are told apart by index, so vertices that have the same place but different numbers don't
    // count as shared.
    return std::ranges::equal_range(edges, edgeAfter(i)).size() > 1 ? Rim::Sharp : Rim::Smooth;
  };

  for (std::size_t i = 0; i < indices.size(); i += 3) {
    const Vertex& a = vertices[indices[i]];
    const Vertex& b = vertices[indices[i + 1]];
    const Vertex& c = vertices[indices[i + 2]];
    const std::array corners{toPixels.Point(a.place), toPixels.Point(b.place), toPixels.Point(c.place)};
    const ConvexShape shape(corners, clip, std::array{rimAfter(i), rimAfter(i + 1), rimAfter(i + 2)});
    if (shape.Box().Empty()) continue;

    // Gives a pixel's shares of b and c; what is missing to 1 is the share of a.
    const Affine toShares = Spanning(corners[0], corners[1], corners[2]).Inverse();
    const Affine toUv = Spanning(a.uv, b.uv, c.uv) * toShares;
    // Without a sprite all pixels read one white texel, which leaves the vertex colours as they
    // are.
    const Texels texels = sprite ? sprite->TexelsFor(ShownSize(toUv)) : Texels{&kWhitePixel, 0, 1, 1};
    const auto shade = [&](Pixel texel, int x, int y) {
      const Vec2 share = toShares.Point(PixelCentre(x, y));
      // Written so that a value which the three share comes out exactly.
      const auto mixed = [&](auto member) {
        return a.*member + (b.*member - a.*member) * share.x + (c.*member - a.*member) * share.y;
      };
      // A shader also gets what the target shows at that pixel. The whole row is shaded before
      // Paint lays it on, so it sees the target without this triangle.
      if (!shader) return Tinted(texel, ToPixel(mixed(&Vertex::color)));
      return ToPixel(shader({ToColor(texel) * mixed(&Vertex::color), target.GetPixel(x, y), mixed(&Vertex::extra1),
                             mixed(&Vertex::extra2)}));
    };
    Paint(shape, kWhitePixel, [&](int y, int left, int count) {
      const Vec2 start = InTexels(toUv.Point(PixelCentre(left, y)), texels);
      SampleLine(texels, Wrap::Clamp, start, InTexels(toUv.xAxis, texels), shaded.data(), count);
      for (int x = 0; x < count; ++x) shaded[x] = shade(shaded[x], left + x, y);
      return shaded.data();
    });
  }
}

void Painter::DrawFace(std::span<const FaceCorner> corners, Color color, const Sprite* sprite, Wrap wrap) {
  std::array<Vec2, ConvexShape::kMaxCorners> pixels;
  // Has to come before the copying, which would run past the end of the array.
  if (corners.size() > pixels.size()) throw Error("A face has too many corners.");
  std::ranges::transform(corners, pixels.begin(), &FaceCorner::pixel);
  // One rim serves all edges. A colour with an alpha of 0.5, or a picture that is clamped, gets
  // the smooth one.
  const Rim rim = color.a >= 1 && wrap == Wrap::Repeat ? Rim::Bleeding : Rim::Smooth;
  const ConvexShape shape({pixels.data(), corners.size()}, clip, {&rim, 1});
  const PixelBox& box = shape.Box();
  if (box.Empty() || color.a <= 0) return;
  if (!sprite) return Fill(shape, ToPixel(color));

  const FaceMapping mapping(corners);
  // In perspective the sprite's size differs across the face, so the size in the middle of the
  // visible box picks the texels for all of it.
  const Vec2 middle = PixelCentre((box.left + box.right) / 2, (box.bottom + box.top) / 2);
  const Affine around =
      Spanning(mapping.UvAt(middle), mapping.UvAt(middle + Vec2{1, 0}), mapping.UvAt(middle + Vec2{0, 1}));
  const Texels texels = sprite->TexelsFor(ShownSize(around));
  if (mapping.IsUpright(box, texels)) {
    const auto texelAt = [&](int x, int y) { return InTexels(mapping.UvAt(PixelCentre(x, y)), texels); };
    // Each function holds the other coordinate still, which IsUpright has shown to make next to no
    // difference.
    return PaintUpright(
        shape, texels, ToPixel(color), [&](int x) { return Tap::At(texelAt(x, box.bottom).x, texels.width, wrap); },
        [&](int y) { return Tap::At(texelAt(box.left, y).y, texels.height, wrap); });
  }
  // A piece as wide as the target takes in any row whole.
  const int piece = mapping.RowsAreStraight(middle) ? Width() : kStraightPixels;
  Paint(shape, ToPixel(color), [&](int y, int left, int count) {
    for (int done = 0; done < count; done += piece) {
      // In pieces of 32, a row of 70 pixels is read as 32, 32 and 6.
      const int length = std::min(piece, count - done);
      const Vec2 from = InTexels(mapping.UvAt(PixelCentre(left + done, y)), texels);
      // The first pixel after this piece, where the next one starts, so that the pieces join
      // without a jump.
      const Vec2 to = InTexels(mapping.UvAt(PixelCentre(left + done + length, y)), texels);
      SampleLine(texels, wrap, from, (to - from) / static_cast<float>(length), &shaded[done], length);
    }
    return shaded.data();
  });
}

}  // namespace engine
