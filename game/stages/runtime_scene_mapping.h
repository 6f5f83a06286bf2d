// The scenes that can show each stage.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace Gameplay::Stages {

// TODO(stages): no icon or location name.
struct StageData {
  std::string StageId;
  std::vector<int> PossibleSceneIndexes;

  static void Describe(engine::TypeOf<StageData>& type);
};

class RuntimeSceneMapping : public engine::Asset {
 public:
  // A build index, always the same for one stage of one mine. An id without an entry is an error.
  int GetSceneForStage(const std::string& stageId, int stageIndex, int mineIndex) const;

  static void Describe(engine::TypeOf<RuntimeSceneMapping>& type);

 private:
  std::vector<StageData> stageDatas;
};

}  // namespace Gameplay::Stages
