// The rows of the castle's tables.
#pragma once

#include <memory>

#include "game/economy/data/castle_section_buff.h"
#include "game/framework/ids/dropdown_variable.h"
#include "game/rewards/castle_reward_controller.h"
#include "game/rewards/gated_content_type.h"

namespace Gameplay::Castle {

// One building of the castle. Its buildingID ties it to the construction order and to its texts,
// so a changed id has to change in those places too.
struct DataCastleConfiguration {
  const std::string& BuildingId() const { return buildingID; }
  std::string DisplayName() const;
  std::string DisplayDescription() const;
  int UnlockLevel() const { return unlockLevel; }
  float BuildTime() const { return buildTime; }
  const std::shared_ptr<engine::Sprite>& DisplayIcon() const { return displayIcon; }
  std::vector<CastleReward> GetRewards() const;

  std::string buildingID;  // Also the id of its name's text.
  bool localiseName = true;
  // DisplayName reads it only where localiseName is false.
  std::string displayName;
  int unlockLevel = 0;
  int costKey1 = 0;
  int costKey2 = 0;
  int costKey3 = 0;
  float buildTime = 0;
  // The braces give the enumerator whose value is zero. GetRewards skips the pair only if the type
  // is none.
  CastleRewardType reward1Type{};
  // In the unit of its kind: for coins it is seconds of income, so 60 pays a minute's worth.
  float reward1Value = 0;
  CastleRewardType reward2Type{};
  float reward2Value = 0;
  std::shared_ptr<engine::Sprite> displayIcon;

  static void Describe(engine::TypeOf<DataCastleConfiguration>& type);
};

// Adds nothing to its base but a type of its own, which keeps building ids apart from other
// dropdowns.
struct DropdownCastleBuilding : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// GatedContent comes first and so is zero, the default of bonusType below. Another enumerator put
// before it would change what a row without a type means.
enum class CastleBonusRewardType { GatedContent, Buff, Reward };

struct DataCastleConstructionOrder {
  // Has to equal the buildingID of a configuration, which the table's CheckRow requires.
  const std::string& BuildingId() const { return buildingId.Value(); }
  int MinUnlockLevel() const { return minUnlockLevel; }
  CastleBonusRewardType BonusType() const { return bonusType; }
  GatedContentType ContentUnlock() const { return contentUnlock; }
  const CastleSectionBuff& BuffReward() const { return buffReward; }

  DropdownCastleBuilding buildingId;
  int minUnlockLevel = 0;  // The first stage index at which it is offered.
  CastleBonusRewardType bonusType{};
  GatedContentType contentUnlock{};
  CastleSectionBuff buffReward;

  static void Describe(engine::TypeOf<DataCastleConstructionOrder>& type);
};

// Holds the ids of texts and not the texts, which the two methods look up on each call.
struct DataGatedContentDisplayIds {
  std::string UnlockText() const;
  std::string UnlockedText() const;

  GatedContentType contentType{};
  std::string unlockLocalisationId;
  std::string unlockedLocalisationId;

  static void Describe(engine::TypeOf<DataGatedContentDisplayIds>& type);
};

// A controller that every dispatcher gets a copy of.
struct DataCastleRewardControllerInitializer {
  const engine::Ref<CastleRewardController>& ControllerTemplate() const { return controllerTemplate; }

  // Serves as a pattern: the manager copies the object that it sits on and registers the copy, so
  // whatever is set on the template is where each dispatcher's copy starts.
  engine::Ref<CastleRewardController> controllerTemplate;

  static void Describe(engine::TypeOf<DataCastleRewardControllerInitializer>& type);
};

}  // namespace Gameplay::Castle
