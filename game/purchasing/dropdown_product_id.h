// Fields that name a product of the app store.
#pragma once

#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::Purchasing {

struct DropdownProductId : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Zorv::Purchasing
