// The second store of gems, which fills by itself and is bought with money.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Economy {

// Nothing is put into it yet.
class PiggyBankHandler {
 public:
  static bool IsFull() { return false; }

  static inline engine::StaticEvent<> OnValueUpdated;
};

}  // namespace Gameplay::Economy
