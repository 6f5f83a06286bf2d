// The second store of gems, which fills by itself and is bought with money.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Economy {

// TODO(floor): nothing is put into it.
class PiggyBankHandler {
 public:
  static bool IsFull() { return false; }

  static inline engine::StaticEvent<> OnValueUpdated;
};

}  // namespace Gameplay::Economy
