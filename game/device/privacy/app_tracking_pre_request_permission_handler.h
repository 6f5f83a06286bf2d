// How the game explains, on a screen of its own, why the system is about to ask for the permission to track.
#pragma once

#include "engine/base/action.h"

namespace Zorv::Privacy {

// The program has one registered class derived from it, or none.
class AppTrackingPreRequestPermissionHandler {
 public:
  virtual ~AppTrackingPreRequestPermissionHandler() = default;

  virtual void DisplayPreRequest(engine::Action<> onComplete) = 0;
};

}  // namespace Zorv::Privacy
