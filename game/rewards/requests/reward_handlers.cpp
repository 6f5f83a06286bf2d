// The handlers of the currencies' reward ids, which they pass on to the dispatcher.
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/requests/reward_handler.h"
#include "ids/reward_type_id.h"

namespace Game::Rewards {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Zorv::RewardSystem::AnalyticsCategories;
using Zorv::RewardSystem::RewardHandler;
using Zorv::RewardSystem::RewardInfo;
using Variants = std::span<const std::string_view>;

// A variant listed here passes TryClaimReward. RewardHandlerSCBoost tests only for x2, so a third
// entry would be granted as x5 until it is told apart there.
constexpr std::string_view kBoosts[] = {"x2", "x5"};

static void Dispatch(CastleRewardType type, const RewardInfo& asked, const AnalyticsCategories& categories = {}) {
  CastleReward reward(type, static_cast<float>(asked.RewardAmount()));
  // The claim travels as metadata, for sats alone. Without one the reward goes out with no note.
  if (type == CastleRewardType::reward_sats && !asked.Claim().empty()) reward.AddMetaData({"claim", asked.Claim()});
  Gameplay::Castle::CastleRewardManager::Instance()->Reward(reward, categories);
}

// Only gems are reported with the request's categories.
template <const char* Id, CastleRewardType Type>
struct AmountHandler : RewardHandler {
  std::string_view RewardId() const override { return Id; }
  // Returns true once the reward is passed on, whatever the dispatcher does with it. These
  // handlers list no variants, so reward_hc with the variant "shiny" is declined before it gets
  // here.
  bool TryProcessReward(const RewardInfo& reward, const AnalyticsCategories& categories) override {
    Dispatch(Type, reward, Type == CastleRewardType::reward_hc ? categories : AnalyticsCategories());
    return true;
  }
};

// The id is a pointer as a template argument, so it has to be a constant with static storage; a
// string literal won't compile there.
struct RewardHandlerHardCurrency : AmountHandler<RewardTypeId::reward_hc, CastleRewardType::reward_hc> {};
struct RewardHandlerXP : AmountHandler<RewardTypeId::reward_xp, CastleRewardType::reward_xp> {};
struct RewardHandlerSC : AmountHandler<RewardTypeId::reward_sc, CastleRewardType::reward_sc> {};
struct RewardHandlerESC : AmountHandler<RewardTypeId::reward_esc, CastleRewardType::reward_esc> {};
struct RewardHandlerEXP : AmountHandler<RewardTypeId::reward_exp, CastleRewardType::reward_exp> {};
struct RewardHandlerSats : AmountHandler<RewardTypeId::reward_sats, CastleRewardType::reward_sats> {};

struct RewardHandlerSCBoost : RewardHandler {
  std::string_view RewardId() const override { return RewardTypeId::reward_sc_boost; }
  Variants HandledVariantIds() const override { return kBoosts; }
  bool TryProcessReward(const RewardInfo& reward, const AnalyticsCategories&) override {
    // TryClaimReward lets a request without a variant through, but nothing would then tell x2 from
    // x5.
    if (reward.Variant().empty()) return false;
    const bool isDouble = reward.Variant() == "x2";
    Dispatch(isDouble ? CastleRewardType::reward_sc_booster_x2 : CastleRewardType::reward_sc_booster_x5, reward);
    return true;
  }
};

// One handler for each id: RewardManager asks only the first it holds for an id, so a second would
// never be asked.
static const engine::Registered<RewardHandlerHardCurrency> hardCurrency;
static const engine::Registered<RewardHandlerXP> xp;
static const engine::Registered<RewardHandlerSC> softCurrency;
static const engine::Registered<RewardHandlerESC> eventCurrency;
static const engine::Registered<RewardHandlerEXP> eventXp;
static const engine::Registered<RewardHandlerSats> sats;
static const engine::Registered<RewardHandlerSCBoost> boost;

}  // namespace Game::Rewards
