// An image that blends with what lies behind it, and may be coloured by a gradient.
#pragma once

#include "engine/math/gradient.h"
#include "engine/ui/mesh_image.h"

namespace Zorv::UI {

// A straight gradient colours the corners. A round one takes a row of an atlas that all share, while its image is on.
// All images of one blend mode share one material, made from that of the first to ask.
class ZUIImage : public engine::MeshImage {
 public:
  enum class BlendMode { Multiply, Overlay, InvertedOverlay, Screen, Additive, Subtract, Difference, Darken, Lighten };
  enum class GradientMode { Horizontal, Vertical, RadialInCircle, RadialInSquare, RadialAround };

  static constexpr int GradientAtlasWidth = 256;
  static constexpr int GradientAtlasHeight = 256;
  static constexpr int InvalidGradientRow = -1;

  BlendMode Mode() const { return blendMode; }
  void SetMode(BlendMode value);
  bool UseGradient() const { return useGradient; }
  void SetUseGradient(bool value);
  GradientMode ModeGradient() const { return gradientMode; }
  void SetModeGradient(GradientMode value);
  const engine::Gradient& Gradient() const { return gradientEffect; }
  void SetGradient(engine::Gradient value);

  int GradientRow() const { return gradientRow; }

  static void Describe(engine::TypeOf<ZUIImage>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  void EditMesh(engine::UiMesh& plain) const override;
  std::shared_ptr<engine::Material> ChooseMaterial() const override;
  engine::PixelShader ChooseShader() const override;

  bool NeedsGradientAtlas() const { return useGradient && gradientMode >= GradientMode::RadialInCircle; }
  void EnsureGradientRow();
  void ReleaseGradientRow();
  void GenerateGradientTexture() const;

  BlendMode blendMode = BlendMode::Multiply;
  bool useGradient = false;
  engine::Gradient gradientEffect = engine::Gradient::Between(engine::Color::Black(), engine::Color::White());
  GradientMode gradientMode = GradientMode::Horizontal;
  int gradientRow = InvalidGradientRow;
};

}  // namespace Zorv::UI
