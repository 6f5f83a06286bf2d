// A picture in memory: read from a file's bytes, written by code, or painted on.
#pragma once

#include <array>
#include <filesystem>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/draw/pixels.h"

namespace engine {

// Pixels count from the bottom left; one outside the picture is an error.
class Texture : public Asset {
 public:
  static constexpr int kMaxSide = 16384;

  Texture(int width, int height, Color color = {0, 0, 0, 0});

  // From the bytes of a PNG or JPEG file. Anything else throws an Error that says what is wrong.
  static std::shared_ptr<Texture> Decode(std::string_view bytes);
  // Draws an SVG document at the size that it states.
  static std::shared_ptr<Texture> FromSvg(std::string_view document);

  int Width() const { return width; }
  int Height() const { return height; }

  Color GetPixel(int x, int y) const;
  void SetPixel(int x, int y, Color color);
  // Writes along a row, from (x, y) to the right.
  void SetPixels(int x, int y, std::span<const Color> colors);
  void Fill(Color color);

  // Throws an Error when the file can't be written.
  void SavePng(const std::filesystem::path& file) const;

  // All rows without gaps, the top one first, as a window wants them.
  std::span<const Pixel> Data() const { return pixels; }
  Texels View() const { return {&pixels[IndexOf(0, 0)], -width, width, height}; }
  // For painting; the row must exist.
  Pixel* EditRow(int y);

  // This picture, or a smaller copy that doesn't flicker when shown at that size.
  const Texture& ReducedFor(Vec2 shownSize) const;

 private:
  std::size_t IndexOf(int x, int y) const { return static_cast<std::size_t>(height - 1 - y) * width + x; }
  void CheckInside(int x, int y) const;
  std::unique_ptr<Texture> Halved(bool across, bool up) const;

  int width;
  int height;
  std::vector<Pixel> pixels;
  mutable std::array<std::unique_ptr<Texture>, 3> halves;  // Across, up, both: made when first needed.
};

}  // namespace engine
