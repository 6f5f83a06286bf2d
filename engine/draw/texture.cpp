/*
 * Keeps a picture as premultiplied pixels, the top row first in memory, while callers count rows
 * from the bottom. Decode reads the size from the header and checks it before Load lets SDL
 * decode, convert, flip and premultiply the picture. Later writes go through EditRow, which throws
 * away the reduced copies that ReducedFor makes on demand and keeps.
 */
#include "engine/draw/texture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/draw/surface.h"

namespace engine {
namespace {

// A decoder takes the memory for whatever size a picture claims, and a few kilobytes can claim gigabytes.
constexpr std::uint64_t kMostPixelsToDecode = 4096 * 4096;

std::uint32_t BigEndian(std::string_view bytes) {
  std::uint32_t number = 0;
  for (const char byte : bytes) number = number << 8 | static_cast<unsigned char>(byte);
  return number;
}

std::uint64_t PixelsOfPng(std::string_view bytes) {
  // A PNG begins with 8 bytes of signature and 4 of chunk length. The chunk's type follows at 12,
  // the width at 16 and the height at 20, so 24 bytes must be there.
  constexpr std::size_t kHeader = 12;
  if (bytes.size() < kHeader + 12 || bytes.substr(kHeader, 4) != "IHDR") throw Error("The picture has no size.");
  // Both sides may use all of their 32 bits, so the product needs 64.
  return std::uint64_t{BigEndian(bytes.substr(kHeader + 4, 4))} * BigEndian(bytes.substr(kHeader + 8, 4));
}

// Goes from marker to marker until the one that begins a frame. As for a decoder, what stands between them is nothing.
std::uint64_t PixelsOfJpeg(std::string_view bytes) {
  // The search starts behind the two bytes that open every JPEG.
  for (std::size_t at = 2; (at = bytes.find('\xff', at)) != bytes.npos;) {
    // A marker may be preceded by several fill bytes of 0xff; the first other byte is its code.
    at = bytes.find_first_not_of('\xff', at);
    // From the code on, a frame header needs 8 bytes up to the end of its width: code 1, length 2,
    // precision 1, height 2, width 2. This covers all the reads below.
    if (at == bytes.npos || bytes.size() < at + 8) break;
    const std::uint32_t marker = BigEndian(bytes.substr(at++, 1));
    const bool standsAlone = marker <= 0x01 || (marker >= 0xd0 && marker <= 0xd7);
    if (standsAlone) continue;
    // The three codes left out lie in the same range but begin no frame.
    const bool beginsFrame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
    if (beginsFrame) return std::uint64_t{BigEndian(bytes.substr(at + 3, 2))} * BigEndian(bytes.substr(at + 5, 2));
    // The length counts its own two bytes, so this lands just behind the segment. Even a length of
    // 0 leaves the search past the marker's code, so the loop always gets on.
    at += BigEndian(bytes.substr(at, 2));
  }
  throw Error("The picture has no size.");
}

void CheckSize(std::uint64_t pixels) {
  if (pixels > kMostPixelsToDecode) throw Error("The picture is too large: " + std::to_string(pixels) + " pixels.");
}

std::shared_ptr<Texture> Load(std::string_view bytes, SDL_Surface* (*read)(SDL_RWops*)) {
  SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  // The reader leaves the stream open, so it is closed here whether or not the reading worked.
  Surface surface(stream ? read(stream) : nullptr);
  if (stream) SDL_RWclose(stream);
  // A drawing comes as it is wanted, and a copy of a backdrop costs a dozen milliseconds.
  if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
    // The conversion makes a new surface before reset frees the old one. If it fails, the surface
    // is null and the check below reports it.
    surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
  }
  if (!surface) throw Error(std::string("The picture can't be read: ") + SDL_GetError());

  auto texture = std::make_shared<Texture>(surface->w, surface->h);
  for (int y = 0; y < surface->h; ++y) {
    // SDL's rows count from the top and EditRow's from the bottom: in a picture 3 high, row 0 is
    // filled from SDL's row 2.
    const Pixel* straight = RowOf(surface, surface->h - 1 - y);
    std::transform(straight, straight + surface->w, texture->EditRow(y), Premultiplied);
  }
  return texture;
}

// Undoes the premultiplying, rounding to the nearest. With alpha 128 a channel of 64 becomes (64 *
// 255 + 64) / 128 = 128. No channel may exceed alpha, or its result would spill into the next one.
Pixel Straight(Pixel pixel) {
  const Pixel alpha = pixel >> 24;
  if (alpha == 0 || alpha == 255) return pixel;
  const auto channel = [&](int shift) { return ((pixel >> shift & 255) * 255 + alpha / 2) / alpha << shift; };
  return channel(0) | channel(8) | channel(16) | alpha << 24;
}

}  // namespace

Texture::Texture(int width, int height, Color color) : width(width), height(height) {
  if (width < 1 || height < 1 || width > kMaxSide || height > kMaxSide) {
    throw Error("A texture can't measure " + std::to_string(width) + " x " + std::to_string(height) + " pixels.");
  }
  pixels.assign(static_cast<std::size_t>(width) * height, ToPixel(color));
}

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes) {
  // The bytes may come from the network: they get to see no decoder but these two.
  const bool isPng = bytes.starts_with("\x89PNG");
  if (!isPng && !bytes.starts_with("\xff\xd8")) throw Error("The picture is neither PNG nor JPEG.");
  CheckSize(isPng ? PixelsOfPng(bytes) : PixelsOfJpeg(bytes));
  return Load(bytes, isPng ? IMG_LoadPNG_RW : IMG_LoadJPG_RW);
}

std::shared_ptr<Texture> Texture::FromSvg(std::string_view document) { return Load(document, IMG_LoadSVG_RW); }

Color Texture::GetPixel(int x, int y) const {
  CheckInside(x, y);
  return ToColor(pixels[IndexOf(x, y)]);
}

void Texture::SetPixel(int x, int y, Color color) { SetPixels(x, y, {&color, 1}); }

void Texture::SetPixels(int x, int y, std::span<const Color> colors) {
  if (colors.empty()) return;
  CheckInside(x, y);
  // The colours lie in one row, so checking both ends is enough. In a row of 8, three colours from
  // x = 6 would end at 8, which throws before anything is written.
  CheckInside(x + static_cast<int>(colors.size()) - 1, y);
  std::ranges::transform(colors, EditRow(y) + x, ToPixel);
}

void Texture::Fill(Color color) {
  Pixel* first = EditRow(0);
  std::fill_n(first, width, ToPixel(color));
  for (int y = 1; y < height; ++y) std::copy_n(first, width, EditRow(y));
}

void Texture::SavePng(const std::filesystem::path& file) const {
  // The surface below only borrows these pixels, so they must outlive it.
  std::vector<Pixel> straight(pixels.size());
  std::ranges::transform(pixels, straight.begin(), Straight);
  const Surface surface(
      SDL_CreateRGBSurfaceWithFormatFrom(straight.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32));
  if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0) {
    throw Error("The picture " + file.string() + " can't be written: " + SDL_GetError());
  }
}

Pixel* Texture::EditRow(int y) {
  // The pointer is handed out for writing, so the reduced copies are dropped now. Finish writing
  // before ReducedFor is called again, and keep no reference that it returned earlier.
  for (auto& half : halves) half.reset();
  return &pixels[IndexOf(0, y)];
}

const Texture& Texture::ReducedFor(Vec2 shownSize) const {
  const bool across = width > 1 && static_cast<float>(width) > 2 * shownSize.x;
  const bool up = height > 1 && static_cast<float>(height) > 2 * shownSize.y;
  if (!across && !up) return *this;
  // Index 0 is halved across, 1 up, 2 both. Each copy owns its own halves, so the recursion walks
  // down a chain: 1000 pixels shown at 200 go to 500, then 250, and stop there as 250 is not more
  // than 400.
  auto& half = halves[across && up ? 2 : up];
  if (!half) half = Halved(across, up);
  return half->ReducedFor(shownSize);
}

void Texture::CheckInside(int x, int y) const {
  if (x >= 0 && y >= 0 && x < width && y < height) return;
  throw Error("The texture has no pixel (" + std::to_string(x) + ", " + std::to_string(y) + ").");
}

std::unique_ptr<Texture> Texture::Halved(bool across, bool up) const {
  // Odd sizes round up, so no side falls to 0: 5 becomes 3, with a step of 5 / 3.
  auto half = std::make_unique<Texture>(across ? (width + 1) / 2 : width, up ? (height + 1) / 2 : height);
  const float stepX = static_cast<float>(width) / static_cast<float>(half->width);
  const float stepY = static_cast<float>(height) / static_cast<float>(half->height);
  for (int y = 0; y < half->height; ++y) {
    // Each sample is taken at the middle of the span that it stands for: 4 pixels halved to 2 are
    // read at 1 and 3.
    const Vec2 start{stepX / 2, (static_cast<float>(y) + 0.5F) * stepY};
    SampleLine(View(), Wrap::Clamp, start, {stepX, 0}, half->EditRow(y), half->width);
  }
  return half;
}

}  // namespace engine
