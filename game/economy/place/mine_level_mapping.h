// The stages that a mine is made of.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace Gameplay::Stages {

struct MineLevelData {
  const std::vector<int>& StageOrder() const { return stageOrder; }
  // For whoever prepares the asset: rounds through all ids, the first in order and the rest shuffled, and no id twice
  // in a row.
  void GenerateStageOrder(int iterationCount, int iterationsBeforeRandomisation);

  std::vector<std::string> validStageIds;
  std::vector<int> stageOrder{0};  // Places in validStageIds, one for each mine; deeper mines begin it again.
  bool useSequentially = false;    // A note among authors.

  static void Describe(engine::TypeOf<MineLevelData>& type);
};

// One entry for each stage position of a mine.
class MineLevelMapping : public engine::Asset {
 public:
  int MineLevelCount() const { return static_cast<int>(mineLevels.size()); }
  const std::string& GetStageIdForMineLevel(int currentLevel, int currentMine) const;
  // The first position that may show it, or -1.
  int GetMineLevelFromStageId(const std::string& stageId) const;

  static void Describe(engine::TypeOf<MineLevelMapping>& type);

 private:
  std::vector<MineLevelData> mineLevels;
};

}  // namespace Gameplay::Stages
