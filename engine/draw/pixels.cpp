#include "engine/draw/pixels.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

namespace engine {
namespace {

static_assert(std::endian::native == std::endian::little);

// Four pixels at a time, in the compiler's portable vectors: as pixels, or as two of their channels in 16 bits each.
using Four = std::uint32_t __attribute__((vector_size(16)));
using Channels = std::uint16_t __attribute__((vector_size(16)));
using Halves = std::uint64_t __attribute__((vector_size(16)));

constexpr Pixel kRedAndBlue = 0x00ff00ff;
constexpr Pixel kAlpha = 0xff000000;

Four Splat(Pixel pixel) { return Four{pixel, pixel, pixel, pixel}; }

Four Load(const Pixel* pixels) {
  Four four;
  std::memcpy(&four, pixels, sizeof four);
  return four;
}

void Store(Pixel* pixels, Four four) { std::memcpy(pixels, &four, sizeof four); }

bool AllZero(Four four) { return (Halves(four)[0] | Halves(four)[1]) == 0; }

// a * b / 255, rounded.
Channels Product(Four a, Four b) {
  const Channels product = Channels(a) * Channels(b) + 128;
  return (product + (product >> 8)) >> 8;
}

Four Multiply(Four pixels, Four redAndBlue, Four greenAndAlpha) {
  return Four(Product(pixels & kRedAndBlue, redAndBlue) | Product((pixels >> 8) & kRedAndBlue, greenAndAlpha) << 8);
}

Four Tint(Four pixels, Four tint) { return Multiply(pixels, tint & kRedAndBlue, (tint >> 8) & kRedAndBlue); }

Four Over(Four source, Four target) {
  const Four clear = ~source >> 24;
  const Four share = clear | clear << 16;
  return source + Multiply(target, share, share);
}

// One pixel's channels, 16 bits apart, so that one multiplication weighs all four.
constexpr std::uint64_t kSpreadChannels = 0x00ff00ff00ff00ff;
std::uint64_t Spread(Pixel pixel) { return (pixel | std::uint64_t{pixel} << 24) & kSpreadChannels; }
Pixel Gather(std::uint64_t spread) { return static_cast<Pixel>(spread | spread >> 24); }

std::uint64_t Mix(std::uint64_t a, std::uint64_t b, unsigned weight) {
  return (a * (256 - weight) + b * weight + 0x0080008000800080) >> 8 & kSpreadChannels;
}

[[gnu::always_inline]] inline Pixel Bilinear(const Pixel* lower, const Pixel* upper, Tap column, unsigned rowWeight) {
  const Pixel a = lower[column.first];
  const Pixel b = lower[column.second];
  const Pixel c = upper[column.first];
  const Pixel d = upper[column.second];
  // Most of a picture made of flat shapes is one colour all around.
  if (((a ^ b) | (a ^ c) | (a ^ d)) == 0) return a;
  return Gather(Mix(Mix(Spread(a), Spread(b), column.weight), Mix(Spread(c), Spread(d), column.weight), rowWeight));
}

// Places along a line are counted in 65536ths of a texel.
using Fixed = std::int64_t;
Fixed ToFixed(float texels) { return std::llrint(std::fmin(std::fmax(texels, -1e9F), 1e9F) * 65536); }

Tap ClampedTap(Fixed place, int size) {
  const Fixed inside = std::clamp<Fixed>(place, 0, Fixed{size - 1} << 16);
  const int first = static_cast<int>(inside >> 16);
  return {first, std::min(first + 1, size - 1), static_cast<unsigned>(inside >> 8 & 255)};
}

// Walks along one axis of a picture that repeats.
class RepeatingAxis {
 public:
  RepeatingAxis(Fixed start, Fixed stride, int size) : size(size), place(Wrapped(start)), step(Wrapped(stride)) {}

  Tap Next() {
    const int first = static_cast<int>(place >> 16);
    const Tap tap{first, first + 1 == size ? 0 : first + 1, static_cast<unsigned>(place >> 8 & 255)};
    place += step;
    if (place >= Period()) place -= Period();
    return tap;
  }

 private:
  Fixed Period() const { return Fixed{size} << 16; }
  Fixed Wrapped(Fixed value) const { return (value % Period() + Period()) % Period(); }

  int size;
  Fixed place;
  Fixed step;
};

// Anything that isn't a number counts as 0.
float Unit(float value) { return value > 0 ? std::min(value, 1.0F) : 0; }

}  // namespace

Pixel ToPixel(Color color) {
  const float alpha = Unit(color.a) * 255;
  const auto channel = [alpha](float value) { return static_cast<Pixel>(std::lrint(Unit(value) * alpha)); };
  return channel(color.r) | channel(color.g) << 8 | channel(color.b) << 16 | channel(1) << 24;
}

Color ToColor(Pixel pixel) {
  const auto channel = [pixel](int shift) { return static_cast<float>(pixel >> shift & 255); };
  const float alpha = channel(24);
  if (alpha == 0) return {0, 0, 0, 0};
  return {channel(0) / alpha, channel(8) / alpha, channel(16) / alpha, alpha / 255};
}

Tap Tap::At(float place, int size) { return ClampedTap(ToFixed(place - 0.5F), size); }

Pixel Faded(Pixel pixel, float share) {
  return Gather(Mix(0, Spread(pixel), static_cast<unsigned>(Unit(share) * 256)));
}

Pixel Tinted(Pixel pixel, Pixel tint) { return Tint(Splat(pixel), Splat(tint))[0]; }

Pixel Premultiplied(Pixel straight) { return Tinted(straight | kAlpha, (straight >> 24) * 0x01010101); }

Pixel Sample(const Texels& texels, Tap column, Tap row) {
  return Bilinear(texels.Row(row.first), texels.Row(row.second), column, row.weight);
}

void SampleLine(const Texels& texels, Wrap wrap, Vec2 start, Vec2 step, Pixel* out, int count) {
  const Texels source = texels;  // A copy that the writes can't touch stays in registers.
  Fixed x = ToFixed(start.x - 0.5F);
  Fixed y = ToFixed(start.y - 0.5F);
  const Fixed stepX = ToFixed(step.x);
  const Fixed stepY = ToFixed(step.y);
  if (wrap == Wrap::Clamp) {
    for (int i = 0; i < count; ++i, x += stepX, y += stepY) {
      const Tap row = ClampedTap(y, source.height);
      out[i] = Bilinear(source.Row(row.first), source.Row(row.second), ClampedTap(x, source.width), row.weight);
    }
    return;
  }
  RepeatingAxis columns(x, stepX, source.width);
  RepeatingAxis rows(y, stepY, source.height);
  for (int i = 0; i < count; ++i) {
    const Tap row = rows.Next();
    out[i] = Bilinear(source.Row(row.first), source.Row(row.second), columns.Next(), row.weight);
  }
}

void SampleRow(const Texels& texels, const Tap* columns, Tap row, Pixel* out, int count) {
  const Pixel* lower = texels.Row(row.first);
  const Pixel* upper = texels.Row(row.second);
  for (int i = 0; i < count; ++i) out[i] = Bilinear(lower, upper, columns[i], row.weight);
}

void BlendRow(Pixel* target, const Pixel* source, int count, Pixel tint) {
  const Four tints = Splat(tint);
  int i = 0;
  for (; i + 4 <= count; i += 4) {
    Four pixels = Load(source + i);
    if (AllZero(pixels)) continue;
    if (tint != kWhitePixel) pixels = Tint(pixels, tints);
    Store(target + i, AllZero(~pixels & kAlpha) ? pixels : Over(pixels, Load(target + i)));
  }
  for (; i < count; ++i) target[i] = Over(Tint(Splat(source[i]), tints), Splat(target[i]))[0];
}

void FillRow(Pixel* target, Pixel color, int count) {
  const Four colors = Splat(color);
  const bool opaque = color >= kAlpha;
  int i = 0;
  for (; i + 4 <= count; i += 4) Store(target + i, opaque ? colors : Over(colors, Load(target + i)));
  for (; i < count; ++i) target[i] = Over(colors, Splat(target[i]))[0];
}

}  // namespace engine
