// One step of the hub's start.
#pragma once

#include "engine/base/action.h"

namespace Zorv::EarningHub {

// A component of the hub's object. The hub is ready when each of its steps has called back, at once or later.
class IEarnHubInitializer {
 public:
  virtual ~IEarnHubInitializer() = default;
  virtual void OnEarnHubInitialized(engine::Action<> onCompleted) = 0;
};

}  // namespace Zorv::EarningHub
