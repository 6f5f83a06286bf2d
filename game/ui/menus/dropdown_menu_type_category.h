// The id of a game menu.
#pragma once

#include "game/framework/ids/dropdown_variable.h"

namespace Game::UI {

struct DropdownMenuTypeCategory : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Game::UI
