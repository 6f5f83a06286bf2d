/*
 * Blends a dark shade over a finished frame for each enabled vignette. Enabling and disabling keep
 * a shared list, which PaintAllOn goes through. The shade is computed once into a texture twice as
 * wide as the frame, and PaintOn only shifts and mirrors it so that its clear middle falls on the
 * clear place.
 */
#include "engine/draw/vignette.h"

#include <cstdlib>

#include "engine/base/static.h"
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

// The share of the way from the middle to a corner that stays clear.
constexpr float kClear = 0.35f;
// How far a light reaches, in halves of the screen's height.
constexpr float kLightsReach = 0.85f;

constinit Static<std::vector<Ref<Vignette>>> switchedOn;

}  // namespace

void Vignette::WhenEnabled() { switchedOn->emplace_back(this); }

void Vignette::WhenDisabled() { std::erase(*switchedOn, this); }

void Vignette::PaintAllOn(Texture& frame) {
  for (const Ref<Vignette>& vignette : *switchedOn) vignette->PaintOn(frame);
}

// In pixels of the frame.
Vec2 Vignette::ClearPlace(Vec2 size) const {
  const Camera* view = light ? Camera::Main() : nullptr;
  return view ? Min(Max(ToVec2(view->WorldToScreenPoint(light->Position())), {}), size) : size / 2;
}

void Vignette::PaintOn(Texture& frame) const {
  if (intensity <= 0) return;
  const int width = frame.Width();
  if (!shade || shade->Width() != 2 * width || shade->Height() != frame.Height() || shadeIntensity != intensity) {
    FillShade(width, frame.Height());
  }
  const Vec2 clear = ClearPlace({static_cast<float>(width), static_cast<float>(frame.Height())});
  // The clear place may lie on the frame's upper rim, where y equals the height, one more than the
  // last row.
  const int row = Min(TruncateToInt(clear.y), frame.Height() - 1);
  const Texels texels = shade->View();
  for (int y = 0; y < frame.Height(); ++y) {
    // The shade serves rows above and below alike, hence the absolute distance. In a frame 100
    // wide with the clear place at x = 30, reading starts at column 70, so pixel 30 gets the
    // middle column, 100. As x is held within the frame, the start stays between 0 and the width.
    BlendRow(frame.EditRow(y), texels.Row(std::abs(y - row)) + width - TruncateToInt(clear.x), width);
  }
}

void Vignette::FillShade(int width, int height) const {
  const Vec2 half = Vec2{static_cast<float>(width), static_cast<float>(height)} / 2;
  // One reach for both axes makes the clear area round; otherwise it is stretched to the frame's
  // shape.
  const Vec2 reach = light ? Vec2::One() * (kLightsReach * half.y) : half;
  const Pixel full = Faded(ToPixel(color), intensity);
  shade.emplace(2 * width, height);
  for (int y = 0; y < height; ++y) {
    Pixel* row = shade->EditRow(y);
    for (int x = 0; x < 2 * width; ++x) {
      const Vec2 away{static_cast<float>(x - width) / reach.x, static_cast<float>(y) / reach.y};
      // Without a light a corner is at (1, 1), which gives a share of 1. The middle of a side is
      // at 0.71 of that way, so its share is (0.71 - 0.35) / 0.65, about 0.55.
      const float share = Clamp01((Length(away) / Length(Vec2::One()) - kClear) / (1 - kClear));
      // The polynomial eases in and out, so no ring shows where the darkening begins or ends.
      row[x] = Faded(full, share * share * (3 - 2 * share));
    }
  }
  shadeIntensity = intensity;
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
