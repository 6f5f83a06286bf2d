// The rows of the tables of cosmetic items: what each is, how it grows, and how it looks.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/types/type_of.h"
#include "game/data/store/data_game_entity.h"

namespace engine {
class Object;
class Sprite;
}  // namespace engine

namespace Gameplay::Cosmetics {

struct DataCosmeticControl : Zorv::Data::DataGameEntity {
  // One buff of the item. Its strength follows from the item's rarity and level.
  struct Buff {
    std::string id;             // One of DataIdsCosmeticBuffID; empty for none.
    bool allStaff = false;      // Otherwise it helps whoever wears the item.
    float extraMultiplier = 0;  // Added to the level's value.
  };

  std::string GetItemId() const override { return cosmeticID; }
  // The buffs that have an id, in their order.
  std::vector<Buff> Buffs() const;

  std::string cosmeticID;  // Also the id of its name's text; a pet's ends in "_name".
  int order = 0;
  std::string set;  // The name of a CosmeticPackSet.
  std::string cosmeticCategory;
  std::string rarityID;
  bool defaultBuilt = false;
  bool isActive = false;  // Otherwise nobody can get it yet.
  std::string buff01;
  bool buff01AllStaff = false;
  float buff01ExtraMultiplier = 0;
  std::string buff02;
  bool buff02AllStaff = false;
  float buff02ExtraMultiplier = 0;
  std::string buff03;
  bool buff03AllStaff = false;
  float buff03ExtraMultiplier = 0;
  std::string buff04;
  bool buff04AllStaff = false;
  float buff04ExtraMultiplier = 0;
  std::string buff05;
  bool buff05AllStaff = false;
  float buff05ExtraMultiplier = 0;

  static void Describe(engine::TypeOf<DataCosmeticControl>& type);
};

// One level of a rarity. The rows of a rarity are its levels in order, from level 0. Each column of a buff is named
// after it, and found by that name.
struct DataCosmeticLevel : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return rarityID; }

  std::string rarityID;
  int cosmeticLevel = 0;
  bool defaultBuilt = false;
  bool isActive = false;
  int xpTotal = 0;  // What a copy at this level is worth.
  double buffAllProfit = 0;
  double buffWalkSpeed = 0;
  double buffPerfectChance = 0;
  double buffProductSpeed = 0;
  double buffOrderSpeed = 0;
  double buffInstantPrep = 0;
  double buffInstantOrder = 0;
  double buffDoubleOrder = 0;
  double buffDoublePrep = 0;

  static void Describe(engine::TypeOf<DataCosmeticLevel>& type);
};

// What a level adds when its rarity defines none so high.
enum class CosmeticBuffScalingMode { CapAtLevelZero, CapAtMaxValue, Uncapped };

enum class UpgradeCurveType { linear, pow, exp };

struct DataCosmeticBuffScalingOverride {
  std::string buffId;
  CosmeticBuffScalingMode scalingMode{};

  static void Describe(engine::TypeOf<DataCosmeticBuffScalingOverride>& type);
};

struct DataCosmeticLevelScaling {
  int levelCap = 0;
  UpgradeCurveType xpScalingCurveType{};
  float xpScalingValue = 0;
  CosmeticBuffScalingMode defaultScalingMode = CosmeticBuffScalingMode::CapAtMaxValue;
  std::vector<DataCosmeticBuffScalingOverride> scalingOverrides;

  static void Describe(engine::TypeOf<DataCosmeticLevelScaling>& type);
};

// One drawing is both the icon and the layer that the character wears.
struct DataCosmeticVisual : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return cosmeticIdentifier; }

  std::string cosmeticIdentifier;
  std::shared_ptr<engine::Sprite> icon;
  engine::Ref<engine::Object> templateObject;
  bool shouldSpawnObject = true;

  static void Describe(engine::TypeOf<DataCosmeticVisual>& type);
};

// The hats that leave no room for the helmet, and those that cover the whole head.
struct DataCosmeticRemoveHat {
  std::vector<std::string> removeHelmetForTheseHats;
  std::vector<std::string> removeHeadForTheseHats;

  static void Describe(engine::TypeOf<DataCosmeticRemoveHat>& type);
};

}  // namespace Gameplay::Cosmetics
