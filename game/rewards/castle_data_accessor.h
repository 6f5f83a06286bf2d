// Reads the tables of the castle and of rewards.
#pragma once

#include <map>
#include <optional>
#include <string_view>

#include "engine/base/event.h"
#include "game/rewards/castle_rows.h"
#include "game/rewards/reward_aliases.h"

namespace Gameplay::Castle {

// The first question loads the tables. Of two rows with one key the first counts.
class CastleDataAccessor {
 public:
  using Templates = std::vector<engine::Ref<CastleRewardController>>;
  using BuildingIds = std::vector<std::string>;

  static void Initialise();
  static bool IsInitialised();
  // Both are raised with the first valid scene. Nobody needs to wait for them.
  static inline engine::StaticEvent<> OnInitialised;
  static inline engine::StaticEvent<Templates> OnInitialiseControllers;

  // Rewards.
  static const Templates& ControllerTemplates();
  static const CastleRewardInfo* TryGetRewardInfo(CastleRewardType type);
  // A single cosmetic shows itself. May be none.
  static std::shared_ptr<engine::Sprite> GetRewardSprite(const CastleReward& reward);
  // Cosmetics answer, by the item's id.
  static inline engine::StaticEvent<const std::string&, std::shared_ptr<engine::Sprite>&> OnRequestCosmeticIcon;

  // An alias is a row of the table, a cosmetic's id, a prize of the week, or the name of a CastleRewardType.
  static std::optional<DataCastleRewardAlias> TryGetCastleRewardByAlias(const std::string& alias);
  static std::optional<CastleReward> TryGenerateCastleReward(std::string_view alias, float magnitude,
                                                             const CastleReward::MetaData& metaData = {});
  static const std::vector<std::shared_ptr<BaseCastleRewardDynamicAliasGenerator>>& DynamicAliasGenerators();
  // What was promised in sats is as many gems for whoever may have none by now.
  static CastleReward Payable(const CastleReward& reward);

  // Buildings.
  static int TotalBuildings();
  static const DataCastleConfiguration* TryGetConfiguration(std::string_view buildingId);
  static const DataCastleConstructionOrder* TryGetConstructionData(std::string_view buildingId);
  static std::map<std::string, const DataCastleConstructionOrder*> GetConstructionOrderLookup();
  // The next in the order that this stage allows: always one, if there is any.
  static std::vector<const DataCastleConstructionOrder*> GetAvailableBuildings(int stageIndex,
                                                                               const BuildingIds& constructed,
                                                                               int maxCount);
  // The latest of them in the order. Below the first mine, the building of the stage's position, whatever the options.
  static std::string GetHighestOrderedBuilding(const BuildingIds& options);
  static std::vector<CastleSectionBuff> CompileActiveBuffs(const BuildingIds& built);
  static std::vector<GatedContentType> CompileUnlockedGatedContent(const BuildingIds& built);

  // In words, with the magnitude as a whole percentage.
  static std::optional<std::string> TryGetFormattedBuffText(std::string_view buffId, double magnitude);
};

}  // namespace Gameplay::Castle
