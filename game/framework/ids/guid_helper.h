// Short random identifiers. Only their length makes a repeat unlikely, and they are no secrets.
#pragma once

#include <string>

namespace Zorv::Helper::GUIDHelper {

// Of capitals and digits.
std::string CreateAlphanumericGUID(int length);
std::string CreateNumericGUID(int length);

}  // namespace Zorv::Helper::GUIDHelper
