// The event of a new player's first days.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/types/type_of.h"

namespace Zorv::StarterEvent {

enum class StarterEventState { Pending, Active, Concluded, Inactive };

// It never starts yet.
class StarterEventManager {
 public:
  static StarterEventState CurrentStarterEventState();

  static engine::Event<StarterEventState>& OnEventStateUpdated();

  static void Describe(engine::TypeOf<StarterEventManager>& type);

 private:
  struct State;
  static engine::Static<State> state;
};

}  // namespace Zorv::StarterEvent
