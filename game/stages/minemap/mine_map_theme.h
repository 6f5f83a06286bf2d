// How the map shows the mines of one environment theme.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace Gameplay::Stages {

// TODO(stages): it has no scenery, ground, deposits or colours.
struct MineMapTheme {
  std::string themeId;

  static void Describe(engine::TypeOf<MineMapTheme>& type);
};

}  // namespace Gameplay::Stages
