// Who comes with which unlock: one name has one face, in the list of unlocks, in a goal and on every stage's floor.
#pragma once

#include <memory>
#include <vector>

namespace engine {
class Object;
class Sprite;
}  // namespace engine

namespace Gameplay::Cosmetics {

class MinerLooks {
 public:
  // The stage's own miners have the looks that are left over.
  static int OfOwnMiner(int index);
  static int OfUnlock(int unlockIndex);
  // That of each miner whom the collected unlocks have brought, in the order of their coming.
  static std::vector<int> OfHired();

  // A worker without a choice of looks keeps the one that it has.
  static void Dress(engine::Object& worker, int look);
};

}  // namespace Gameplay::Cosmetics
