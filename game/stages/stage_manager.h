// The player's place in the game: one counter of stages that runs across all mines.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace engine {
class Scene;
}

namespace Gameplay::Stages {

// A second after the boot scene it loads the interface and the player's stage.
// TODO(stages): it doesn't lead from one stage to the next.
class StageManager {
 public:
  static int RawCurrentStage();
  static int OverallStageIndex() { return RawCurrentStage(); }
  // The stage within the mine.
  static int CurrentStage();
  static int ClampedCurrentStage() { return CurrentStage(); }
  static int NextStage();
  // Mines go on without end; after the last one their names and looks begin again.
  static int CurrentMine();
  static int ClampedCurrentMine();
  static std::string CurrentStageId();
  // What the depth of the mine makes of prices; never below 1.
  static double GetMineDepthCostMultiplier();

  static int GetOverallStageIndex(int mineIndex, int stageIndex);
  static std::string GetIdForStage(int mineIndex, int levelIndex);

  static int LastLoadedStage();
  // Whether the last load entered a stage that the player hadn't seen.
  static bool HasOpenedOnNewStage();
  // Until the run's first stage is asked for.
  static bool IsSessionFirstLoad();

  static void ApplyStageComplete();

  // When a stage was completed and the index has advanced.
  static inline engine::StaticEvent<> OnStageComplete;
  // When the player has moved on to another stage.
  static inline engine::StaticEvent<> OnStageChanged;
  // When the boot scene leads into the game again, as after a reset.
  static inline engine::StaticEvent<> OnReloadGame;
  // When a stage's scene starts to load, but for the run's first.
  static inline engine::StaticEvent<> OnStageChangeComplete;
  // When it has loaded.
  static inline engine::StaticEvent<> OnStageSceneLoaded;

  static void Initialise();

 private:
  static void OnLoadScene(const engine::Scene& scene);
  static void ContinueFromBoot();
};

}  // namespace Gameplay::Stages
