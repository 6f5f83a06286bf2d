// The nest in which pet eggs hatch.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace Gameplay::Pets {

// TODO(cosmetics): it has no slots for eggs.
class PetEggManager {
 public:
  static bool HasEgg() { return false; }
  static bool HasEggHatching() { return false; }
  static bool HasEggReady() { return false; }

  // These two with the slot's index.
  static inline engine::StaticEvent<int> OnEggAddSuccess;
  static inline engine::StaticEvent<int> OnStartEggTimerSuccess;
  // With the ids of the egg and of the pet.
  static inline engine::StaticEvent<std::string, std::string> OnEggHatched;
  // When HasEggReady changes.
  static inline engine::StaticEvent<> OnEggReadyStateChanged;
};

}  // namespace Gameplay::Pets
