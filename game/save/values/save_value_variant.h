// For classes whose objects each have save values of their own.
#pragma once

#include <string>

namespace Zorv::Save {

// The class's Describe must say so too: type.Implements<ISaveValueVariant>().
class ISaveValueVariant {
 public:
  virtual ~ISaveValueVariant() = default;

  // Follows the declared key in the keys of this object's values.
  virtual std::string SaveValueVariant() const = 0;
};

}  // namespace Zorv::Save
