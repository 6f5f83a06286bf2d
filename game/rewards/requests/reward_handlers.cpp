// The handler of each reward id. Nearly all pass it on to the dispatcher.
#include "game/cosmetics/cosmetics_data_accessor.h"
#include "game/events/starter/starter_event_manager.h"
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
using Variants = std::span<const std::string_view>;

constexpr std::string_view kBoosts[] = {"x2", "x5"};
constexpr std::string_view kTaskPointKinds[] = {"main", "7Day"};
constexpr std::string_view kPacks[] = {"cosmetic_pack01", "cosmetic_pack02", "cosmetic_pack03"};
constexpr std::string_view kRarities[] = {"common", "rare", "epic", "legendary", "ultimate"};

static void Dispatch(CastleRewardType type, double amount, CastleReward::MetaData metaData = {},
                     const AnalyticsCategories& categories = {}) {
  const CastleReward reward(type, static_cast<float>(amount), std::move(metaData));
  Gameplay::Castle::CastleRewardManager::Instance()->Reward(reward, categories);
}

// Only gems are reported with the request's categories.
template <const char* Id, CastleRewardType Type>
struct AmountHandler : RewardHandler {
  std::string_view RewardId() const override { return Id; }
  bool TryProcessReward(double value, const std::string&, const engine::Any&,
                        const AnalyticsCategories& categories) override {
    Dispatch(Type, value, {}, Type == CastleRewardType::reward_hc ? categories : AnalyticsCategories());
    return true;
  }
};

struct RewardHandlerHardCurrency : AmountHandler<RewardTypeId::reward_hc, CastleRewardType::reward_hc> {};
struct RewardHandlerXP : AmountHandler<RewardTypeId::reward_xp, CastleRewardType::reward_xp> {};
struct RewardHandlerSC : AmountHandler<RewardTypeId::reward_sc, CastleRewardType::reward_sc> {};
struct RewardHandlerESC : AmountHandler<RewardTypeId::reward_esc, CastleRewardType::reward_esc> {};
struct RewardHandlerEXP : AmountHandler<RewardTypeId::reward_exp, CastleRewardType::reward_exp> {};
struct RewardHandlerSats : AmountHandler<RewardTypeId::reward_sats, CastleRewardType::reward_sats> {};

struct RewardHandlerSCBoost : RewardHandler {
  std::string_view RewardId() const override { return RewardTypeId::reward_sc_boost; }
  Variants HandledVariantIds() const override { return kBoosts; }
  bool TryProcessReward(double value, const std::string& variant, const engine::Any&,
                        const AnalyticsCategories&) override {
    if (variant.empty()) return false;
    Dispatch(variant == "x2" ? CastleRewardType::reward_sc_booster_x2 : CastleRewardType::reward_sc_booster_x5, value);
    return true;
  }
};

struct RewardHandlerTaskPoints : RewardHandler {
  std::string_view RewardId() const override { return RewardTypeId::reward_taskpoints; }
  Variants HandledVariantIds() const override { return kTaskPointKinds; }
  bool TryProcessReward(double value, const std::string& variant, const engine::Any&,
                        const AnalyticsCategories&) override {
    if (variant == "main") Dispatch(CastleRewardType::reward_taskpoints, value);
    if (variant == "7Day") Zorv::StarterEvent::StarterEventManager::RewardsLadder().AddProgress(value);
    return !variant.empty();
  }
};

struct RewardHandlerSingleCosmetic : RewardHandler {
  std::string_view RewardId() const override { return RewardTypeId::reward_single_cosmetic; }
  Variants HandledVariantIds() const override { return Data::DataIdsCosmeticID::AllValues; }
  bool TryProcessReward(double, const std::string& variant, const engine::Any&, const AnalyticsCategories&) override {
    if (variant.empty()) return false;
    Dispatch(CastleRewardType::reward_single_cosmetic, 1,
             {{"cosmeticId", variant},
              {"cosmeticType", CosmeticsDataAccessor::GetCosmeticType(variant)},
              {"rarity", CosmeticsDataAccessor::GetCosmeticRarity(variant)}});
    return true;
  }
};

struct RewardHandlerCosmeticPack : RewardHandlerOf<RewardPayloadCosmetic> {
  std::string_view RewardId() const override { return RewardTypeId::reward_cosmetic_pack; }
  Variants HandledVariantIds() const override { return kPacks; }
  bool TryProcessRewardWithPayload(double value, const RewardPayloadCosmetic& payload, const std::string& variant,
                                   const AnalyticsCategories&) override {
    const auto pack = engine::ParseEnum<CastleRewardType>(variant);
    if (!pack) {
      Zorv::Debugging::DebugLogger::LogError<RewardSystemLogs>(engine::Format(
          "{0} requires a valid variant id to handle rewards.", engine::TypeFor<RewardHandlerCosmeticPack>().fullName));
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
    Dispatch(
        CastleRewardType::reward_single_cosmetic, value,
        {{"randomise", true}, {"rarity", variant}, {"waitToOpen", payload.WaitToOpen}, {"instant", payload.Instant}});
    return true;
  }
};

static const engine::Registered<RewardHandlerHardCurrency> hardCurrency;
static const engine::Registered<RewardHandlerXP> xp;
static const engine::Registered<RewardHandlerSC> softCurrency;
static const engine::Registered<RewardHandlerESC> eventCurrency;
static const engine::Registered<RewardHandlerEXP> eventXp;
static const engine::Registered<RewardHandlerSats> sats;
static const engine::Registered<RewardHandlerSCBoost> boost;
static const engine::Registered<RewardHandlerTaskPoints> taskPoints;
static const engine::Registered<RewardHandlerSingleCosmetic> singleCosmetic;
static const engine::Registered<RewardHandlerCosmeticPack> cosmeticPack;
static const engine::Registered<RewardHandlerCosmeticRandom> randomCosmetic;

}  // namespace Game::Rewards
