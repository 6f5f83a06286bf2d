#include "game/rewards/reward_aliases.h"

#include "engine/text/strings.h"
#include "game/cavern/cc_rewards_helper.h"
#include "game/cosmetics/cosmetic_delivery_manager.h"
#include "game/cosmetics/cosmetics_data_accessor.h"
#include "game/data/store/rows_of.h"
#include "game/events/checklist/checklist_current_ladder_cosmetic_rewards.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/ladder/event_cosmetic_list.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Castle {

using Cosmetics::CosmeticDeliveryManager;
using Cosmetics::CosmeticsDataAccessor;
using ::Events::CrystalCavern::CCRewardsHelper;

constexpr std::string_view kListAlias = "cosmetic_list";
constexpr std::string_view kOffsetMark = "_offset_";

static std::size_t PlaceOfTheWeek(int offset, std::size_t count) {
  return std::abs(std::int64_t{Events::ChecklistEventManager::WeekIndex()} + offset) % count;
}

static std::optional<std::string> ListIdOfTheWeek(int offset) {
  const auto list = Zorv::Data::RowsOf<::Data::DataAssetEventCosmeticList>();
  if (list.empty()) return std::nullopt;
  return list[PlaceOfTheWeek(offset, list.size())].listID;
}

static std::optional<int> LastNumberOf(const std::string& alias) {
  return engine::ParseInt(alias.substr(alias.rfind('_') + 1));
}

// Lets `alias` stand for what another one means.
static std::optional<DataCastleRewardAlias> Redirect(const std::string& alias,
                                                     const std::optional<std::string>& other) {
  if (!other || other == alias) return std::nullopt;
  const std::optional<CastleReward> reward = CastleDataAccessor::TryGenerateCastleReward(*other, 0);
  if (!reward) return std::nullopt;
  return DataCastleRewardAlias{alias, *reward};
}

// Every cosmetic's id is an alias.
class CosmeticCastleRewardAliasGenerator : public BaseCastleRewardAliasGenerator {
 public:
  std::vector<DataCastleRewardAlias> GetAliases() const override {
    std::vector<DataCastleRewardAlias> aliases;
    for (const std::string& id : CosmeticsDataAccessor::GetItemIds()) {
      const CastleReward::MetaData notes = {{"cosmeticId", id},
                                            {"rarity", CosmeticsDataAccessor::GetCosmeticRarity(id)},
                                            {"cosmeticType", CosmeticsDataAccessor::GetCosmeticType(id)}};
      aliases.push_back({id, {CastleRewardType::reward_single_cosmetic, 1, notes}});
    }
    return aliases;
  }

  static void Describe(engine::TypeOf<CosmeticCastleRewardAliasGenerator>& type) {
    type.Base<BaseCastleRewardAliasGenerator>();
  }
};
static const engine::Registered<CosmeticCastleRewardAliasGenerator> cosmeticAliases;

// "cosmetic_list" is the event list's prize of the week, and "cosmetic_list_offset_2" that of two weeks later.
class CosmeticListDynamicAliasGenerator : public BaseCastleRewardDynamicAliasGenerator {
 public:
  std::optional<DataCastleRewardAlias> TryGetReward(const std::string& alias) const override {
    if (alias == kListAlias) return Redirect(alias, ListIdOfTheWeek(0));
    if (!alias.starts_with(kListAlias) || !engine::Contains(alias, kOffsetMark)) return std::nullopt;
    const std::optional<int> offset = LastNumberOf(alias);
    if (!offset || CCRewardsHelper::DoesAliasContainRarity(alias)) return std::nullopt;
    return Redirect(alias, ListIdOfTheWeek(*offset));
  }

  static void Describe(engine::TypeOf<CosmeticListDynamicAliasGenerator>& type) {
    type.Base<BaseCastleRewardDynamicAliasGenerator>().Order(1);
  }
};
static const engine::Registered<CosmeticListDynamicAliasGenerator> listAliases;

// The same from the cavern's list of one rarity: "cosmetic_list_epic", "cosmetic_list_epic_offset_2".
class CosmeticRarityListDynamicAliasGenerator : public BaseCastleRewardDynamicAliasGenerator {
 public:
  std::optional<DataCastleRewardAlias> TryGetReward(const std::string& alias) const override {
    const std::size_t mark = alias.find(kOffsetMark);
    const int offset = mark == std::string::npos ? 0 : LastNumberOf(alias).value_or(0);
    return Redirect(alias, CCRewardsHelper::TryGetCosmeticListItem(alias.substr(0, mark), offset));
  }

  static void Describe(engine::TypeOf<CosmeticRarityListDynamicAliasGenerator>& type) {
    type.Base<BaseCastleRewardDynamicAliasGenerator>().Order(2);
  }
};
static const engine::Registered<CosmeticRarityListDynamicAliasGenerator> rarityListAliases;

std::optional<DataCastleRewardAlias> CosmeticUltimateDynamicAliasGenerator::TryGetReward(
    const std::string& alias) const {
  if (alias != "cosmetic_ultimate") return std::nullopt;
  const std::optional<std::string> ofTheSet = TryGetSetDependantId("ultimate", 0);
  return Redirect(alias, ofTheSet ? ofTheSet : ListIdOfTheWeek(0));
}

std::optional<std::string> CosmeticUltimateDynamicAliasGenerator::TryGetSetDependantId(const std::string& rarity,
                                                                                       int offset) {
  using Ladder = Events::ChecklistCurrentLadderCosmeticRewards;
  if (auto saved = Ladder::TryGetItemForRarity(rarity, offset)) return saved;
  if (!CosmeticDeliveryManager::AnySetActive()) return std::nullopt;
  const std::vector<std::string>* set = CosmeticDeliveryManager::TryGetIdsForSet(CosmeticDeliveryManager::CurrentSet());
  if (!set) return std::nullopt;

  std::vector<std::string> ids = *set;
  std::erase_if(ids, [&](const std::string& id) { return CosmeticsDataAccessor::TryGetCosmeticRarity(id) != rarity; });
  if (ids.empty()) return std::nullopt;
  const std::string& picked = ids[PlaceOfTheWeek(offset, ids.size())];
  Ladder::RegisterSetItemForRarity(rarity, offset, picked);
  return picked;
}

void CosmeticUltimateDynamicAliasGenerator::Describe(engine::TypeOf<CosmeticUltimateDynamicAliasGenerator>& type) {
  type.Base<BaseCastleRewardDynamicAliasGenerator>().Order(3);
}
static const engine::Registered<CosmeticUltimateDynamicAliasGenerator> ultimateAlias;

void DataCastleRewardAlias::Describe(engine::TypeOf<DataCastleRewardAlias>& type) {
  type.Field("rewardAlias", &DataCastleRewardAlias::rewardAlias)
      .Field("baseReward", &DataCastleRewardAlias::baseReward);
}

}  // namespace Gameplay::Castle
