// How somebody on the floor is drawn: shadow, gait and pickaxe.
#pragma once

#include "engine/draw/object_renderer.h"

namespace engine {
class Animator;
}

namespace Gameplay {

// It shows its materials' sprites, one over the other, moved by the animator's "Speed", "Working" and "Floating". All
// motion is worked out from the time when a frame is drawn, so a run without a window pays nothing for it.
class Figure : public engine::ObjectRenderer {
 public:
  enum class Hand { None, Right, Left };

  // For a layer of somebody's figure, drawn from their feet like the others. What the right hand holds takes the place
  // of the pickaxe.
  void Wear(std::shared_ptr<engine::Sprite> sprite, Hand hand = Hand::None);

  void DrawInWorld(engine::WorldPainter& world) const override;

  static void Describe(engine::TypeOf<Figure>& type);

 private:
  void DrawPickaxe(engine::WorldPainter& world, float side) const;
  void DrawTool(engine::WorldPainter& world, float side) const;
  // From -1 to 1, out of step with the neighbours.
  float Wave(double perSecond) const;
  // A place beside and above the feet as the screen shows it, in the units of upright sprites.
  engine::Vec3 FromFeet(const engine::WorldPainter& world, engine::Vec2 offset) const;

  engine::Ref<engine::Animator> animator;
  std::shared_ptr<engine::Sprite> shadow;
  std::shared_ptr<engine::Sprite> pickaxe;
  Hand heldIn = Hand::None;
  engine::Ref<Figure> tool;  // The layer that its person digs with.
};

}  // namespace Gameplay
