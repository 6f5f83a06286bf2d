// Draws the frame: the world through the main camera, and the canvases over it.
#pragma once

#include "engine/base/event.h"
#include "engine/math/rect.h"

namespace engine {

class Camera;
class Painter;
class Texture;

// It keeps no list of what there is to draw, so a run that draws no frame pays nothing for it.
class Renderer {
 public:
  // The game as it is now, at the screen's size. The picture lasts until the next one is drawn.
  static const Texture& DrawFrame();
  // What a camera sees now, on or off, over its background, which may be clear. Having no target is an error.
  static void DrawToTarget(const Camera& camera);

  // Raised in each drawn frame before the world is painted. Whoever will cover a part of it wholly sets that, in
  // pixels.
  static Event<Rect&>& AskingWhatIsHidden();
  // Raised in each drawn frame once the world is painted: the canvases' turn.
  static Event<Painter&>& WorldDrawn();
};

}  // namespace engine
