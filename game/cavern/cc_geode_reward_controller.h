// The geodes that wait to be cracked.
#pragma once

#include <string>

namespace Events::CrystalCavern {

// TODO(events): it keeps none.
class CCGeodeRewardController {
 public:
  static std::string DefaultGeodeId() { return "event_geode01"; }
  static void AddGeodes(int /*count*/) {}
};

}  // namespace Events::CrystalCavern
