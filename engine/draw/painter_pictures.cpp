// The painter's sprites, textures and fills.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/draw/painter.h"
#include "engine/draw/round_corners.h"

namespace engine {
namespace {

// Which texel belongs to a place along one axis of a rectangle: the two rims keep their size, the middle stretches.
class Slices {
 public:
  // Low is the left or bottom rim, high the right or top one.
  struct Rims {
    float low = 0;
    float high = 0;
  };

  // `rims` are in the rectangle's units, `shares` the same rims as shares of the picture.
  Slices(float start, float length, Rims rims, Rims shares, int texelCount)
      : count(texelCount), middleStart(start + rims.low), middleEnd(start + length - rims.high) {
    const auto size = static_cast<float>(texelCount);
    // The middle's ends in texels: with 64 texels and rims of a quarter each, 16 and 48.
    texelStart = shares.low * size;
    texelEnd = (1 - shares.high) * size;
    // Without rims the slope and the inset stay 0, and the whole picture stretches evenly. It also
    // keeps the next line from dividing by 0.
    if (rims.low + rims.high <= 0) return;
    // One slope does for both rims, as DrawSprite scales them alike. Rims of 8 units each that
    // show 16 texels each give 2 texels a unit.
    rimSlope = (shares.low + shares.high) * size / (rims.low + rims.high);
    // Half the middle at most, or its two ends would change places when it is narrower than two
    // texels.
    inset = std::min(1.0F, (texelEnd - texelStart) / 2);
  }

  // Rims are measured outwards from the middle's ends. On a rectangle from 0 to 100 with the rims
  // above, place 4 gives texel 16 - 4 * 2 = 8, and place 50 gives 16 + 1 + 0.5 * 30 = 32.
  Tap At(float place) const {
    if (place <= middleStart) return Tap::At(texelStart + (place - middleStart) * rimSlope, count);
    if (place >= middleEnd) return Tap::At(texelEnd + (place - middleEnd) * rimSlope, count);
    // Not reached when the rims meet, as one of the two cases above then takes every place, so the
    // length here is never 0.
    const float share = (place - middleStart) / (middleEnd - middleStart);
    return Tap::At(texelStart + inset + share * (texelEnd - texelStart - 2 * inset), count);
  }

 private:
  int count;
  float middleStart;
  float middleEnd;
  float texelStart = 0;
  float texelEnd = 0;
  float rimSlope = 0;
  float inset = 0;  // Keeps the rims' last texels from being smeared over the middle.
};

// The part of a turn around a rectangle's centre that a radial fill shows.
class Sweep {
 public:
  // Keeps two half planes whose edges run through the centre: one lies past the hand that points
  // up the rectangle, where the fill starts, the other short of the hand where it ends. A quarter
  // clockwise ends with the hand pointing right.
  Sweep(Rect rect, const Affine& toPixels, bool clockwise, float amount)
      : centre(toPixels.Point({rect.x + rect.width / 2, rect.y + rect.height / 2})), wide(amount > 0.5F) {
    const float side = clockwise ? 1 : -1;
    const float angle = amount * 2 * std::numbers::pi_v<float>;
    // A mapping that mirrors the rectangle also reverses the turn, so the normals have to change
    // sides.
    const float turn = toPixels.Determinant() > 0 ? side : -side;
    const auto normal = [&](Vec2 hand) {
      // The hand is stretched with the rectangle, so an eighth of a turn points at the corner even
      // when the rectangle isn't square. The normal is brought to length 1, which lets Mask
      // measure in pixels.
      const Vec2 direction = toPixels.Direction({hand.x * rect.width, hand.y * rect.height});
      return Vec2{direction.y, -direction.x} * (turn / std::hypot(direction.x, direction.y));
    };
    afterStart = normal({0, 1});
    beforeEnd = normal({side * std::sin(angle), std::cos(angle)}) * -1.0F;
  }

  void Mask(Pixel* pixels, int y, int left, int count) const {
    for (int i = 0; i < count; ++i) {
      const Vec2 place = PixelCentre(left + i, y) - centre;
      // A pixel whose middle lies right on the hand counts as half inside, which smooths the edge
      // over one pixel.
      const auto inside = [place](Vec2 n) { return std::clamp(place.x * n.x + place.y * n.y + 0.5F, 0.0F, 1.0F); };
      // Up to half a turn a pixel must lie in both half planes: in one alone it gets 1 + 0 - 1 =
      // 0. Beyond half a turn one is enough, and the same pixel gets 1.
      pixels[i] = Faded(pixels[i], inside(afterStart) + inside(beforeEnd) - (wide ? 0.0F : 1.0F));
    }
  }

 private:
  Vec2 centre;
  Vec2 afterStart;
  Vec2 beforeEnd;
  bool wide;
};

// Where the rims don't fit, all shrink alike, which keeps round corners round.
float FittingScale(const Border& border, Rect rect, float scale) {
  // Rims of 10 and 10 at scale 2 need 40 units; in a width of 30 the scale drops to 1.5. An axis
  // without rims is passed over, as it would divide by 0.
  if (border.left + border.right > 0) scale = std::min(scale, rect.width / (border.left + border.right));
  if (border.bottom + border.top > 0) scale = std::min(scale, rect.height / (border.bottom + border.top));
  return scale;
}

Vec2 SizeOfOneRepeat(Rect rect, const Affine& toPixels, Rect uv) {
  const Vec2 scale = toPixels.Scale();
  // A width of 200 pixels that shows 4 repeats gives 50 for each. The size stays positive when
  // `uv` runs backwards.
  return {std::abs(rect.width * scale.x / uv.width), std::abs(rect.height * scale.y / uv.height)};
}

// A view of `room`, which it fills.
Texels InGrey(const Texels& texels, std::vector<Pixel>& room) {
  for (int y = 0; y < texels.height; ++y) {
    for (const Pixel pixel : std::span(texels.Row(y), texels.width)) {
      // The weights add up to 256, so after the shift white is still 255 and the result fits in a
      // byte.
      const Pixel light = (77 * (pixel & 0xff) + 150 * (pixel >> 8 & 0xff) + 29 * (pixel >> 16 & 0xff)) >> 8;
      room.push_back((pixel & 0xff000000) | light * 0x010101);
    }
  }
  // Taken after the last push_back, since growing the vector moves its pixels. `room` must come in
  // empty and outlive the view.
  return {room.data(), texels.width, texels.width, texels.height};
}

}  // namespace

void Painter::FillShare(Rect rect, const Affine& toPixels, Color color, float cornerRadius, FillFrom from,
                        float amount) {
  // Written this way round so that an amount which is not a number is turned away too.
  if (!(amount > 0) || rect.IsEmpty()) return;
  if (amount >= 1) return FillRect(rect, toPixels, color, cornerRadius);
  if (!IsRadial(from)) return FillRect(FilledPart(rect, from, amount), toPixels, color, cornerRadius);

  const RoundCorners corners(rect, toPixels, cornerRadius);
  const Sweep sweep(rect, toPixels, from == FillFrom::Clockwise, amount);
  // The row handed to Paint is a white mask, faded first by the round corners and then by the
  // sweep; Paint gives it the colour.
  Paint(ConvexShape(Corners(rect, toPixels), clip), ToPixel(color), [&](int y, int left, int count) {
    for (int i = 0; i < count; ++i) shaded[i] = Faded(kWhitePixel, corners.Coverage(PixelCentre(left + i, y)));
    sweep.Mask(shaded.data(), y, left, count);
    return shaded.data();
  });
}

void Painter::DrawSprite(const Sprite& sprite, Rect rect, const Affine& toPixels, const SpriteStyle& style) {
  const Pixel tint = ToPixel(style.tint);
  const float amount = std::min(style.fillAmount, 1.0F);
  if (tint == 0 || !(amount > 0) || rect.width <= 0 || rect.height <= 0) return;
  // Only the shape is cut to the filled part. The slices below span the whole rectangle, so a
  // growing fill uncovers the picture instead of stretching it.
  const ConvexShape shape(Corners(FilledPart(rect, style.fillFrom, amount), toPixels), clip);
  const PixelBox& box = shape.Box();
  if (box.Empty()) return;

  const Border border = style.borderScale > 0 ? sprite.Border() : Border{};
  const float rim = FittingScale(border, rect, style.borderScale);
  const Vec2 size = sprite.Size();
  // With rims, the scale of the rims decides how large the picture appears, however far its middle
  // is stretched.
  const Vec2 shown = border.Any() ? size * rim : Vec2{rect.width, rect.height};
  const Vec2 scale = toPixels.Scale();
  Texels texels = sprite.TexelsFor({shown.x * scale.x, shown.y * scale.y});
  // Declared out here because `texels` points into it until the painting is done.
  std::vector<Pixel> grey;
  if (style.greyscale) texels = InGrey(texels, grey);
  const Slices across(rect.x, rect.width, {border.left * rim, border.right * rim},
                      {border.left / size.x, border.right / size.x}, texels.width);
  const Slices up(rect.y, rect.height, {border.bottom * rim, border.top * rim},
                  {border.bottom / size.y, border.top / size.y}, texels.height);
  const Affine fromPixels = toPixels.Inverse();

  const bool swept = amount < 1 && IsRadial(style.fillFrom);
  const bool upright = std::abs(toPixels.xAxis.y) < 1e-5F * scale.x && std::abs(toPixels.yAxis.x) < 1e-5F * scale.y;
  // PaintUpright finds columns and rows apart and has no step for a mask, so a swept sprite goes
  // the longer way even when it is upright.
  if (upright && !swept) {
    return PaintUpright(
        shape, texels, tint, [&](int x) { return across.At(fromPixels.Point(PixelCentre(x, box.bottom)).x); },
        [&](int y) { return up.At(fromPixels.Point(PixelCentre(box.left, y)).y); });
  }

  const Sweep sweep(rect, toPixels, style.fillFrom == FillFrom::Clockwise, amount);
  const Vec2 density{static_cast<float>(texels.width) / rect.width, static_cast<float>(texels.height) / rect.height};
  // From pixels back to the rectangle, then on to texels. For a rectangle at x = 10 that is 100
  // wide and shows 50 texels, the density is 0.5, and place 10 comes to 10 * 0.5 - 5 = 0.
  const Affine toTexels = Affine::At({-rect.x * density.x, -rect.y * density.y}, 0, density) * fromPixels;
  Paint(shape, tint, [&](int y, int left, int count) {
    // Rims bend the way from place to texel, so each pixel is looked up by itself. Without them a
    // row is one straight line through the picture.
    if (border.Any()) {
      for (int i = 0; i < count; ++i) {
        const Vec2 place = fromPixels.Point(PixelCentre(left + i, y));
        shaded[i] = Sample(texels, across.At(place.x), up.At(place.y));
      }
    } else {
      SampleLine(texels, Wrap::Clamp, toTexels.Point(PixelCentre(left, y)), toTexels.xAxis, shaded.data(), count);
    }
    if (swept) sweep.Mask(shaded.data(), y, left, count);
    return shaded.data();
  });
}

void Painter::DrawTexture(const Texture& texture, Rect rect, const Affine& toPixels, Rect uv, Color tint) {
  DrawTexels(texture.ReducedFor(SizeOfOneRepeat(rect, toPixels, uv)).View(), rect, toPixels, uv, tint);
}

void Painter::DrawTiled(const Sprite& sprite, Rect rect, const Affine& toPixels, Rect uv, Color tint) {
  DrawTexels(sprite.TexelsFor(SizeOfOneRepeat(rect, toPixels, uv)), rect, toPixels, uv, tint);
}

void Painter::DrawTexels(const Texels& texels, Rect rect, const Affine& toPixels, Rect uv, Color tint) {
  const ConvexShape shape(Corners(rect, toPixels), clip);
  // Has to come before the divisions by width and height.
  if (shape.Box().Empty() || rect.width <= 0 || rect.height <= 0) return;
  const Vec2 size{static_cast<float>(texels.width), static_cast<float>(texels.height)};
  const Vec2 density{size.x * uv.width / rect.width, size.y * uv.height / rect.height};
  // Puts the start of `uv` at the rectangle's corner. With 64 texels, a `uv` from 0.5 to 1 and a
  // rectangle 32 wide at x = 10, the density is 1 and the origin 32 - 10 = 22, so place 10 shows
  // texel 32.
  const Vec2 origin{uv.x * size.x - rect.x * density.x, uv.y * size.y - rect.y * density.y};
  const Affine toTexels = Affine::At(origin, 0, density) * toPixels.Inverse();
  const auto within = [](float start, float length) {
    // A negative length shows the picture mirrored, so either end may be the lower one.
    return std::min(start, start + length) >= 0 && std::max(start, start + length) <= 1;
  };
  const Wrap wrap = within(uv.x, uv.width) && within(uv.y, uv.height) ? Wrap::Clamp : Wrap::Repeat;
  Paint(shape, ToPixel(tint), [&](int y, int left, int count) {
    SampleLine(texels, wrap, toTexels.Point(PixelCentre(left, y)), toTexels.xAxis, shaded.data(), count);
    return shaded.data();
  });
}

}  // namespace engine
