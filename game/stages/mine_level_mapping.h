// The stages that a mine is made of.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace Gameplay::Stages {

struct MineLevelData {
  std::vector<std::string> validStageIds;
  std::vector<int> stageOrder{0};  // Places in validStageIds, one for each mine; deeper mines begin it again.

  static void Describe(engine::TypeOf<MineLevelData>& type);
};

// One entry for each stage position of a mine.
class MineLevelMapping : public engine::Asset {
 public:
  int MineLevelCount() const { return static_cast<int>(mineLevels.size()); }
  const std::string& GetStageIdForMineLevel(int currentLevel, int currentMine) const;

  static void Describe(engine::TypeOf<MineLevelMapping>& type);

 private:
  std::vector<MineLevelData> mineLevels;
};

}  // namespace Gameplay::Stages
