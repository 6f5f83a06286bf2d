// Pixels as they lie in memory, and the loops over rows of them in which drawing spends its time.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace engine {

// Red, green, blue and alpha, from the lowest byte up. The colours are already multiplied by alpha.
using Pixel = std::uint32_t;

constexpr Pixel kWhitePixel = 0xffffffff;

Pixel ToPixel(Color color);
Color ToColor(Pixel pixel);

// A view of a rectangle of pixels. Row 0 is the bottom one.
struct Texels {
  const Pixel* bottomRow = nullptr;
  std::ptrdiff_t stride = 0;
  int width = 0;
  int height = 0;

  const Pixel* Row(int y) const { return bottomRow + y * stride; }
};

// What lies beyond the rim of a picture.
enum class Wrap { Clamp, Repeat };

// The two neighbouring texels of one axis that a place lies between, and the share of the second in 256ths.
struct Tap {
  int first = 0;
  int second = 0;
  unsigned weight = 0;

  static Tap At(float place, int size, Wrap wrap = Wrap::Clamp);
};

// A share of a pixel, from 0 to 1.
Pixel Faded(Pixel pixel, float share);
Pixel Tinted(Pixel pixel, Pixel tint);
Pixel Premultiplied(Pixel straight);
Pixel Sample(const Texels& texels, Tap column, Tap row);

// Reads smoothly along a line; places are in texels.
void SampleLine(const Texels& texels, Wrap wrap, Vec2 start, Vec2 step, Pixel* out, int count);

// The quick way to read a picture that isn't turned, where every row of pixels crosses the same columns of texels.
class RowReader {
 public:
  void Begin(const Texels& picture, std::span<const Tap> columns);
  // A pixel for each column, good until the next call.
  const Pixel* Read(Tap row);

 private:
  bool MixRows(Tap row);

  Texels texels;
  int low = 0;  // The texels from `low` up to `high` are all that the columns touch.
  int high = 0;
  // For each column, and a few more to make whole fours.
  std::vector<int> firsts;
  std::vector<std::uint32_t> weights;
  std::vector<Pixel> pixels;
  // The two rows of texels last read, as one; its first texel follows its last again.
  std::vector<Pixel> mixed;
  bool hasRead = false;
};

// The alpha of pixels, and the larger of two at each place.
void ReadAlpha(const Pixel* source, std::uint8_t* alpha, int count);
void KeepLarger(std::uint8_t* alpha, const std::uint8_t* other, int count);

// Lay pixels, or one colour, over what is there.
void BlendRow(Pixel* target, const Pixel* source, int count, Pixel tint = kWhitePixel);
void FillRow(Pixel* target, Pixel color, int count);

}  // namespace engine
