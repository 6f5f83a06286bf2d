// The stages that a mine is made of.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace Gameplay::Stages {

struct MineLevelData {
  std::vector<std::string> validStageIds;

  static void Describe(engine::TypeOf<MineLevelData>& type);
};

// One entry for each stage position of a mine. It doesn't choose among a position's stage ids yet.
class MineLevelMapping : public engine::Asset {
 public:
  int MineLevelCount() const { return static_cast<int>(mineLevels.size()); }

  static void Describe(engine::TypeOf<MineLevelMapping>& type);

 private:
  std::vector<MineLevelData> mineLevels;
};

}  // namespace Gameplay::Stages
