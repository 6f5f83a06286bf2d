// A field that names a condition.
#pragma once

#include "game/framework/helpers/dropdown_variable.h"

namespace Zorv::Conditions {

struct DropdownConditionId : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Zorv::Conditions
