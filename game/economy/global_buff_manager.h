// Where every system that raises or lowers a factor of the whole floor puts its share, and where the floor reads it.
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "ids/buff_id.h"

namespace Gameplay::Economy {

enum class BuffStackingType { Multiplicative, Additive };

// Nothing is saved: each source applies its share again at its start. An id that isn't a BuffID is an error.
class GlobalBuffManager {
 public:
  static void Initialise();

  static BuffStackingType GetBuffStackingType(std::string_view buffId);
  // The product or the sum of its sources: without any, 1 or 0.
  static double GetBuff(std::string_view buffId, bool includeDebuffs);
  static double GetDebuff(std::string_view debuffId);
  // 0 for an unknown source or id.
  static double GetBuffFromSource(std::string_view buffId, std::string_view source);

  // A source has one value for each id, the latest.
  static void ApplyBuff(std::string_view buffId, std::string_view sourceId, double value);
  static void ApplyDebuff(std::string_view debuffId, std::string_view sourceId, double value);
  static void RemoveBuff(std::string_view buffId, std::string_view sourceId);

  static inline engine::StaticEvent<> OnBuffsModified;
};

}  // namespace Gameplay::Economy
