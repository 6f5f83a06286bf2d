// The id of a category of cosmetics, such as "category_head".
#pragma once

#include "game/framework/ids/dropdown_variable.h"

namespace Gameplay::Cosmetics {

struct DropdownCosmeticTypeId : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Gameplay::Cosmetics
