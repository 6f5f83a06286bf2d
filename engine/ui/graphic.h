// Base of what is seen on a canvas: images and labels.
#pragma once

#include <memory>

#include "engine/base/action.h"
#include "engine/ui/canvas_drawable.h"

namespace engine {

class Material;

class Graphic : public UiComponent, public CanvasDrawable {
 public:
  engine::Color Color() const { return color; }
  void SetColor(engine::Color value) { color = value; }
  void SetOpacity(float value) { color.a = value; }

  // None is the default look.
  const std::shared_ptr<engine::Material>& Material() const { return material; }
  virtual void SetMaterial(std::shared_ptr<engine::Material> value) { material = std::move(value); }

  // Whether the pointer stops at its rectangle: images do, labels don't.
  bool BlocksInput() const { return blocksInput; }
  void SetBlocksInput(bool value) { blocksInput = value; }

  // Over unscaled time, in place of the fade before. With 0 seconds, or on an object that is off, it ends at once.
  void FadeColor(engine::Color target, float seconds, Action<> whenDone = {});
  void FadeOpacity(float target, float seconds, Action<> whenDone = {});
  // The colour stays where it got to, and nobody is told.
  void StopFade() { fade.Stop(); }

  static void Describe(TypeOf<Graphic>& type);

 protected:
  // Only an enabled one asks for room. An override calls these first.
  void WhenEnabled() override { GetRect().MarkLayoutDirty(); }
  void WhenDisabled() override { GetRect().MarkLayoutDirty(); }

  // Its colour with the material's and all that is handed down.
  engine::Color TintFor(const CanvasLook& look) const { return TintFor(look, color); }
  engine::Color TintFor(const CanvasLook& look, engine::Color own) const;

 private:
  void StartFade(Action<float> blend, float seconds, Action<> whenDone);
  static Routine Fade(Action<float> blend, float seconds, Action<> whenDone);

  engine::Color color;
  std::shared_ptr<engine::Material> material;
  bool blocksInput = true;
  RoutineHandle fade;
};

}  // namespace engine
