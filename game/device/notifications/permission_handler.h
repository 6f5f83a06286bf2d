// A platform's way of asking for the permission to notify, and a screen that may go before it.
#pragma once

#include "engine/base/action.h"

namespace Zorv::Notifications::Permissions {

enum class PermissionState { Unknown, Granted, NotGranted };

// Its callbacks come on the main thread.
class IPermissionHandler {
 public:
  virtual ~IPermissionHandler() = default;

  virtual void Initialize() = 0;
  virtual bool RunsOnCurrentPlatform() const = 0;
  virtual Permissions::PermissionState PermissionState() const = 0;
  virtual bool CanQueryPermissionState() const = 0;
  virtual void RequestPermission(bool hasRequestedPreviously, const engine::Action<>& onComplete) = 0;
  virtual void RefreshState(const engine::Action<>& onComplete) = 0;
};

// Needed only where the table sets preHandlePermission. The game's own waits for its turn among the dialogs.
class IPrePermissionHandler {
 public:
  virtual ~IPrePermissionHandler() = default;

  virtual void PreHandlePermissionRequest(const engine::Action<>& onAgreed) = 0;
};

}  // namespace Zorv::Notifications::Permissions
