#include "engine/draw/vignette.h"

#include "engine/base/static.h"
#include "engine/draw/camera.h"
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// The share of the way from the middle to a corner that stays clear.
constexpr float kClear = 0.35f;
// How far a light reaches, in halves of the screen's height.
constexpr float kLightsReach = 0.85f;

constinit Static<std::vector<Ref<Vignette>>> switchedOn;

// It is full at `reach` from the middle, measured as a share of each of its sides.
void FillWithShade(Texture& shade, Color color, Vec2 reach) {
  const Vec2 middle = PixelCentre(shade.Width() - 1, shade.Height() - 1) / 2;
  const Pixel full = ToPixel(color);
  for (int y = 0; y < shade.Height(); ++y) {
    Pixel* row = shade.EditRow(y);
    for (int x = 0; x < shade.Width(); ++x) {
      const Vec2 pixel = PixelCentre(x, y) - middle;
      const float outward = Length(Vec2{pixel.x / reach.x, pixel.y / reach.y}) / Length(Vec2::One());
      const float share = Clamp01((outward - kClear) / (1 - kClear));
      row[x] = Faded(full, share * share * (3 - 2 * share));
    }
  }
}

void Blend(const Texture& source, Pixel tint, Texture& target) {
  // The top row comes first in memory, and the others follow without gaps.
  BlendRow(target.EditRow(target.Height() - 1), source.Data().data(), target.Width() * target.Height(), tint);
}

}  // namespace

void Vignette::WhenEnabled() { switchedOn->emplace_back(this); }

void Vignette::WhenDisabled() { std::erase(*switchedOn, this); }

void Vignette::PaintAllOn(Texture& frame) {
  for (const Ref<Vignette>& vignette : *switchedOn) vignette->PaintOn(frame);
}

Vec2 Vignette::PlaceOnShade(const Texture& frame) const {
  const Vec2 size{static_cast<float>(frame.Width()), static_cast<float>(frame.Height())};
  const Camera* view = Camera::Main();
  if (!view) return size / 2;
  const Vec2 pixel = ToVec2(view->WorldToScreenPoint(light->Position()));
  return Min(Max(size - pixel, {}), size);
}

void Vignette::PaintOn(Texture& frame) const {
  if (intensity <= 0) return;
  const int width = frame.Width() * (light ? 2 : 1);
  const int height = frame.Height() * (light ? 2 : 1);
  if (!shade || shade->Width() != width || shade->Height() != height) {
    const Vec2 half = Vec2{static_cast<float>(frame.Width()), static_cast<float>(frame.Height())} / 2;
    FillWithShade(shade.emplace(width, height), color, light ? Vec2::One() * (kLightsReach * half.y) : half);
    faded.reset();
  }
  if (!faded || fadedIntensity != intensity) {
    Blend(*shade, Faded(kWhitePixel, intensity), faded.emplace(width, height));
    fadedIntensity = intensity;
  }
  if (!light) return Blend(*faded, kWhitePixel, frame);
  const Vec2 corner = PlaceOnShade(frame);
  const Texels texels = faded->View();
  for (int y = 0; y < frame.Height(); ++y) {
    BlendRow(frame.EditRow(y), texels.Row(y + TruncateToInt(corner.y)) + TruncateToInt(corner.x), frame.Width());
  }
}

void Vignette::Describe(TypeOf<Vignette>& type) {
  type.Base<Component>()
      .Field("intensity", &Vignette::intensity)
      .Field("color", &Vignette::color)
      .Field("light", &Vignette::light)
      .Operation("SetIntensity", &Vignette::SetIntensity);
}
static const Registered<Vignette> registered;

}  // namespace engine
