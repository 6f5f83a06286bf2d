// For the renderer of an object that is made after its stage was dressed.
#pragma once

#include "game/stages/decor/material_setters.h"

namespace Gameplay::Stages {

class InstanceMaterialSetter : public PlaceholderSetter {
 public:
  static void Describe(engine::TypeOf<InstanceMaterialSetter>& type);

 private:
  void WhenStarted() override;
};

}  // namespace Gameplay::Stages
