// The amount of a reward's request as the player thinks of it: coins at the present income, and a booster's minutes.
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/requests/reward_display.h"
#include "ids/reward_type_id.h"

namespace Game::Rewards {

using Gameplay::Castle::CastleRewardInfo;
using Gameplay::Castle::CastleRewardType;
using Zorv::RewardSystem::RewardInfo;

// Stands on the label, at or below a RewardDisplay without a rewardAmount.
class RewardAmountText : public engine::Component, public Zorv::RewardSystem::IAdditionalRewardDisplayBehaviour {
 public:
  static void Describe(engine::TypeOf<RewardAmountText>& type) { type.Base<engine::Component>(); }

 private:
  // Rewards that aren't told apart by their variant here have the id of their kind.
  static CastleRewardType KindOf(const RewardInfo& reward) {
    if (reward.RewardType() == RewardTypeId::reward_sc_boost) return CastleRewardType::reward_sc_booster_x2;
    return engine::ParseEnum<CastleRewardType>(reward.RewardType()).value_or(CastleRewardType::none);
  }

  void OnRewardSet(const RewardInfo& reward) override {
    shown = reward;
    Show();
  }
  void WhenEnabled() override {
    if (shown) Show();  // Coins are worth more with each look.
  }
  void Show() const {
    const CastleRewardInfo* info = CastleRewardInfo::Find(KindOf(*shown));
    const auto amount = static_cast<float>(shown->RewardAmount());
    Owner().Require<engine::Label>().SetText(info ? info->GetFormattedMagnitude(amount)
                                                  : engine::Format("x{0}", amount));
  }

  std::optional<RewardInfo> shown;
};
static const engine::Registered<RewardAmountText> registered;

}  // namespace Game::Rewards
