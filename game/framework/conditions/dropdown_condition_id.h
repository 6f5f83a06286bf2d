// Fields that name a condition.
#pragma once

#include "game/framework/ids/dropdown_variable.h"
#include "game/framework/ids/field_value_select_attribute.h"

namespace Zorv::Conditions {

struct DropdownConditionId : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// Marks for a plain text field that holds a condition's id.
struct ConditionIdFieldAttribute : Helper::FieldValueSelectAttribute {};
struct FieldValueSelectConditionIdAttribute : Helper::FieldValueSelectAttribute {};

}  // namespace Zorv::Conditions
