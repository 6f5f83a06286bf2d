// The figures that a run without a window prints when it ends.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/json/json.h"

namespace engine {

class RunFigures {
 public:
  // Each subsystem sets its own members of the object:
  //
  //   engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("served", state->served); };
  static Event<Json&>& Collecting() { return *collecting; }

 private:
  static inline constinit Static<Event<Json&>> collecting;
};

}  // namespace engine
