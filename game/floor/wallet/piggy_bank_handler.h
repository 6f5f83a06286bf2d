// The second store of gems, which fills by itself and is bought with money.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Gameplay::Economy {

// Nothing is put into it yet.
class PiggyBankHandler {
 public:
  static bool IsFull() { return false; }

  static engine::Event<>& OnValueUpdated() { return state->onValueUpdated; }

 private:
  struct State {
    engine::Event<> onValueUpdated;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::Economy
