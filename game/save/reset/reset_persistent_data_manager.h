// Wipes what the game keeps outside its run. A full reset is meant to be followed by a restart of the program.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/save/reset/reset_persistent_data_handler.h"

namespace Zorv::Save {

// One of the two actions runs when every handler has answered. An error that a handler throws ends the reset.
class ResetPersistentDataManager {
 public:
  using Handlers = std::vector<std::shared_ptr<ResetPersistentDataHandler>>;
  // With the class names of the handlers that failed.
  using OnFail = engine::Action<std::vector<std::string>>;

  static void ResetData(engine::Action<> onComplete, OnFail onFail);
  static void ResetData(Handlers handlers, engine::Action<> onComplete, OnFail onFail);
};

}  // namespace Zorv::Save
