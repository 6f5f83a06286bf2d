// Runs routines for code that owns no component:  PersistentRoutineHost::Instance()->StartRoutine(...)
#pragma once

#include "engine/scene/component.h"

namespace Zorv::Lifecycle {

class PersistentRoutineHost : public engine::Component {
 public:
  // Made on first use, so that a start-up hook may ask for it before the host's own hook has run.
  static engine::Ref<PersistentRoutineHost> Instance();

  static void Initialize();
  static void Describe(engine::TypeOf<PersistentRoutineHost>& type);
};

}  // namespace Zorv::Lifecycle
