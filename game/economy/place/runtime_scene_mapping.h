// The scenes that can show each stage, with its name and icon.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Stages {

struct StageData {
  std::string StageId;
  std::vector<int> PossibleSceneIndexes;
  std::string LocationNameId;
  std::shared_ptr<engine::Sprite> StageIcon;

  static void Describe(engine::TypeOf<StageData>& type);
};

class RuntimeSceneMapping : public engine::Asset {
 public:
  // A build index, always the same for one stage of one mine. An id without an entry is an error.
  int GetSceneForStage(const std::string& stageId, int stageIndex, int mineIndex) const;
  // By a stage's place in the list, or by its id.
  const std::shared_ptr<engine::Sprite>& GetIconForStage(int stageIndex) const;
  const std::shared_ptr<engine::Sprite>& GetIconForStage(const std::string& stageId) const;
  const std::string& GetStageLocationNameId(int stageIndex) const { return stageDatas.at(stageIndex).LocationNameId; }
  void SetStageMapping(std::vector<StageData> stages) { stageDatas = std::move(stages); }

  static void Describe(engine::TypeOf<RuntimeSceneMapping>& type);

 private:
  const StageData& StageWithId(const std::string& stageId) const;

  std::vector<StageData> stageDatas;
};

}  // namespace Gameplay::Stages
