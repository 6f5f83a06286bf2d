// The game's side of the platform's store.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Purchasing {

// TODO(store): it doesn't ask the store for its products, and sells nothing.
class PurchasingManager {
 public:
  // Whether the catalogue with its prices has come.
  static bool HasProductInfo() { return false; }

  static inline engine::StaticEvent<> ProductInfoLoadedAction;
};

}  // namespace Zorv::Purchasing
