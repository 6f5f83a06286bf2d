// What a component implements to show in the world.
#pragma once

namespace engine {

class WorldPainter;

// It is asked only when a frame is drawn, while it is active and enabled, and must change nothing that the game sees.
class IWorldDrawable {
 public:
  virtual ~IWorldDrawable() = default;
  virtual void DrawInWorld(WorldPainter& world) const = 0;
};

}  // namespace engine
