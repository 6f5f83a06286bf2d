// How somebody on the gallery's floor looks: shadow, gait, pickaxe, load and wish.
#pragma once

#include <memory>
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/draw/world_drawable.h"
#include "engine/navigation/walker.h"

namespace app {

// All its motion is worked out from the time when a frame is drawn, so a run without a window pays nothing for it.
class MarketFigure : public engine::Component, public engine::IWorldDrawable {
 public:
  using Picture = std::shared_ptr<engine::Sprite>;

  void PickLook();
  void SetDigging(bool value) { isDigging = value; }
  // None for empty hands, or for no bubble.
  void Carry(Picture picture);
  void Wish(Picture picture);
  // A coin flies up.
  void Pay();

  void DrawInWorld(engine::WorldPainter& world) const override;

  static void Describe(engine::TypeOf<MarketFigure>& type);

 private:
  void DrawPickaxe(engine::WorldPainter& world, float side) const;
  void DrawWish(engine::WorldPainter& world) const;
  void DrawCoin(engine::WorldPainter& world) const;
  // A place beside and above the feet as the screen shows it, in the units of upright sprites.
  engine::Vec3 FromFeet(const engine::WorldPainter& world, engine::Vec2 offset) const;

  engine::Ref<engine::Walker> walker;
  std::vector<Picture> looks;
  Picture shadow;
  Picture pickaxe;
  Picture bubble;
  Picture coin;

  Picture look;
  float phase = 0;  // Keeps neighbours out of step.
  bool isDigging = false;
  Picture load;
  double loadedAt = 0;
  Picture wish;
  double wishedAt = 0;
  double paidAt = -1e9;
};

}  // namespace app
