// The nest in which pet eggs hatch.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Gameplay::Pets {

// It has no slots for eggs yet.
class PetEggManager {
 public:
  static bool HasEgg() { return false; }
  static bool HasEggHatching() { return false; }
  static bool HasEggReady() { return false; }

  // These two with the slot's index.
  static engine::Event<int>& OnEggAddSuccess() { return state->onEggAddSuccess; }
  static engine::Event<int>& OnStartEggTimerSuccess() { return state->onStartEggTimerSuccess; }
  // With the ids of the egg and of the pet.
  static engine::Event<std::string, std::string>& OnEggHatched() { return state->onEggHatched; }
  // When HasEggReady changes.
  static engine::Event<>& OnEggReadyStateChanged() { return state->onEggReadyStateChanged; }

 private:
  struct State {
    engine::Event<int> onEggAddSuccess;
    engine::Event<int> onStartEggTimerSuccess;
    engine::Event<std::string, std::string> onEggHatched;
    engine::Event<> onEggReadyStateChanged;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::Pets
