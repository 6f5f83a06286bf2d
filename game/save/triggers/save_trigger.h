// Decides by itself when the whole game should be saved.
#pragma once

#include "engine/base/action.h"

namespace Zorv::Save {

// The SaveManager makes one of every registered class that derives from this.
class SaveTrigger : public engine::Trackable {
 public:
  virtual void Initialize(engine::Action<> triggerSaveAction) = 0;
};

}  // namespace Zorv::Save
