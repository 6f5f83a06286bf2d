// Whether one platform asks the player for the permission to track, and the advertising id that it gives.
#pragma once

#include <optional>
#include <string>

#include "engine/base/action.h"
#include "engine/platform/app_facts.h"

namespace Zorv::Privacy::Tracking {

// A family: the first member that serves the running platform is used.
class AppTrackingPlatform {
 public:
  virtual ~AppTrackingPlatform() = default;

  virtual engine::RuntimePlatform RuntimePlatform() const = 0;
  virtual bool RequiresPermission() const = 0;
  virtual bool HasRequestedPermission() const = 0;
  virtual bool HasGrantedPermission() const = 0;
  virtual std::optional<std::string> AdvertisingId() const = 0;
  virtual void Initialize() = 0;
  virtual void RequestPermission(engine::Action<> onComplete) = 0;
  virtual bool TryResetState() = 0;
};

}  // namespace Zorv::Privacy::Tracking
