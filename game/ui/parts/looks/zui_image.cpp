/*
 * Draws an image by mixing its colour with what lies behind it, after an optional gradient has
 * tinted it. Setters and enabling lead to EnsureGradientRow, which marks the vertices for
 * rebuilding and takes, fills or gives back a row of the shared atlas. EditMesh then tints the
 * vertices for a straight gradient, or writes row and shape into them for a round one, and the
 * function from ChooseShader reads those per pixel. Because the row travels in the vertices and
 * not in the material, images with different gradients can share what ChooseMaterial caches for
 * their blend mode.
 */
#include "game/ui/parts/looks/zui_image.h"

#include <algorithm>
#include <array>

#include "engine/base/log.h"
#include "engine/draw/material.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "engine/ui/ui_rect.h"

namespace Zorv::UI {
namespace {

using engine::Vec2;
using BlendMode = ZUIImage::BlendMode;
using GradientMode = ZUIImage::GradientMode;

constexpr int BlendModeID = engine::PropertyId("_BlendMode");
constexpr int GradientAtlasID = engine::PropertyId("_GradientAtlas");

struct Shared {
  std::shared_ptr<engine::Texture> gradientAtlas = std::make_shared<engine::Texture>(
      ZUIImage::GradientAtlasWidth, ZUIImage::GradientAtlasHeight, engine::Color::White());
  std::array<bool, ZUIImage::GradientAtlasHeight> gradientRows{};  // Which are taken.
  std::map<BlendMode, std::shared_ptr<engine::Material>> MaterialCache;
};
constinit engine::Static<Shared> shared;

// Takes the lowest free row and marks it; with rows 0 and 1 in use it returns 2. With none free it
// changes nothing and returns InvalidGradientRow, which the caller must check for.
int AllocateGradientRow() {
  const auto free = std::ranges::find(shared->gradientRows, false);
  if (free == shared->gradientRows.end()) return ZUIImage::InvalidGradientRow;
  *free = true;
  return static_cast<int>(free - shared->gradientRows.begin());
}

// The two halves meet where under is 0.5, as both then give over. With over 0.5 and under 0.25 the
// first gives 2 * 0.5 * 0.25 = 0.25.
float Overlaid(float over, float under) { return under < 0.5f ? 2 * over * under : 1 - 2 * (1 - over) * (1 - under); }

float Blended(BlendMode mode, float own, float behind) {
  switch (mode) {
    case BlendMode::Multiply:
      return own * behind;
    case BlendMode::Overlay:
      return Overlaid(own, behind);
    case BlendMode::InvertedOverlay:
      return Overlaid(behind, own);
    case BlendMode::Screen:
      return 1 - (1 - own) * (1 - behind);
    case BlendMode::Additive:
      return engine::Min(own + behind, 1);
    case BlendMode::Subtract:
      return engine::Max(behind - own, 0);
    case BlendMode::Difference:
      return std::abs(behind - own);
    case BlendMode::Darken:
      return engine::Min(own, behind);
    case BlendMode::Lighten:
      return engine::Max(own, behind);
  }
  return own;
}

// Outwards from the middle, or clockwise from the top.
float PlaceInGradient(GradientMode mode, Vec2 share) {
  const Vec2 fromMiddle = share * 2 - Vec2{1, 1};
  // A corner of the rectangle gives about 1.41, which the shader clamps to 1, so what lies outside
  // the circle takes the gradient's last colour.
  if (mode == GradientMode::RadialInCircle) return Length(fromMiddle);
  if (mode == GradientMode::RadialInSquare) return engine::Max(std::abs(fromMiddle.x), std::abs(fromMiddle.y));
  // With x passed before y the angle starts at the top. The middle of the right edge is (1, 0), a
  // quarter turn, so 0.25; the middle of the left edge gives -0.25, which Repeat brings to 0.75.
  return engine::Repeat(std::atan2(fromMiddle.x, fromMiddle.y) / (2 * engine::kPi), 1);
}

}  // namespace

void ZUIImage::SetMode(BlendMode value) {
  if (std::exchange(blendMode, value) == value) return;
  EnsureGradientRow();
  // The material is chosen by blendMode, so new vertices alone would leave the image in the old
  // mode.
  MarkMaterialDirty();
}

void ZUIImage::SetUseGradient(bool value) {
  if (std::exchange(useGradient, value) != value) EnsureGradientRow();
}

void ZUIImage::SetModeGradient(GradientMode value) {
  if (std::exchange(gradientMode, value) != value) EnsureGradientRow();
}

void ZUIImage::SetGradient(engine::Gradient value) {
  gradientEffect = std::move(value);
  EnsureGradientRow();
}

void ZUIImage::WhenEnabled() {
  MeshImage::WhenEnabled();
  EnsureGradientRow();
}

void ZUIImage::WhenDisabled() {
  ReleaseGradientRow();
  MeshImage::WhenDisabled();
}

void ZUIImage::EnsureGradientRow() {
  // This comes before the early return because a straight gradient, or none, also changes the
  // vertices.
  MarkVerticesDirty();
  if (!NeedsGradientAtlas() || !IsActiveAndEnabled()) return ReleaseGradientRow();
  if (gradientRow == InvalidGradientRow) gradientRow = AllocateGradientRow();
  if (gradientRow != InvalidGradientRow) return GenerateGradientTexture();
  // The image stays without a row, so EditMesh gives it no gradient at all. It tries again only at
  // the next change through a setter or when it is next enabled.
  engine::Log::Error(engine::FormatInvariant("ZUIImage gradient atlas is full. Maximum active radial gradients: {0}.",
                                             GradientAtlasHeight),
                     this);
}

void ZUIImage::ReleaseGradientRow() {
  if (gradientRow == InvalidGradientRow) return;
  shared->gradientRows.at(std::exchange(gradientRow, InvalidGradientRow)) = false;
  // The vertices still carry the old row, which another image may now take and fill with its own
  // colours.
  MarkVerticesDirty();
}

void ZUIImage::GenerateGradientTexture() const {
  for (int x = 0; x < GradientAtlasWidth; ++x) {
    // Dividing by 255 rather than 256 puts the gradient's ends exactly on the first and last
    // pixels; the shader multiplies by the same 255.
    shared->gradientAtlas->SetPixel(x, gradientRow,
                                    gradientEffect.Evaluate(static_cast<float>(x) / (GradientAtlasWidth - 1)));
  }
}

// For a round gradient a corner carries its share of the rectangle, and the row and the mode; else a row of -1.
void ZUIImage::EditMesh(engine::UiMesh& plain) const {
  const engine::Rect rect = GetRect().LocalRect();
  const bool isRound = gradientRow != InvalidGradientRow && rect.width != 0 && rect.height != 0;
  for (engine::Vertex& vertex : plain.vertices) {
    const float u = engine::InverseLerp(rect.Min().x, rect.Max().x, vertex.place.x);
    const float v = engine::InverseLerp(rect.Min().y, rect.Max().y, vertex.place.y);
    // The row of -1 tells the shader to skip the atlas, so it is set first and only a round
    // gradient replaces it.
    vertex.extra2 = {InvalidGradientRow, 0, 0, 0};
    if (isRound) {
      vertex.extra1 = {u, v, 0, 0};
      vertex.extra2 = {static_cast<float>(gradientRow), static_cast<float>(gradientMode), 0, 0};
    } else if (useGradient && !NeedsGradientAtlas()) {
      // The gradient is sampled only at the vertices, so on a plain rectangle its inner colours
      // are not looked up.
      vertex.color *= gradientEffect.Evaluate(gradientMode == GradientMode::Vertical ? v : u);
    }
  }
}

std::shared_ptr<engine::Material> ZUIImage::ChooseMaterial() const {
  // This is a reference into the map, so filling it below also stores the material for later
  // images of the mode.
  std::shared_ptr<engine::Material>& blend = shared->MaterialCache[blendMode];
  if (blend) return blend;
  blend = Material() ? Material()->Copy() : std::make_shared<engine::Material>();
  blend->SetName(engine::FormatInvariant("ZUI Blend ({0})", engine::EnumName(blendMode)));
  blend->SetShader("UI/BlendImage");
  blend->SetFloat(BlendModeID, static_cast<float>(blendMode));
  blend->SetTexture(GradientAtlasID, shared->gradientAtlas);
  return blend;
}

engine::PixelShader ZUIImage::ChooseShader() const {
  const engine::Material& worn = *MaterialForDrawing();
  const auto mode = static_cast<BlendMode>(worn.GetFloat(BlendModeID));
  // The function holds the mode and the atlas, not the image, so it doesn't depend on the image's
  // later state.
  return [mode, atlas = worn.GetTexture(GradientAtlasID)](const engine::Fragment& pixel) {
    engine::Color own = pixel.color;
    if (const int row = engine::RoundToInt(pixel.extra2.x); row != InvalidGradientRow) {
      const auto shape = static_cast<GradientMode>(engine::RoundToInt(pixel.extra2.y));
      const float place = engine::Clamp01(PlaceInGradient(shape, {pixel.extra1.x, pixel.extra1.y}));
      own *= atlas->GetPixel(engine::RoundToInt(place * (GradientAtlasWidth - 1)), row);
    }
    return engine::Color{Blended(mode, own.r, pixel.behind.r), Blended(mode, own.g, pixel.behind.g),
                         Blended(mode, own.b, pixel.behind.b), own.a};
  };
}

void ZUIImage::Describe(engine::TypeOf<ZUIImage>& type) {
  type.Base<engine::MeshImage>()
      .Field("blendMode", &ZUIImage::blendMode)
      .Field("useGradient", &ZUIImage::useGradient)
      .Field("gradientEffect", &ZUIImage::gradientEffect)
      .Field("gradientMode", &ZUIImage::gradientMode)
      .Operation("SetUseGradient", &ZUIImage::SetUseGradient);
}
static const engine::Registered<ZUIImage> zUIImage;

}  // namespace Zorv::UI
