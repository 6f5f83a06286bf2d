// The kit that analytics, crash reports, remote configuration and push messages all stand on.
#pragma once

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

class AppServices {
 public:
  static constexpr int kAvailable = 0;

  virtual ~AppServices() = default;

  // Answers with a status, on any thread.
  virtual void CheckAndFixDependencies(Action<int> onChecked) = 0;
  // Once the dependencies are available, and before any of the services is used.
  virtual void CreateDefaultApp() = 0;
};

}  // namespace engine
