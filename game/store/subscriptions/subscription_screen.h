// The screen that offers the pass.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Purchasing {

// TODO(store): it is no screen yet.
class SubscriptionScreen {
 public:
  static inline engine::StaticEvent<> OnScreenOpened;
};

}  // namespace Zorv::Purchasing
