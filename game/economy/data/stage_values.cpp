#include "game/economy/data/stage_values.h"

#include "game/economy/place/stage_manager.h"

namespace Data {

double StageValues::For(const std::string& stageId, double otherwise) const {
  const double* own = TryGetValue(stageId);
  return own ? *own : otherwise;
}

double ValueOfCurrentStage(const StageValues& values, const StageValues& ofLaterMines, double otherwise) {
  using Gameplay::Stages::StageManager;
  const std::string stageId = StageManager::CurrentStageId();
  const double value = values.For(stageId, otherwise);
  return StageManager::CurrentMine() > 0 ? ofLaterMines.For(stageId, value) : value;
}

}  // namespace Data
