// The game's side of the platform's store.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Zorv::Purchasing {

// It doesn't ask the store for its products yet, and sells nothing.
class PurchasingManager {
 public:
  // Whether the catalogue with its prices has come.
  static bool HasProductInfo() { return false; }

  static engine::Event<>& ProductInfoLoadedAction() { return state->productInfoLoadedAction; }

 private:
  struct State {
    engine::Event<> productInfoLoadedAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Purchasing
