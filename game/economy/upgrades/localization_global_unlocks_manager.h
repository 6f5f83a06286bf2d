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
  // So many names have a face each, and the next begin with the first face again. A stage draws its workers' names from
  // different faces, as long as there are any.
  static constexpr int WorkerFaces = 8;

  // The place of the name among all that it was drawn from.
  static int GetNameIndex(int unlockIndex);
  static std::string GetHeaderText(int unlockIndex);
  static std::string GetHeaderText(const ::Data::DataStageUnlock& unlock);
  static std::string GetSubheaderText(int unlockIndex);
  static std::string GetSubheaderText(const ::Data::DataStageUnlock& unlock);
};

}  // namespace Gameplay::Economy
