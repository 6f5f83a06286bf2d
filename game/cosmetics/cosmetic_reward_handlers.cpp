// The handlers of the reward ids of cosmetics and their packs, which they pass on to the dispatcher.
#include "engine/types/enums.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/framework/logging/category_log.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/requests/reward_handler.h"
#include "game/rewards/requests/reward_payloads.h"
#include "ids/data_ids_cosmetic_id.h"
#include "ids/reward_type_id.h"

namespace Game::Rewards {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Cosmetics::CosmeticsDataAccessor;
using Zorv::RewardSystem::AnalyticsCategories;
using Zorv::RewardSystem::RewardHandler;
using Zorv::RewardSystem::RewardHandlerOf;
using Zorv::RewardSystem::RewardInfo;
using Variants = std::span<const std::string_view>;

constexpr Zorv::Debugging::CategoryLog<RewardSystemLogs> kLog;

// Each entry must also be the name of a CastleRewardType, since the pack handler parses the
// variant into one and refuses the reward if that fails.
constexpr std::string_view kPacks[] = {"cosmetic_pack01", "cosmetic_pack02", "cosmetic_pack03"};
constexpr std::string_view kRarities[] = {"common", "rare", "epic", "legendary", "ultimate"};

// The shared last step of the three handlers. The amount is narrowed from double to float here,
// and what sets one reward apart from another travels in the metadata.
static void Dispatch(CastleRewardType type, double amount, CastleReward::MetaData metaData) {
  const CastleReward reward(type, static_cast<float>(amount), std::move(metaData));
  Gameplay::Castle::CastleRewardManager::Instance()->Reward(reward, {});
}

// Grants one named item: the variant is the cosmetic's id, and its type and rarity are looked up
// from that. The amount is fixed at 1, so the reward's own value isn't read.
struct RewardHandlerSingleCosmetic : RewardHandler {
  std::string_view RewardId() const override { return RewardTypeId::reward_single_cosmetic; }
  Variants HandledVariantIds() const override { return Data::DataIdsCosmeticID::AllValues; }
  bool TryProcessReward(const RewardInfo& reward, const AnalyticsCategories&) override {
    const std::string& variant = reward.Variant();
    // Without an id there is nothing to look up or grant, so the reward is reported as not
    // processed.
    if (variant.empty()) return false;
    Dispatch(CastleRewardType::reward_single_cosmetic, 1,
             {{"cosmeticId", variant},
              {"cosmeticType", CosmeticsDataAccessor::GetCosmeticType(variant)},
              {"rarity", CosmeticsDataAccessor::GetCosmeticRarity(variant)}});
    return true;
  }
};

// The variant chooses the reward type itself: "cosmetic_pack02" with a value of 3 is dispatched as
// the type of that name with the amount 3.
struct RewardHandlerCosmeticPack : RewardHandlerOf<RewardPayloadCosmetic> {
  std::string_view RewardId() const override { return RewardTypeId::reward_cosmetic_pack; }
  Variants HandledVariantIds() const override { return kPacks; }
  bool TryProcessRewardWithPayload(double value, const RewardPayloadCosmetic& payload, const std::string& variant,
                                   const AnalyticsCategories&) override {
    const auto pack = engine::ParseEnum<CastleRewardType>(variant);
    // Nothing has been dispatched at this point, so a refused variant leaves no partial reward
    // behind.
    if (!pack) {
      kLog.Error(engine::Format("{0} requires a valid variant id to handle rewards.",
                                engine::TypeFor<RewardHandlerCosmeticPack>().fullName));
      return false;
    }
    Dispatch(*pack, value, {{"openInstant", payload.Instant}});
    return true;
  }
};

// Without a rarity the item is a common one.
struct RewardHandlerCosmeticRandom : RewardHandlerOf<RewardPayloadCosmetic> {
  std::string_view RewardId() const override { return RewardTypeId::reward_cosmetic_random; }
  Variants HandledVariantIds() const override { return kRarities; }
  bool TryProcessRewardWithPayload(double value, const RewardPayloadCosmetic& payload, const std::string& variant,
                                   const AnalyticsCategories&) override {
    // This shares its type with the single cosmetic but sends "randomise" and a rarity in place of
    // a "cosmeticId". The variant "epic" with a value of 2 asks for an amount of 2 at that rarity.
    Dispatch(
        CastleRewardType::reward_single_cosmetic, value,
        {{"randomise", true}, {"rarity", variant}, {"waitToOpen", payload.WaitToOpen}, {"instant", payload.Instant}});
    return true;
  }
};

// These objects register the handlers during static initialisation; a new handler needs one of its
// own.
static const engine::Registered<RewardHandlerSingleCosmetic> singleCosmetic;
static const engine::Registered<RewardHandlerCosmeticPack> cosmeticPack;
static const engine::Registered<RewardHandlerCosmeticRandom> randomCosmetic;

}  // namespace Game::Rewards
