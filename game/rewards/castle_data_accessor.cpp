/*
 * Answers questions about rewards and buildings from tables that the constructor of Tables gathers
 * once. An alias goes through TryGetCastleRewardByAlias to find its kind of reward, and
 * TryGenerateCastleReward then adds the amount and the notes. Questions about buildings walk the
 * construction order, so the sequence of its rows decides what is offered first and how results
 * are sorted. The row pointers handed out point into the tables, and callers don't own them.
 */
#include "game/rewards/castle_data_accessor.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/text/format.h"
#include "game/data/store/rows_of.h"
#include "game/economy/data/buff_tables.h"
#include "game/economy/place/castle_scene_static_value_helper.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"
#include "game/rewards/castle_tables.h"
#include "game/rewards/parse_name_or_number.h"

namespace Gameplay::Castle {
namespace {

using Zorv::Data::DataAccessor;
using Zorv::Data::RowsOf;
using Zorv::Helper::AssemblyHelper::CreateInstancesOf;

struct Tables {
  Tables() {
    // emplace keeps the entry that is already there. Rows of the table go in first and so win over
    // generated aliases with the same name; changing the order of these loops would change which
    // reward an alias means.
    for (const auto& alias : RowsOf<DataAssetCastleRewardAlias>()) aliasLookup.emplace(alias.Alias(), alias);
    for (const auto& generator : CreateInstancesOf<BaseCastleRewardAliasGenerator>()) {
      for (const auto& alias : generator->GetAliases()) aliasLookup.emplace(alias.Alias(), alias);
    }
    for (const auto& row : RowsOf<DataAssetCastleRewardControllerInitializer>()) {
      controllerTemplates.push_back(row.ControllerTemplate());
    }
  }

  std::span<const DataCastleConstructionOrder> constructionOrder = RowsOf<DataAssetCastleConstructionOrder>();
  std::span<const DataCastleConfiguration> configurations = RowsOf<DataAssetCastleConfiguration>();
  std::span<const ::Data::DataBuffDisplayFormat> buffFormats = RowsOf<::Data::DataAssetBuffDisplayFormat>();
  std::map<std::string, DataCastleRewardAlias> aliasLookup;
  // These generators are kept, unlike the ones in the constructor, because they are asked at each
  // lookup that the alias table can't answer.
  std::vector<std::shared_ptr<BaseCastleRewardDynamicAliasGenerator>> dynamicAliasGenerators =
      CreateInstancesOf<BaseCastleRewardDynamicAliasGenerator>();
  CastleDataAccessor::Templates controllerTemplates;
};
constinit engine::Static<Tables> tables;

// Gives a pointer to the row itself, not to a copy, or null if no row has the id.
template <class Row, class Key>
const Row* FirstWith(std::span<const Row> rows, std::string_view id, Key key) {
  const auto found = std::ranges::find(rows, id, key);
  return found == rows.end() ? nullptr : &*found;
}

bool IsAmong(const CastleDataAccessor::BuildingIds& ids, const DataCastleConstructionOrder& row) {
  return std::ranges::count(ids, row.BuildingId()) > 0;
}

}  // namespace

void CastleDataAccessor::Initialise() {
  // Only subscribes here; the tables aren't touched until the scene is there. OnInitialised comes
  // first, then the templates go out.
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += [] {
    OnInitialised().Raise();
    OnInitialiseControllers().Raise(ControllerTemplates());
  };
}
static const engine::StartupHook hook(&CastleDataAccessor::Initialise);

bool CastleDataAccessor::IsInitialised() { return DataAccessor::IsInitialized(); }

const CastleDataAccessor::Templates& CastleDataAccessor::ControllerTemplates() { return tables->controllerTemplates; }

const CastleRewardInfo* CastleDataAccessor::TryGetRewardInfo(CastleRewardType type) {
  return CastleRewardInfo::Find(type);
}

std::shared_ptr<engine::Sprite> CastleDataAccessor::GetRewardSprite(const CastleReward& reward) {
  const DataCastleRewardMetaData* item = reward.GetHasMetaData("cosmeticId");
  // Both conditions count: a cosmeticId on another kind of reward is ignored, and a single
  // cosmetic without that note gets the icon of its kind.
  if (item && reward.RewardType() == CastleRewardType::reward_single_cosmetic) {
    std::shared_ptr<engine::Sprite> icon;
    // A listener answers by filling icon through the reference. If none does, the result is null
    // and the icon of the kind isn't used instead.
    OnRequestCosmeticIcon().Raise(item->StringValue(), icon);
    return icon;
  }
  const CastleRewardInfo* info = TryGetRewardInfo(reward.RewardType());
  return info ? info->Icon() : nullptr;
}

const std::vector<std::shared_ptr<BaseCastleRewardDynamicAliasGenerator>>&
CastleDataAccessor::DynamicAliasGenerators() {
  return tables->dynamicAliasGenerators;
}

// Goes from the particular to the general, and the first answer counts. A table row can therefore
// give a new meaning to the name of a kind: a row "reward_fuel" that holds reward_xp yields xp.
std::optional<DataCastleRewardAlias> CastleDataAccessor::TryGetCastleRewardByAlias(const std::string& alias) {
  if (alias.empty()) return std::nullopt;
  if (const auto row = tables->aliasLookup.find(alias); row != tables->aliasLookup.end()) return row->second;
  for (const auto& generator : DynamicAliasGenerators()) {
    if (auto generated = generator->TryGetReward(alias)) return generated;
  }
  const std::optional<CastleRewardType> type = ParseNameOrNumber<CastleRewardType>(alias);
  if (!type) return std::nullopt;
  // The alias names only a kind, so the amount is 0 until GenerateReward gets the real one.
  // Payable may already change the kind here.
  return DataCastleRewardAlias{alias, Payable({*type, 0})};
}

// Trades one for one: 3 sats become 3 of reward_hc. The condition is read on each call, so the
// answer follows the switch during a run.
CastleReward CastleDataAccessor::Payable(const CastleReward& reward) {
  using namespace Zorv::Conditions;
  const bool isRefused = reward.RewardType() == CastleRewardType::reward_sats &&
                         !ConditionManager::IsConditionEnabled(ConditionIdConstants::SatsSystemEnabled);
  return isRefused ? CastleReward(CastleRewardType::reward_hc, reward.RewardMagnitude()) : reward;
}

std::optional<CastleReward> CastleDataAccessor::TryGenerateCastleReward(std::string_view alias, float magnitude,
                                                                        const CastleReward::MetaData& metaData) {
  const std::optional<DataCastleRewardAlias> found = TryGetCastleRewardByAlias(std::string(alias));
  if (!found) return std::nullopt;
  return found->GenerateReward(magnitude, metaData);
}

int CastleDataAccessor::TotalBuildings() { return static_cast<int>(tables->constructionOrder.size()); }

const DataCastleConfiguration* CastleDataAccessor::TryGetConfiguration(std::string_view buildingId) {
  return FirstWith(tables->configurations, buildingId, &DataCastleConfiguration::BuildingId);
}

const DataCastleConstructionOrder* CastleDataAccessor::TryGetConstructionData(std::string_view buildingId) {
  return FirstWith(tables->constructionOrder, buildingId, &DataCastleConstructionOrder::BuildingId);
}

std::map<std::string, const DataCastleConstructionOrder*> CastleDataAccessor::GetConstructionOrderLookup() {
  std::map<std::string, const DataCastleConstructionOrder*> lookup;
  for (const auto& row : tables->constructionOrder) lookup.emplace(row.BuildingId(), &row);
  return lookup;
}

std::vector<const DataCastleConstructionOrder*> CastleDataAccessor::GetAvailableBuildings(
    int stageIndex, const BuildingIds& constructed, int maxCount) {
  std::vector<const DataCastleConstructionOrder*> available;
  for (const auto& row : tables->constructionOrder) {
    // A building that is too high or already built is skipped without ending the walk. At stage 3,
    // minimum levels 0, 5 and 2 offer the first and third rows.
    if (stageIndex < row.MinUnlockLevel() || IsAmong(constructed, row)) continue;
    available.push_back(&row);
    // Checked after adding, so a maxCount of 0 still gives one building. std::ssize is signed,
    // which keeps the comparison right for a negative maxCount too.
    if (std::ssize(available) >= maxCount) break;
  }
  return available;
}

std::string CastleDataAccessor::GetHighestOrderedBuilding(const BuildingIds& options) {
  BuildingIds order;
  for (const auto& row : tables->constructionOrder) order.push_back(row.BuildingId());
  const int position = CastleSceneStaticValueHelper::ClampedCurrentStage();
  // The two differ when the stage lies outside the clamped range. The options then don't matter,
  // and the clamped position picks the building.
  if (CastleSceneStaticValueHelper::CurrentStage() != position) return order.at(position);

  // Ids that aren't in the order rank as -1, below any known one. With the order forge, tower,
  // well, the options shed, well, forge rank -1, 2, 0 and well wins. The first of equals is kept,
  // so options that are all unknown give the first. The options must not be empty, or at() throws.
  const auto highest = std::ranges::max_element(options, {}, [&](const std::string& id) {
    const auto place = std::ranges::find(order, id);
    return place == order.end() ? -1 : place - order.begin();
  });
  return options.at(highest - options.begin());
}

std::vector<CastleSectionBuff> CastleDataAccessor::CompileActiveBuffs(const BuildingIds& built) {
  std::vector<CastleSectionBuff> buffs;
  for (const auto& row : tables->constructionOrder) {
    // A row has fields for each kind of bonus, and BonusType tells which one applies. The results
    // follow the construction order, not the order of built.
    if (row.BonusType() == CastleBonusRewardType::Buff && IsAmong(built, row)) buffs.push_back(row.BuffReward());
  }
  return buffs;
}

std::vector<GatedContentType> CastleDataAccessor::CompileUnlockedGatedContent(const BuildingIds& built) {
  std::vector<GatedContentType> contents;
  for (const auto& row : tables->constructionOrder) {
    if (row.BonusType() == CastleBonusRewardType::GatedContent && IsAmong(built, row))
      contents.push_back(row.ContentUnlock());
  }
  return contents;
}

std::optional<std::string> CastleDataAccessor::TryGetFormattedBuffText(std::string_view buffId, double magnitude) {
  const auto* format = FirstWith(tables->buffFormats, buffId, &::Data::DataBuffDisplayFormat::BuffId);
  if (!format) return std::nullopt;
  // The percentage is rounded and turned into text before it goes into the row's wording: 0.5
  // becomes "50".
  return format->GetFormattedText(engine::Format("{0}", engine::RoundToInt(magnitude * 100)));
}

}  // namespace Gameplay::Castle
