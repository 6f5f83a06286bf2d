/*
 * Lets a scene end a completed stage by operation name: listeners of StageCompletedAction hear of
 * it first, and only then is the level left.
 */
#include "game/stages/completion/stage_helper.h"

#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"

namespace Gameplay::Stages {

void StageHelper::CompleteStage() {
  StageCompletedAction().Raise();
  StageManager::LeaveLevel();
}

void StageHelper::Describe(engine::TypeOf<StageHelper>& type) {
  type.Base<engine::Component>().Operation("CompleteStage", &StageHelper::CompleteStage);
}
static const engine::Registered<StageHelper> registered;

}  // namespace Gameplay::Stages
