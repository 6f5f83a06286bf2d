// The helper whom the player hires for a while.
#pragma once

#include "engine/base/event.h"

namespace Game::Social {

// TODO(social): nobody can be hired.
class SocialHelperManager {
 public:
  static bool AnyHelperActive() { return false; }

  static inline engine::StaticEvent<> OnHelperHired;
  // Asks the floor for the helper's worker; true when the helper was hired just now.
  static inline engine::StaticEvent<bool> OnRequestSpawnWorker;
  // Asks the floor to take that worker away, and then to call the action.
  static inline engine::StaticEvent<engine::Action<>> OnRequestRemoveWorker;
};

}  // namespace Game::Social
