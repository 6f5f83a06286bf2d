// Tells the camera and the floor whether a touch is meant for the interface.
#pragma once

#include "engine/scene/component.h"

namespace Game::UI {

// Stands beside a Canvas, which counts from its first frame on.
class CanvasHitDetector : public engine::Component {
 public:
  static bool IsPointerOverUI();

  static void Describe(engine::TypeOf<CanvasHitDetector>& type);

 private:
  void WhenStarted() override;
  void WhenDestroyed() override;
};

}  // namespace Game::UI
