// An item that the player is advised to wear or to level up.
#pragma once

#include <string>

namespace Data {

struct DataPowerFeedbackCosmetic {
  std::string cosmeticSlot;  // "none" for a level-up.
  std::string cosmeticId;
};

}  // namespace Data
