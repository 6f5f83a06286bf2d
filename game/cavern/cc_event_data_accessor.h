// The numbers of the crystal cavern event.
#pragma once

namespace Events::CrystalCavern {

// TODO(events): answers as for a new player.
class CCEventDataAccessor {
 public:
  static double DefaultEventCurrency() { return 0; }
  static double DefaultEventXp() { return 0; }
};

}  // namespace Events::CrystalCavern
