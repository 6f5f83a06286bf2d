// The player's place in the game: one counter of stages that runs across all mines.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/types/type_of.h"

namespace Gameplay::Stages {

// It only keeps the counter: it loads no stage and raises none of its events yet.
class StageManager {
 public:
  static int RawCurrentStage();
  // The stage within the mine, and the mine. Until "Runtime/MineLevelData" lists a mine's stages, the first has no end.
  static int CurrentStage();
  static int CurrentMine();

  static void ApplyStageComplete();

  // When the player has moved on to another stage.
  static engine::Event<>& OnStageChanged();
  // When a stage's scene starts to load.
  static engine::Event<>& OnStageChangeComplete();
  // When it has loaded.
  static engine::Event<>& OnStageSceneLoaded();

  static void Describe(engine::TypeOf<StageManager>& type);

 private:
  struct State;
  static engine::Static<State> state;
};

}  // namespace Gameplay::Stages
