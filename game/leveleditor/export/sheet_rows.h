// The rows of the three sheets. Each column is the field of its name.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace LevelEditor {

struct LevelEditorProductStageData {
  std::string stageID;
  std::string productID;
  bool defaultBuilt = false;
  bool isActive = true;
  int productLevelOffset = 0;
  float costModifier = 1;
  float processTimeModifier = 1;
  float unlockTime = 0;

  static void Describe(engine::TypeOf<LevelEditorProductStageData>& type);
};

// One star of a product, with up to three rewards.
struct LevelEditorRewardStageData {
  std::string stageID;
  std::string productID;
  int starNumber = 0;
  int unlockLevel = 0;
  std::string reward1;
  float reward1Amount = 0;
  float reward1UnlockTime = 0;
  std::string reward2;
  float reward2Amount = 0;
  float reward2UnlockTime = 0;
  std::string reward3;
  float reward3Amount = 0;
  float reward3UnlockTime = 0;

  static void Describe(engine::TypeOf<LevelEditorRewardStageData>& type);
};

struct LevelEditorUnlockStageData {
  int stage = 0;
  int order = 0;
  std::string name;
  bool defaultBuilt = false;
  bool isActive = true;  // Without a column.
  std::string stageID;
  std::string globalUpgradeID;
  std::string productID;
  bool affectsAllProducts = false;
  float unlockValue = 0;
  int unlockCost = 0;

  static void Describe(engine::TypeOf<LevelEditorUnlockStageData>& type);
};

}  // namespace LevelEditor
