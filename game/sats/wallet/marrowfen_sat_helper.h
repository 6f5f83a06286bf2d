// Which purchases on the floor pay a sat.
#pragma once

#include <string>

namespace Game::Vuz {

class MarrowfenSatHelper {
 public:
  static bool ConnectedToInternet();

  // Every so many do, by two remote values; in early stages by StageSats.asset, unless those are set.
  static bool ShouldAwardSatForUpgradeTier(int upgradeTier, int generatorOffset);
  static bool ShouldAwardSatForUnlock(int unlockIndex);

  // One sat, for a player who is online and may earn some. The ledger counts each star's once, also when an older save
  // earns it again.
  static void RequestAddSatFromUpgrade(const std::string& starId);
  static void RequestAddSatFromUnlock(const std::string& starId);
};

}  // namespace Game::Vuz
