// Which purchases on the floor pay a sat.
#pragma once

namespace Game::Vuz {

class MarrowfenSatHelper {
 public:
  static bool ConnectedToInternet();

  // Every so many do, by two remote values.
  static bool ShouldAwardSatForUpgradeTier(int upgradeTier, int generatorOffset);
  static bool ShouldAwardSatForUnlock(int unlockIndex);

  // One sat, for a player who is online and may earn some.
  static void RequestAddSatFromUpgrade();
  static void RequestAddSatFromUnlock();
};

}  // namespace Game::Vuz
