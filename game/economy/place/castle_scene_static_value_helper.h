// What the map and the castle are told of the stage that the player left.
#pragma once

#include <string>

#include "engine/base/static.h"

namespace Gameplay::Castle {

// The values last until the next visit, and aren't saved.
class CastleSceneStaticValueHelper {
 public:
  static void SetCurrentStageValues(int stage, std::string localisedName, int clampedStage, bool isNewStage,
                                    bool isFinalLevel) {
    *values = {stage, std::move(localisedName), clampedStage, isNewStage, isFinalLevel};
  }

  // Across all mines, and within its own; both from 0.
  static int& CurrentStage() { return values->stage; }
  static int& ClampedCurrentStage() { return values->clampedStage; }
  static std::string& CurrentStageName() { return values->name; }
  static bool& IsNewStage() { return values->isNewStage; }
  static bool& IsFinalLevel() { return values->isFinalLevel; }

 private:
  struct Values {
    int stage;
    std::string name;
    int clampedStage;
    bool isNewStage;
    bool isFinalLevel;
  };
  static inline constinit engine::Static<Values> values;
};

}  // namespace Gameplay::Castle
