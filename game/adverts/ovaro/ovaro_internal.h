// Runs the routines of the Ovaro layer:  OvaroInternal::Instance().StartRoutine(...)
#pragma once

#include "engine/scene/component.h"

namespace Zorv::Adverts {

class OvaroInternal : public engine::Component {
 public:
  // Made when there is none, and kept across scenes.
  static OvaroInternal& Instance();

  static void Describe(engine::TypeOf<OvaroInternal>& type);
};

}  // namespace Zorv::Adverts
