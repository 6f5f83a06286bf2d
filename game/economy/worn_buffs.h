// What clothes and pets add to the mine while they are worn. They lie above the mine, and hand their values in.
#pragma once

#include <string_view>

#include "engine/base/event.h"

namespace Gameplay::Cosmetics {

// Whose cosmetics count for a worker. Global is what holds for all staff; the other two add what the player or the
// helper wears.
enum class CosmeticSourceType { Global, Player, Helper };

class WornBuffs {
 public:
  using Source = double (*)(std::string_view buffId, CosmeticSourceType sourceType);

  static double Value(std::string_view buffId, CosmeticSourceType sourceType);
  // What a buff is worth with nothing worn: 1 for a factor, 0 for a chance or an amount.
  static double NeutralValue(std::string_view buffId);
  // Until somebody calls this, every value is neutral.
  static void SetSource(Source source);

  // Raised by the source.
  static inline engine::StaticEvent<> OnChanged;
};

}  // namespace Gameplay::Cosmetics
