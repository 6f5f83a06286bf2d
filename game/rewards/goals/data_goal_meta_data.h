// A detail of a goal or of a counted activity, such as which boost it was.
#pragma once

#include <string>

namespace Gameplay::Goals {

struct DataGoalMetaData {
  std::string tag;
  std::string serializedValue;
};

}  // namespace Gameplay::Goals
