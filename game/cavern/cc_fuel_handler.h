// The fuel that a run through the crystal cavern burns.
#pragma once

#include <string>
#include <vector>

namespace Events::CrystalCavern {

// TODO(events): it keeps none.
class CCFuelHandler {
 public:
  static void AddFuel(int /*amount*/, const std::vector<std::string>& /*analyticsCategories*/) {}
};

}  // namespace Events::CrystalCavern
