// The name of each global unlock, and the line that says what it does.
#pragma once

#include <string>

namespace Data {
struct DataStageUnlock;
}

namespace Gameplay::Economy {

// A new worker or customer is named at random, and keeps the name until the stage is completed.
class LocalizationGlobalUnlocksManager {
 public:
  static std::string GetHeaderText(int unlockIndex);
  static std::string GetHeaderText(const ::Data::DataStageUnlock& unlock);
  static std::string GetSubheaderText(int unlockIndex);
  static std::string GetSubheaderText(const ::Data::DataStageUnlock& unlock);
};

}  // namespace Gameplay::Economy
