/*
 * Samples, blends and fills rows of 32-bit pixels, four at a time where it can. Pixels hold red in
 * the lowest byte and alpha in the highest, with colours already multiplied by alpha, and the
 * blending counts on this. To sample along a line, places turn into fixed-point numbers, an axis
 * walker turns those into pairs of neighbours with a weight, and Bilinear mixes the texels they
 * point to. RowReader works in two stages instead, mixing two rows first and then the columns set
 * by Begin, which must come before Read.
 */
#include "engine/draw/pixels.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <utility>

namespace engine {
namespace {

static_assert(std::endian::native == std::endian::little);

// Four pixels at a time, in the compiler's portable vectors: as pixels, or as two of their channels in 16 bits each.
using Four = std::uint32_t __attribute__((vector_size(16)));
using Channels = std::uint16_t __attribute__((vector_size(16)));
using Halves = std::uint64_t __attribute__((vector_size(16)));

// Taking every other channel leaves eight free bits above each, room for a product of two bytes.
constexpr Pixel kRedAndBlue = 0x00ff00ff;
constexpr Pixel kAlpha = 0xff000000;
// A line that climbs by fewer texels than this is read as a row.
constexpr float kLevelDrift = 0.02F;

Four Splat(Pixel pixel) { return Four{pixel, pixel, pixel, pixel}; }

Four Load(const Pixel* pixels) {
  Four four;
  std::memcpy(&four, pixels, sizeof four);
  return four;
}

// Two neighbours from each of two places.
Four LoadPairs(const Pixel* first, const Pixel* second) {
  std::uint64_t pairs[2];
  std::memcpy(&pairs[0], first, sizeof pairs[0]);
  std::memcpy(&pairs[1], second, sizeof pairs[1]);
  return Four(Halves{pairs[0], pairs[1]});
}

void Store(Pixel* pixels, Four four) { std::memcpy(pixels, &four, sizeof four); }

bool AllZero(Four four) { return (Halves(four)[0] | Halves(four)[1]) == 0; }

Four InBothHalves(Four values) { return values | values << 16; }

// a * b / 255, rounded.
Channels Product(Four a, Four b) {
  // The largest case, 255 * 255 + 128 = 65153, still fits in 16 bits. Adding its own high byte
  // turns the division by 256 into one by 255, so the result is 255.
  const Channels product = Channels(a) * Channels(b) + 128;
  return (product + (product >> 8)) >> 8;
}

Four Multiply(Four pixels, Four redAndBlue, Four greenAndAlpha) {
  return Four(Product(pixels & kRedAndBlue, redAndBlue) | Product((pixels >> 8) & kRedAndBlue, greenAndAlpha) << 8);
}

Four Tint(Four pixels, Four tint) { return Multiply(pixels, tint & kRedAndBlue, (tint >> 8) & kRedAndBlue); }

Four Over(Four source, Four target) {
  // The share is 255 less the source's alpha. No channel of a premultiplied source exceeds its
  // alpha, so the sum stays within 255; otherwise it would carry into the next channel.
  const Four share = InBothHalves(~source >> 24);
  return source + Multiply(target, share, share);
}

// From a to b by so many 256ths, in both halves of each weight.
Four Mix(Four a, Four b, Four weights) {
  const auto mix = [weights](Four from, Four to) {
    // The difference may be negative and wrap, but the sum is back in range modulo 65536: from 200
    // to 100 by 64 gives 51200 - 6400 + 128 = 44928, whose high byte is 175.
    return Four((Channels(from) << 8) + (Channels(to) - Channels(from)) * Channels(weights) + 128);
  };
  // Results sit in the high byte of each half. Red and blue must move down from there, while green
  // and alpha are already in place.
  return (mix(a & kRedAndBlue, b & kRedAndBlue) >> 8 & kRedAndBlue) |
         (mix(a >> 8 & kRedAndBlue, b >> 8 & kRedAndBlue) & ~kRedAndBlue);
}

// The texels around one place.
struct Cell {
  const Pixel* lower;
  const Pixel* upper;
  Tap column;
  unsigned rowWeight;
};

Four Bilinear(const Cell& p, const Cell& q, const Cell& r, const Cell& s) {
  const auto corner = [&](const Pixel* Cell::* row, int Tap::* x) {
    return Four{(p.*row)[p.column.*x], (q.*row)[q.column.*x], (r.*row)[r.column.*x], (s.*row)[s.column.*x]};
  };
  const Four a = corner(&Cell::lower, &Tap::first);
  const Four b = corner(&Cell::lower, &Tap::second);
  const Four c = corner(&Cell::upper, &Tap::first);
  const Four d = corner(&Cell::upper, &Tap::second);
  // Most of a picture made of flat shapes is one colour all around.
  if (AllZero((a ^ b) | (a ^ c) | (a ^ d))) return a;
  const Four across = InBothHalves(Four{p.column.weight, q.column.weight, r.column.weight, s.column.weight});
  const Four up = InBothHalves(Four{p.rowWeight, q.rowWeight, r.rowWeight, s.rowWeight});
  return Mix(Mix(a, b, across), Mix(c, d, across), up);
}

// Calls next once for each pixel, in order, since the walkers move on with every call. The last
// one to three pixels are made singly so that nothing is written past count.
template <class NextCell>
[[gnu::flatten]] void SampleCells(Pixel* out, int count, NextCell next) {
  int i = 0;
  for (; i + 4 <= count; i += 4) {
    const Cell p = next();
    const Cell q = next();
    const Cell r = next();
    const Cell s = next();
    Store(out + i, Bilinear(p, q, r, s));
  }
  for (; i < count; ++i) {
    const Cell cell = next();
    out[i] = Bilinear(cell, cell, cell, cell)[0];
  }
}

// Places along a line are counted in 65536ths of a texel.
using Fixed = std::int64_t;
// The limits keep the product near 6.6e13, well inside 64 bits, so the cast can't overflow.
Fixed ToFixed(float texels) { return static_cast<Fixed>(Min(Max(texels, -1e9F), 1e9F) * 65536); }

Tap ClampedTap(Fixed place, int size) {
  // Past the last texel both neighbours are that texel and the weight is 0: with size 4, 3.7
  // becomes 3.0 and gives {3, 3, 0}.
  const Fixed inside = std::clamp<Fixed>(place, 0, Fixed{size - 1} << 16);
  const int first = static_cast<int>(inside >> 16);
  return {first, std::min(first + 1, size - 1), static_cast<unsigned>(inside >> 8 & 255)};
}

// These two walk along one axis of a picture.
class ClampedAxis {
 public:
  ClampedAxis(Fixed start, Fixed stride, int size) : size(size), place(start), step(stride) {}

  Tap Next() { return ClampedTap(std::exchange(place, place + step), size); }

 private:
  int size;
  Fixed place;
  Fixed step;
};

class RepeatingAxis {
 public:
  // A stride wrapped into one period reaches the same texels: -1 over 7 texels becomes 6. With
  // place and step both below the period, one subtraction in Next is enough.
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

Cell CellAt(const Texels& texels, Tap column, Tap row) {
  return {texels.Row(row.first), texels.Row(row.second), column, row.weight};
}

template <class Axis>
void SampleAlong(Texels texels, Vec2 start, Vec2 step, Pixel* out, int count) {
  // Texel centres lie at halves, so a place of 0.5 is exactly texel 0 with weight 0.
  Axis columns(ToFixed(start.x - 0.5F), ToFixed(step.x), texels.width);
  Axis rows(ToFixed(start.y - 0.5F), ToFixed(step.y), texels.height);
  if (std::abs(step.y) * static_cast<float>(count) > kLevelDrift) {
    return SampleCells(out, count, [=]() mutable { return CellAt(texels, columns.Next(), rows.Next()); });
  }
  const Cell first = CellAt(texels, {}, rows.Next());
  SampleCells(out, count, [=]() mutable { return Cell{first.lower, first.upper, columns.Next(), first.rowWeight}; });
}

// Anything that isn't a number counts as 0.
float Unit(float value) { return value > 0 ? std::min(value, 1.0F) : 0; }

}  // namespace

Pixel ToPixel(Color color) {
  const float alpha = Unit(color.a) * 255;
  // Alpha goes through the same rounding as a full channel, so no channel comes out larger than
  // it.
  const auto channel = [alpha](float value) { return static_cast<Pixel>(std::lrint(Unit(value) * alpha)); };
  return channel(color.r) | channel(color.g) << 8 | channel(color.b) << 16 | channel(1) << 24;
}

Color ToColor(Pixel pixel) {
  const auto channel = [pixel](int shift) { return static_cast<float>(pixel >> shift & 255); };
  const float alpha = channel(24);
  if (alpha == 0) return {0, 0, 0, 0};
  return {channel(0) / alpha, channel(8) / alpha, channel(16) / alpha, alpha / 255};
}

Tap Tap::At(float place, int size, Wrap wrap) {
  const Fixed fixed = ToFixed(place - 0.5F);
  // With size 4, a place of 0.25 lies at -0.25: clamped, that is texel 0 alone; repeated, it is
  // 3.75, texel 3 mixed with texel 0 at weight 192.
  return wrap == Wrap::Clamp ? ClampedTap(fixed, size) : RepeatingAxis(fixed, 0, size).Next();
}

Pixel Faded(Pixel pixel, float share) {
  return Tinted(pixel, static_cast<Pixel>(Unit(share) * 255 + 0.5F) * 0x01010101);
}

Pixel Tinted(Pixel pixel, Pixel tint) { return Tint(Splat(pixel), Splat(tint))[0]; }

Pixel Premultiplied(Pixel straight) {
  if (straight >= kAlpha || straight == 0) return straight;
  // Alpha is raised to 255 first so that multiplying by the old alpha restores it exactly:
  // 0x800000ff becomes 0x80000080.
  return Tinted(straight | kAlpha, (straight >> 24) * 0x01010101);
}

Pixel Sample(const Texels& texels, Tap column, Tap row) {
  const Cell cell = CellAt(texels, column, row);
  return Bilinear(cell, cell, cell, cell)[0];
}

void SampleLine(const Texels& texels, Wrap wrap, Vec2 start, Vec2 step, Pixel* out, int count) {
  if (wrap == Wrap::Clamp) return SampleAlong<ClampedAxis>(texels, start, step, out, count);
  SampleAlong<RepeatingAxis>(texels, start, step, out, count);
}

void RowReader::Begin(const Texels& picture, std::span<const Tap> columns) {
  texels = picture;
  low = texels.width;
  high = 0;
  // Rounded up to whole groups of four for Read. The extra entries point at column 0 and their
  // pixels mean nothing.
  const std::size_t count = (columns.size() + 3) / 4 * 4;
  firsts.assign(count, 0);
  weights.resize(count);
  pixels.resize(count);
  for (std::size_t i = 0; i < columns.size(); ++i) {
    const Tap& column = columns[i];
    firsts[i] = column.first;
    weights[i] = column.weight * 0x00010001;
    low = std::min({low, column.first, column.second});
    high = std::max({high, column.first + 1, column.second + 1});
  }
  if (std::ssize(mixed) <= texels.width) mixed.resize(texels.width + 1);
  hasRead = false;
}

// The result lives in the reader's own buffer and lasts until the next Read or Begin.
[[gnu::flatten]] const Pixel* RowReader::Read(Tap row) {
  // The middle of a panel is the same row over and over.
  if (!MixRows(row) && hasRead) return pixels.data();
  hasRead = true;
  const Pixel* source = mixed.data();
  const int* first = firsts.data();
  const std::uint32_t* weight = weights.data();
  Pixel* out = pixels.data();
  for (std::size_t i = 0, count = pixels.size(); i < count; i += 4) {
    // Takes first + 1 as the second neighbour without looking at the tap. This holds at the edges
    // too: a repeating tap finds the copy of column 0 that MixRows puts after the last, and a
    // clamped one has weight 0.
    const Four p = LoadPairs(source + first[i], source + first[i + 1]);
    const Four q = LoadPairs(source + first[i + 2], source + first[i + 3]);
    Store(out + i, Mix(Four{p[0], p[2], q[0], q[2]}, Four{p[1], p[3], q[1], q[3]}, Load(weight + i)));
  }
  return out;
}

// Tells whether that changed anything.
bool RowReader::MixRows(Tap row) {
  const Pixel* lower = texels.Row(row.first);
  const Pixel* upper = texels.Row(row.second);
  const Four up = InBothHalves(Splat(row.weight));
  const int end = high;
  Pixel* out = mixed.data();
  Four changes{};
  int x = low;
  for (; x + 4 <= end; x += 4) {
    const Four four = Mix(Load(lower + x), Load(upper + x), up);
    // Gathers the bits that differ from the row mixed before, so that Read can skip an unchanged
    // one.
    changes |= four ^ Load(out + x);
    Store(out + x, four);
  }
  for (; x < end; ++x) {
    const Four one = Mix(Splat(lower[x]), Splat(upper[x]), up);
    changes |= one ^ std::exchange(out[x], one[0]);
  }
  out[texels.width] = out[0];
  return !AllZero(changes);
}

[[gnu::flatten]] void ReadAlpha(const Pixel* source, std::uint8_t* alpha, int count) {
  for (int i = 0; i < count; ++i) alpha[i] = static_cast<std::uint8_t>(source[i] >> 24);
}

void KeepLarger(std::uint8_t* alpha, const std::uint8_t* other, int count) {
  for (int i = 0; i < count; ++i) alpha[i] = std::max(alpha[i], other[i]);
}

void BlendRow(Pixel* target, const Pixel* source, int count, Pixel tint) {
  const Four tints = Splat(tint);
  int i = 0;
  for (; i + 4 <= count; i += 4) {
    Four pixels = Load(source + i);
    if (AllZero(pixels)) continue;
    if (tint != kWhitePixel) pixels = Tint(pixels, tints);
    // Tested after the tint, which may make solid pixels see-through. A group that is solid
    // throughout replaces the target without reading it.
    Store(target + i, AllZero(~pixels & kAlpha) ? pixels : Over(pixels, Load(target + i)));
  }
  for (; i < count; ++i) {
    if (source[i] != 0) target[i] = Over(Tint(Splat(source[i]), tints), Splat(target[i]))[0];
  }
}

[[gnu::flatten]] void FillRow(Pixel* target, Pixel color, int count) {
  const Four colors = Splat(color);
  const bool opaque = color >= kAlpha;
  int i = 0;
  for (; i + 4 <= count; i += 4) Store(target + i, opaque ? colors : Over(colors, Load(target + i)));
  // With an opaque colour the target's share is 0, so this replaces it too.
  for (; i < count; ++i) target[i] = Over(colors, Splat(target[i]))[0];
}

}  // namespace engine
