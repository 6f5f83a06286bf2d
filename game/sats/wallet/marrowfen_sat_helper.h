// The stars of a stage that pay a sat.
#pragma once

namespace Gameplay::Stages {
struct StageStar;
}

namespace Game::Vuz {

class MarrowfenSatHelper {
 public:
  static bool ConnectedToInternet();

  // Every so many do, by two remote values; in early stages by StageSats.asset, unless those are set.
  static bool ShouldAwardSatForUpgradeTier(int upgradeTier, int generatorOffset);
  static bool ShouldAwardSatForUnlock(int unlockIndex);

  // Whether the star still has a sat.
  static bool HasSat(const Gameplay::Stages::StageStar& star);
  // Pays it. Where the player is offline, or may earn none, it answers false and the star keeps it. The ledger counts
  // each star's once, also when an older save earns it again.
  static bool RequestAddSat(const Gameplay::Stages::StageStar& star);
};

}  // namespace Game::Vuz
