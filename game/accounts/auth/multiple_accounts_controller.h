// The choice between the device's account and the one that the games sign-in belongs to.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Authentication {

// TODO(accounts): no choice ever opens.
class MultipleAccountsController {
 public:
  // Between these two the backend's session may be another account's: nothing may be uploaded or downloaded.
  static inline engine::StaticEvent<> ResolutionStartedAction;
  static inline engine::StaticEvent<> ResolutionEndedAction;
};

}  // namespace Zorv::Authentication
