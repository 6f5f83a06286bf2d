// An item that the player is advised to wear or to level up.
#pragma once

#include <string>

namespace Data {

struct DataPowerFeedbackCosmetic {
  std::string cosmeticSlot;  // "none" for a level-up.
  std::string cosmeticId;
  int cosmeticLevel = 0;
  bool upgradeable = false;
  float progress = 0;  // Towards the next level, from 0 to 1.
};

}  // namespace Data
