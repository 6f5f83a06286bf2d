/*
 * Keeps a sprite as SVG text or as a rectangle of a texture, and hands out pixels to suit the size
 * at which it is shown. SVG becomes pixels only on demand, and the result is used again while the
 * same size is wanted. One store owns these drawings, counts their pixels and stamps each with the
 * frame that last used it, while sprites hold only weak pointers. A drawing can thus be dropped at
 * any time between frames, and its sprite makes it anew when next asked.
 */
#include "engine/draw/sprite.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/draw/picture_taking.h"

namespace engine {

// A sprite as pixels, at one size.
struct Sprite::Drawing {
  std::shared_ptr<engine::Texture> picture;
  std::int64_t lastFrame = 0;
  // Cleared for good by the first use outside picture taking.
  bool isOnlyInPictures = false;
};

namespace {

// A drawing is kept somewhat finer than it is shown, so that it stays sharp between pixels; a large one needn't be.
constexpr float kFineness = 1.4F;
constexpr float kLargestFineSide = 720;
constexpr float kLargestSide = 2560;
// No drawing stops growing below this, however soft it is.
constexpr float kSmallestLimit = 256;
// Sizes come in steps, so that a sprite that grows or shrinks isn't drawn anew each frame.
constexpr float kStepsPerDoubling = 4;

// Owns the drawings of all sprites.
struct Store {
  std::vector<std::shared_ptr<Sprite::Drawing>> drawings;
  // The sum over all drawings above, so whatever adds or removes one must change this too.
  std::size_t pixels = 0;
  std::int64_t frame = 0;
  bool isTakingPicture = false;
};
constinit Static<Store> store;

// Takes a name only after white space, so that width= isn't found within stroke-width=. The result
// is a view into the element, between quotes of either kind.
std::optional<std::string_view> Attribute(std::string_view element, const std::string& name) {
  for (std::size_t at = element.find(name + '='); at != element.npos; at = element.find(name + '=', at + 1)) {
    const std::string_view quoted = element.substr(at + name.size() + 1);
    if (!std::isspace(static_cast<unsigned char>(element[at - 1])) || quoted.empty()) continue;
    return quoted.substr(1, quoted.find(quoted[0], 1) - 1);
  }
  return std::nullopt;
}

// The numbers of an attribute, which has exactly that many or is absent.
std::vector<float> Numbers(std::string_view element, const std::string& name, std::size_t count) {
  const auto text = Attribute(element, name);
  if (!text) return {};
  std::vector<float> numbers;
  const char* end = text->data() + text->size();
  // The letters p and x are passed over like spaces, so 12px gives 12. In 50% the sign can't be
  // read as a number, which empties the list and so leads to the Error below.
  for (std::size_t at = 0; (at = text->find_first_not_of(" ,\t\r\npx", at)) != text->npos;) {
    float number = 0;
    const auto [next, error] = std::from_chars(text->data() + at, end, number);
    if (error != std::errc{} || !std::isfinite(number)) {
      numbers.clear();
      break;
    }
    numbers.push_back(number);
    at = next - text->data();
  }
  if (numbers.size() != count) throw Error("The drawing's " + name + " needs " + std::to_string(count) + " number(s).");
  return numbers;
}

// A backdrop takes too long to draw anew at each step of a zoom, and a soft light needs no sharpness, so a drawing may
// name a size at which it stops.
float LargestSide(std::string_view root) {
  const auto stated = Numbers(root, "data-largest-side", 1);
  return stated.empty() ? kLargestSide : std::clamp(stated[0], kSmallestLimit, kLargestSide);
}

int Rounded(float value) { return static_cast<int>(std::lround(value)); }

}  // namespace

std::shared_ptr<Sprite> Sprite::FromSvg(std::string document) {
  const std::size_t start = document.find("<svg");
  std::size_t end = document.find('>', start);
  // This catches a missing root too, since a search that starts at npos finds nothing.
  if (end == std::string::npos) throw Error("The drawing has no <svg> element.");
  // In a root that closes itself, new attributes have to go before the slash.
  if (document[end - 1] == '/') --end;
  const std::string root = document.substr(start, end - start);

  auto sprite = std::make_shared<Sprite>();
  const auto view = Numbers(root, "viewBox", 4);
  if (!view.empty()) sprite->size = {view[2], view[3]};
  // Width and height each win over the viewBox: with a viewBox of 0 0 50 80 and a width of 100 the
  // size is 100 by 80.
  if (const auto n = Numbers(root, "width", 1); !n.empty()) sprite->size.x = n[0];
  if (const auto n = Numbers(root, "height", 1); !n.empty()) sprite->size.y = n[0];
  if (const auto n = Numbers(root, "data-border", 4); !n.empty()) sprite->border = {n[0], n[1], n[2], n[3]};
  if (const auto n = Numbers(root, "data-pivot", 2); !n.empty()) sprite->pivot = {n[0], n[1]};
  if (const auto n = Numbers(root, "data-pixels-per-unit", 1); !n.empty()) sprite->pixelsPerUnit = n[0];

  const Vec2 size = sprite->size;
  const auto [left, top, right, bottom] = sprite->border;
  if (size.x <= 0 || size.y <= 0 || sprite->pixelsPerUnit <= 0) throw Error("The drawing has no size.");
  if (std::min({left, top, right, bottom}) < 0 || left + right > size.x || top + bottom > size.y) {
    throw Error("The drawing's border doesn't fit into it.");
  }

  // With these the drawing fills whatever width and height it is given later.
  std::string added = " preserveAspectRatio=\"none\"";
  // Without a viewBox a new width and height would change only the room around the shapes and not
  // scale them.
  if (view.empty()) {
    added += " viewBox=\"0 0 " + std::to_string(Rounded(size.x)) + " " + std::to_string(Rounded(size.y)) + "\"";
  }
  sprite->document = std::move(document.insert(end, added));
  sprite->rootEnd = end + added.size();
  return sprite;
}

std::shared_ptr<Sprite> Sprite::FromTexture(std::shared_ptr<engine::Texture> texture, Rect rect, Vec2 pivot,
                                            float pixelsPerUnit) {
  // Stated as what must hold, so that a NaN, which fails these comparisons, is refused as well.
  const bool inside = texture && rect.x >= 0 && rect.y >= 0 && rect.width >= 1 && rect.height >= 1 &&
                      rect.x + rect.width <= static_cast<float>(texture->Width()) &&
                      rect.y + rect.height <= static_cast<float>(texture->Height());
  if (!inside) throw Error("A sprite's rectangle must lie inside its texture.");
  auto sprite = std::make_shared<Sprite>();
  sprite->texture = std::move(texture);
  sprite->corner = {rect.x, rect.y};
  sprite->size = {rect.width, rect.height};
  sprite->pivot = pivot;
  sprite->pixelsPerUnit = pixelsPerUnit;
  return sprite;
}

std::shared_ptr<Sprite> Sprite::FromTexture(const std::shared_ptr<engine::Texture>& whole) {
  if (!whole) throw Error("A sprite needs a texture.");
  return FromTexture(whole, {0, 0, static_cast<float>(whole->Width()), static_cast<float>(whole->Height())});
}

// 100 by 200 pixels with the pivot at (0.5, 0) and 100 pixels to the unit give x = -0.5, y = 0,
// width 1 and height 2.
Rect Sprite::Bounds() const {
  const Vec2 units = size / pixelsPerUnit;
  return {-pivot.x * units.x, -pivot.y * units.y, units.x, units.y};
}

Texels Sprite::TexelsFor(Vec2 shownSize) const {
  if (!texture) return Drawn(shownSize).ReducedFor(shownSize).View();

  const Vec2 whole{static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  // Asks for the whole texture at the scale of the sprite. For a 50 by 50 part at x = 50 of a 100
  // by 50 texture, shown at 25 by 25, that is 50 by 25; in a copy of that size the part starts at
  // 25 and is 25 wide. The limits below keep at least one texel and stay inside the copy.
  const Texels all = texture->ReducedFor({whole.x * shownSize.x / size.x, whole.y * shownSize.y / size.y}).View();
  const Vec2 scale{static_cast<float>(all.width) / whole.x, static_cast<float>(all.height) / whole.y};
  const int x = std::min(Rounded(corner.x * scale.x), all.width - 1);
  const int y = std::min(Rounded(corner.y * scale.y), all.height - 1);
  return {all.Row(y) + x, all.stride, std::clamp(Rounded(size.x * scale.x), 1, all.width - x),
          std::clamp(Rounded(size.y * scale.y), 1, all.height - y)};
}

const Texture& Sprite::Drawn(Vec2 shownSize) const {
  const float longSide = std::max(size.x, size.y);
  const float shownSide = longSide * std::max(shownSize.x / size.x, shownSize.y / size.y);
  // Shown at 100, the long side wants 140, which the next quarter of a doubling raises to 2 to the
  // power 7.25, about 152. Shown at 600 it wants 720 instead of 840, and beyond 720 just the shown
  // size. The least is 4, which keeps zero out of the logarithm.
  const float wanted = std::fmax(std::fmax(shownSide, std::fmin(shownSide * kFineness, kLargestFineSide)), 4);
  const float stepped = std::exp2(std::ceil(std::log2(wanted) * kStepsPerDoubling) / kStepsPerDoubling);
  const std::string_view root = std::string_view(document).substr(0, rootEnd);
  // A stated limit is never below kSmallestLimit, so the attribute needs reading only above that.
  const float scale = (stepped > kSmallestLimit ? std::min(stepped, LargestSide(root)) : stepped) / longSide;
  const int width = std::max(1, Rounded(size.x * scale));
  const int height = std::max(1, Rounded(size.y * scale));

  // Clears pointers to what the store has dropped, so that each lock below yields a drawing.
  std::erase_if(drawings, [](const auto& drawing) { return drawing.expired(); });
  for (const auto& drawing : drawings) {
    const auto kept = drawing.lock();
    if (kept->picture->Width() != width || kept->picture->Height() != height) continue;
    kept->lastFrame = store->frame;
    kept->isOnlyInPictures &= store->isTakingPicture;
    return *kept->picture;
  }

  // Of two attributes with one name, the later holds.
  const std::string newSize = " width=\"" + std::to_string(width) + "\" height=\"" + std::to_string(height) + "\"";
  const auto picture = engine::Texture::FromSvg(std::string(document).insert(rootEnd, newSize));
  drawings.push_back(
      store->drawings.emplace_back(std::make_shared<Drawing>(picture, store->frame, store->isTakingPicture)));
  store->pixels += picture->Data().size();
  return *picture;
}

void Sprite::ForgetDrawingsBeyond(std::size_t pixels) {
  // Until this moves it on, the counter holds the number of the frame just drawn. Drawings with
  // that number stay, even if together they exceed the limit.
  const std::int64_t lastFrame = store->frame++;
  if (store->pixels <= pixels) return;
  auto& kept = store->drawings;
  // Latest first, so that those unused longest are at the back and can be popped.
  std::ranges::sort(kept, std::greater(), &Drawing::lastFrame);
  for (; store->pixels > pixels && kept.back()->lastFrame < lastFrame; kept.pop_back()) {
    store->pixels -= kept.back()->picture->Data().size();
  }
}

void PictureTaking::Begin() { store->isTakingPicture = true; }
void PictureTaking::End() { store->isTakingPicture = false; }

// Spares drawings that a frame has used as well. The sprites' weak pointers to the others expire
// and are cleared at the next Drawn.
void PictureTaking::ForgetDrawings() {
  std::erase_if(store->drawings, [](const std::shared_ptr<Sprite::Drawing>& drawing) {
    if (drawing->isOnlyInPictures) store->pixels -= drawing->picture->Data().size();
    return drawing->isOnlyInPictures;
  });
}

}  // namespace engine
