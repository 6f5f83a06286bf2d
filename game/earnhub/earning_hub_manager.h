// The hub of offers that pay sats.
#pragma once

#include "engine/base/event.h"

namespace Zorv::EarningHub {

// TODO(earnhub): it never opens.
class EarningHubManager {
 public:
  static bool IsDisplayingEarnhub() { return false; }

  // When the hub or its web page opens, and when it is closed by force.
  static inline engine::StaticEvent<> DisplayStateChangeAction;
};

}  // namespace Zorv::EarningHub
