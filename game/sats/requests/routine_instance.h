// Runs the routines of the sats client:  RoutineInstance::Instance()->StartRoutine(...)
#pragma once

#include "engine/scene/component.h"

namespace Zorv::Security {

class RoutineInstance : public engine::Component {
 public:
  // Made at its first use, and kept for the run.
  static engine::Ref<RoutineInstance> Instance();

  static void Describe(engine::TypeOf<RoutineInstance>& type);
};

}  // namespace Zorv::Security
