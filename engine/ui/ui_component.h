// Base of the components that live in a rectangle on a canvas.
#pragma once

#include "engine/draw/affine.h"
#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "engine/ui/ui_rect.h"

namespace engine {

// What is handed down the tree while a canvas is drawn.
struct CanvasLook {
  Affine toPixels;  // From the object's local space.
  Color tint;       // Its alpha is the opacity.
};

class UiComponent : public Component {
 public:
  // Added to the object if the scene gave it none.
  UiRect& GetRect() const;

  // The room that it needs when it may be that wide, which can be infinite.
  virtual Vec2 ContentSize(float /*width*/) const { return {}; }
  // Changes how its object and everything below it is drawn, but not where it is hit.
  virtual void Adjust(CanvasLook& /*look*/) const {}

  static void Describe(TypeOf<UiComponent>& type);

 protected:
  // An override calls this one first.
  void WhenCreated() override { GetRect(); }

 private:
  mutable Ref<UiRect> ownRect;
};

}  // namespace engine
