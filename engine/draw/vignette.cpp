#include "engine/draw/vignette.h"

#include "engine/base/static.h"
#include "engine/draw/painter.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// The share of the way from the middle to a corner that stays clear.
constexpr float kClear = 0.35f;

constinit Static<std::vector<Ref<Vignette>>> switchedOn;

void FillWithShade(Texture& shade, Color color) {
  const Vec2 middle = PixelCentre(shade.Width() - 1, shade.Height() - 1) / 2;
  const Pixel full = ToPixel(color);
  for (int y = 0; y < shade.Height(); ++y) {
    Pixel* row = shade.EditRow(y);
    for (int x = 0; x < shade.Width(); ++x) {
      const Vec2 pixel = PixelCentre(x, y);
      const float outward = Length(Vec2{pixel.x / middle.x - 1, pixel.y / middle.y - 1}) / Length(Vec2::One());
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

void Vignette::PaintOn(Texture& frame) const {
  if (intensity <= 0) return;
  if (!shade || shade->Width() != frame.Width() || shade->Height() != frame.Height()) {
    FillWithShade(shade.emplace(frame.Width(), frame.Height()), color);
    faded.reset();
  }
  if (!faded || fadedIntensity != intensity) {
    Blend(*shade, Faded(kWhitePixel, intensity), faded.emplace(frame.Width(), frame.Height()));
    fadedIntensity = intensity;
  }
  Blend(*faded, kWhitePixel, frame);
}

void Vignette::Describe(TypeOf<Vignette>& type) {
  type.Base<Component>()
      .Field("intensity", &Vignette::intensity)
      .Field("color", &Vignette::color)
      .Operation("SetIntensity", &Vignette::SetIntensity);
}
static const Registered<Vignette> registered;

}  // namespace engine
