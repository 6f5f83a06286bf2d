// The spellbook's tables: what each spell costs and does, how it looks, and the rewards on its way.
#pragma once

#include <optional>

#include "engine/math/gradient.h"
#include "game/data/store/data_asset_game_entity.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/economy/data/castle_reward.h"
#include "game/framework/conditions/dropdown_condition_id.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Artifacts {

class ArtifactDisplay;
class ArtifactDisplayIcon;

struct DropdownArtifactId : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// Prices are gems. A level adds the increments once more.
struct DataArtifactControl : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return spellID; }

  int order = 0;  // On the spellbook's screen.
  std::string spellID;
  bool defaultBuilt = false;  // Everybody has it, at level 1.
  bool isActive = false;
  double unlockHCCost = 0;
  double firstHCUpgradeCost = 0;
  float upgradeHCIncrement = 0;
  int totalUpgradeLevels = 0;
  double firstModifierValue = 0;
  double modifierUpgradeIncrement = 0;

  static void Describe(engine::TypeOf<DataArtifactControl>& type);
};

class DataAssetArtifactControls : public Zorv::Data::DataAssetGameEntity<DataArtifactControl> {
  void CheckRow(const DataArtifactControl& control) const override;
};

// Each replaces the whole row of its spell.
class DataAssetArtifactOverrides : public Zorv::Data::DataAsset<DataArtifactControl> {
 public:
  // None when the spell has no override.
  const DataArtifactControl* GetHasOverride(std::string_view artifactId) const;
};

struct DataArtifactRewardMilestone {
  // None when no reward has that alias.
  std::optional<Castle::CastleReward> GetFreeReward() const;
  std::optional<Castle::CastleReward> GetPremiumReward() const;

  int order = 0;  // Kept by the table, but its rows count in their own order, and all of them.
  std::string spellID;
  bool isActive = false;
  int unlockLevel = 0;
  std::string freeRewardType;
  float freeRewardAmount = 0;
  std::string premiumRewardType;
  float premiumRewardAmount = 0;

  static void Describe(engine::TypeOf<DataArtifactRewardMilestone>& type);
};

class DataAssetArtifactRewardMilestones : public Zorv::Data::DataAsset<DataArtifactRewardMilestone> {
  void CheckRow(const DataArtifactRewardMilestone& milestone) const override;
};

struct DataArtifactIcon {
  DropdownArtifactId spellId;
  std::shared_ptr<engine::Sprite> icon;
  std::shared_ptr<engine::Sprite> lockedIcon;
  std::shared_ptr<engine::Sprite> transparentIcon;
  engine::Gradient textGradient;
  engine::Ref<ArtifactDisplayIcon> iconTemplate;

  static void Describe(engine::TypeOf<DataArtifactIcon>& type);
};

class DataAssetArtifactIcon : public Zorv::Data::DataAsset<DataArtifactIcon> {
  void CheckRow(const DataArtifactIcon& icon) const override;
};

struct DataArtifactTemplateSelectionOption {
  // Whether its condition is on.
  bool GetShouldSelectDisplay(engine::Ref<ArtifactDisplay>& chosen) const;

  Zorv::Conditions::DropdownConditionId condition;
  engine::Ref<ArtifactDisplay> displayTemplate;

  static void Describe(engine::TypeOf<DataArtifactTemplateSelectionOption>& type);
};

// The first option whose condition is on gives the spells' cards.
struct DataArtifactTemplateSelection {
  engine::Ref<ArtifactDisplay> GetTemplate() const;

  std::vector<DataArtifactTemplateSelectionOption> options;
  engine::Ref<ArtifactDisplay> defaultTemplate;

  static void Describe(engine::TypeOf<DataArtifactTemplateSelection>& type);
};

class DataAssetArtifactTemplateSelection : public Zorv::Data::DataAssetSingleData<DataArtifactTemplateSelection> {
  void CheckRow(const DataArtifactTemplateSelection& selection) const override;
};

}  // namespace Gameplay::Artifacts
