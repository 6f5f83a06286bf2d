// Turns the mines that the player has finished into lasting buffs.
#pragma once

#include <vector>

#include "game/economy/data/castle_section_buff.h"

namespace Gameplay::Castle {

// Nothing is saved: the buffs follow from the stage index.
class CastleSectionBuffManager {
 public:
  static void Initialise();
  static void RefreshBuffs();
  // For the map, when it hands over a finished mine's buff, which the stage index already tells of.
  static void AddBuff(const CastleSectionBuff&) { RefreshBuffs(); }

  // Buildings show their buffs, but change no value.
  static void CompileCastleBuffs(const std::vector<CastleSectionBuff>&) {}
  static void CompileProgressionMapBuffs() {}
};

}  // namespace Gameplay::Castle
