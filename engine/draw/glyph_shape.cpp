#include "engine/draw/glyph_shape.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// A cell holds the distance outside the letter in eighths, from kDepth inside it on.
constexpr float kDepth = 8;
constexpr float kSteps = 8;
constexpr float kFar = 1e6F;

// Turns squared distances along one line into the least that any cell of the line offers: the lower envelope of
// their parabolas (Felzenszwalb and Huttenlocher).
class Envelope {
 public:
  void Spread(float* line, std::ptrdiff_t stride, int count) {
    parabolas.clear();
    for (int i = 0; i < count; ++i) {
      if (line[i * stride] < kFar) Add(static_cast<float>(i), line[i * stride]);
    }
    if (parabolas.empty()) return;
    std::size_t lowest = 0;
    for (int i = 0; i < count; ++i) {
      const auto place = static_cast<float>(i);
      while (lowest + 1 < parabolas.size() && parabolas[lowest + 1].from < place) ++lowest;
      const float offset = place - parabolas[lowest].centre;
      line[i * stride] = parabolas[lowest].height + offset * offset;
    }
  }

 private:
  struct Parabola {
    float centre;
    float height;
    float from;  // Where it becomes the lowest.
  };

  void Add(float centre, float height) {
    float from = -kFar;
    for (; !parabolas.empty(); parabolas.pop_back()) {
      const Parabola& last = parabolas.back();
      from = ((height - last.height) / (centre - last.centre) + centre + last.centre) / 2;
      if (from > last.from) break;
    }
    parabolas.push_back({centre, height, from});
  }

  std::vector<Parabola> parabolas;
};

void SpreadDistances(std::vector<float>& squares, int width, int height) {
  Envelope envelope;
  for (int x = 0; x < width; ++x) envelope.Spread(&squares[x], width, height);
  for (int y = 0; y < height; ++y) envelope.Spread(&squares[static_cast<std::size_t>(y) * width], 1, width);
}

}  // namespace

GlyphShape::GlyphShape(const std::vector<std::uint8_t>& coverage, int coverageWidth, Vec2 pen) {
  int left = coverageWidth;
  int right = -1;
  int bottom = -1;
  int top = -1;
  for (int i = 0; i < std::ssize(coverage); ++i) {
    if (coverage[i] == 0) continue;
    left = std::min(left, i % coverageWidth);
    right = std::max(right, i % coverageWidth);
    top = i / coverageWidth;
    if (bottom < 0) bottom = top;
  }
  if (right < 0) return;
  ink = {static_cast<float>(left) - pen.x, static_cast<float>(bottom) - pen.y, static_cast<float>(right - left + 1),
         static_cast<float>(top - bottom + 1)};
  width = right - left + 1 + 2 * kReach;
  height = top - bottom + 1 + 2 * kReach;

  // A cell that is partly covered says how far from its middle the edge runs.
  cells.resize(static_cast<std::size_t>(width) * height);
  std::vector<float> toInk(cells.size(), kFar);
  std::vector<float> toPaper(cells.size(), 0);
  for (int y = bottom; y <= top; ++y) {
    for (int x = left; x <= right; ++x) {
      const int covered = coverage[y * coverageWidth + x];
      if (covered == 0) continue;
      const int cell = (y - bottom + kReach) * width + x - left + kReach;
      const float outside = 0.5F - static_cast<float>(covered) / 255;
      toInk[cell] = outside > 0 ? outside * outside : 0;
      toPaper[cell] = covered == 255 ? kFar : outside < 0 ? outside * outside : 0;
    }
  }
  SpreadDistances(toInk, width, height);
  SpreadDistances(toPaper, width, height);
  for (std::size_t i = 0; i < cells.size(); ++i) {
    const float distance = std::sqrt(toInk[i]) - std::sqrt(toPaper[i]);
    cells[i] = static_cast<std::uint8_t>(std::clamp((distance + kDepth) * kSteps + 0.5F, 0.0F, 255.0F));
  }
}

void GlyphShape::Cover(Vec2 start, Vec2 step, float grown, float pixelsPerCell, float* out, int count) const {
  const float lastX = static_cast<float>(width - 1);
  const float lastY = static_cast<float>(height - 1);
  const float slope = pixelsPerCell / kSteps;
  const float atZero = 0.5F + (kDepth + grown) * pixelsPerCell;
  float x = start.x - ink.x + kReach - 0.5F;
  float y = start.y - ink.y + kReach - 0.5F;
  for (int i = 0; i < count; ++i, x += step.x, y += step.y) {
    if (!(x >= 0 && y >= 0 && x < lastX && y < lastY)) {
      out[i] = 0;
      continue;
    }
    const int column = static_cast<int>(x);
    const int row = static_cast<int>(y);
    const float across = x - static_cast<float>(column);
    const auto between = [across](const std::uint8_t* pair) {
      return static_cast<float>(pair[0]) + static_cast<float>(pair[1] - pair[0]) * across;
    };
    const std::uint8_t* cell = &cells[row * width + column];
    const float lower = between(cell);
    const float steps = lower + (between(cell + width) - lower) * (y - static_cast<float>(row));
    out[i] = std::clamp(atZero - steps * slope, 0.0F, 1.0F);
  }
}

}  // namespace engine
