// The painter's outlines.
#include <algorithm>
#include <cmath>

#include "engine/base/static.h"
#include "engine/draw/painter.h"

namespace engine {
namespace {

// White, by 1/255.
constexpr Pixel kOneOfEach = 0x01010101;

// Where what gets an outline is drawn first. It is kept, as it is as large as the screen.
constinit Static<std::optional<Texture>> sketch;

Texture& ClearSketch(int width, int height, const PixelBox& box) {
  if (!*sketch || (*sketch)->Width() != width || (*sketch)->Height() != height) sketch->emplace(width, height);
  for (int y = box.bottom; y < box.top; ++y) std::fill_n((*sketch)->EditRow(y) + box.left, box.right - box.left, 0);
  return **sketch;
}

// How much of each pixel a picture covers, with a margin of nothing on all sides.
class Silhouette {
 public:
  Silhouette(const Texture& picture, const PixelBox& box, int margin)
      : margin(margin), stride(box.right - box.left + 2 * margin), bottom(box.bottom - margin) {
    alpha.resize(static_cast<std::size_t>(stride) * (box.top - box.bottom + 2 * margin));
    for (int y = box.bottom; y < box.top; ++y) {
      ReadAlpha(picture.View().Row(y) + box.left, &alpha[IndexOf(y) + margin], box.right - box.left);
    }
  }

  const std::uint8_t* Row(int y) const { return &alpha[IndexOf(y) + margin]; }

  // The row as it is when a disc of that radius is moved over all that is covered.
  void GrownRow(int y, float radius, std::vector<std::uint8_t>& grown) const {
    std::ranges::fill(grown, 0);
    for (int up = -margin; up <= margin; ++up) {
      const float reach = (radius + 0.5F) * (radius + 0.5F) - static_cast<float>(up * up);
      if (reach < 0) continue;
      const int aside = static_cast<int>(std::sqrt(reach));
      for (int shift = -aside; shift <= aside; ++shift) {
        KeepLarger(grown.data(), Row(y + up) + shift, static_cast<int>(grown.size()));
      }
    }
  }

 private:
  std::size_t IndexOf(int y) const { return static_cast<std::size_t>(y - bottom) * stride; }

  int margin;
  int stride;
  int bottom;
  std::vector<std::uint8_t> alpha;
};

}  // namespace

void Painter::DrawOutline(Rect bounds, float width, Color color, const std::function<void(Painter&)>& paint) {
  const Pixel ink = ToPixel(color);
  const int reach = static_cast<int>(std::ceil(width));
  const PixelBox box = clip.Around(std::array{bounds.Min(), bounds.Max()}, static_cast<float>(reach + 1));
  if (ink == 0 || !(width > 0) || box.Empty()) return;

  Texture& picture = ClearSketch(Width(), Height(), box);
  Painter inner(picture);
  inner.clip = box;
  paint(inner);

  const Silhouette silhouette(picture, box, reach);
  std::vector<std::uint8_t> grown(box.right - box.left);
  for (int y = box.bottom; y < box.top; ++y) {
    silhouette.GrownRow(y, width, grown);
    const std::uint8_t* own = silhouette.Row(y);
    for (std::size_t x = 0; x < grown.size(); ++x) shaded[x] = static_cast<Pixel>(grown[x] - own[x]) * kOneOfEach;
    BlendRow(target.EditRow(y) + box.left, shaded.data(), static_cast<int>(grown.size()), ink);
  }
}

}  // namespace engine
