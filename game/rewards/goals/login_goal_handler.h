// The goal of coming back.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Goals {

// TODO(rewards): it counts no logins.
class LoginGoalHandler {
 public:
  static void RequestProgress() { OnRequestProgress().Raise(); }

  static inline engine::StaticEvent<> OnRequestProgress;
};

}  // namespace Gameplay::Goals
