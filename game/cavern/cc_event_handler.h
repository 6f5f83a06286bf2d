// Something that must happen when the player goes into the crystal cavern event, or comes back.
#pragma once

#include "engine/types/describe.h"

namespace Events::CrystalCavern {

// The event makes one of every registered class that derives from this. The second of each pair runs once all is saved.
class CCEventHandler {
 public:
  virtual ~CCEventHandler() = default;

  virtual void PreEnterEventMode() {}
  virtual void EnterEventMode() {}
  virtual void PreExitEventMode() {}
  virtual void ExitEventMode() {}

  static void Describe(engine::TypeOf<CCEventHandler>&) {}
};

}  // namespace Events::CrystalCavern
