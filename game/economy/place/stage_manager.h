// The player's place in the game: one counter of stages that runs across all mines.
#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"

namespace engine {
class Scene;
class Sprite;
}  // namespace engine

namespace Gameplay::Stages {

class MineLevelMapping;
class RuntimeSceneMapping;

// A second after the boot scene it loads the interface and the player's stage.
class StageManager {
 public:
  static constexpr int kInterfaceScene = 1;
  static constexpr std::string_view CastleSceneName = "MineProgressionMap";

  static const MineLevelMapping& MineData();
  static const RuntimeSceneMapping& StageData();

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
  // The position within a mine, or -1.
  static int GetStageIndexFromId(const std::string& id);
  static std::shared_ptr<engine::Sprite> GetLevelIcon(int index);
  // The current mine's name, and that of the position in it.
  static std::string GetLocationName(int stageIndex);

  static int LastLoadedStage();
  // From a stage's completion until the next one's floor.
  static bool IsBetweenStages() { return LastLoadedStage() != CurrentStage(); }
  // Whether the last load entered a stage that the player hadn't seen.
  static bool HasOpenedOnNewStage();
  static void SetHasOpenedOnNewStage(bool value);
  // Until the run's first stage is asked for.
  static bool IsSessionFirstLoad();
  // From the boot scene until the player's stage has loaded, which is when conditions learn where the player is.
  static bool IsArriving();

  // The road from one stage to the next, in its order. Should the game be saved or end after the first step,
  // OnStageChanged doesn't wait for the second.
  static void ApplyStageComplete();
  static void LeaveLevel();
  static void LoadCurrentStage(bool loadUiScene = true);

  // Fades to the map, and runs the action under the cover.
  static void LoadCastle(const engine::Action<>& transitionAction = {});
  static void LoadLevel(const std::string& stageId, bool loadUiScene);
  // For trying out a stage, before the game starts: the player finds that scene in place of his own stage, and opens it
  // anew. From the next stage on the game is itself again.
  static void TryOut(std::string stageScene);

  // When a stage was completed and the index has advanced.
  static inline engine::StaticEvent<> OnStageComplete;
  // Raised before OnStageComplete, when that stage was the last of its mine.
  static inline engine::StaticEvent<> OnMineComplete;
  // When the player has moved on to another stage; often twice for one move.
  static inline engine::StaticEvent<> OnStageChanged;
  // When the boot scene leads into the game again, as after a reset.
  static inline engine::StaticEvent<> OnReloadGame;
  // When a stage's scene starts to load, but for the run's first. The event's own name says otherwise.
  static engine::Event<>& OnStageLoadStarted() { return OnStageChangeComplete(); }
  static inline engine::StaticEvent<> OnStageChangeComplete;
  // When it has loaded.
  static inline engine::StaticEvent<> OnStageSceneLoaded;

  static void Initialise();

 private:
  static void OnLoadScene(const engine::Scene& scene);
  static void ContinueFromBoot();
};

}  // namespace Gameplay::Stages
