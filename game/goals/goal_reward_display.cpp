/*
 * Shows the icon and amount of a reward, and announces where it stood when it was granted. With
 * autormaticallySet it takes the current reward from GoalRewardManager and follows that manager's
 * events; otherwise it shows what a caller passes to Setup. A grant travels from the manager
 * through OnRewarded to OnConferReward, where the burst listeners for that kind start their blast.
 */
#include "game/goals/goal_reward_display.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/goal_reward_manager.h"
#include "game/localisation/localization_language_manager.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/rewards/castle_reward_info.h"
#include "game/ui/flights/currency_blast_requests.h"

namespace Gameplay::Goals {

using Castle::CastleRewardType;
using Zorv::Localization::LocalizationLanguageManager;

void GoalRewardDisplay::WhenStarted() {
  LocalizationLanguageManager::LanguageChangedAction() += {this, &GoalRewardDisplay::ShowAmount};
  // A display that is filled by hand follows the language but not the goal, so it also never
  // raises OnConferReward.
  if (!autormaticallySet) return;
  const std::optional<Castle::CastleReward>& reward = GoalRewardManager::CurrentReward();
  // This leaves before the subscriptions below, so a later reward doesn't reach a display that hid
  // itself here.
  if (!reward || reward->RewardType() == CastleRewardType::none) return SetActive(false);
  // The stored reward is shown directly, because its OnSetReward may have been raised before this
  // display subscribed.
  Setup(reward->RewardType(), reward->RewardMagnitude());
  GoalRewardManager::OnSetReward() += {this, &GoalRewardDisplay::Setup};
  GoalRewardManager::OnRewarded() += {this, &GoalRewardDisplay::OnRewarded};
}

// Coins are worth more with each look.
void GoalRewardDisplay::WhenEnabled() {
  // An automatic display needs no refresh here: its coins are priced at the cached income, which
  // another look doesn't change.
  if (!autormaticallySet) ShowAmount();
}

void GoalRewardDisplay::Setup(CastleRewardType type, float magnitude) {
  const Castle::CastleRewardInfo* info = Castle::CastleDataAccessor::TryGetRewardInfo(type);
  // For a kind without info the icon, amount and remembered values all stay as they were.
  if (!info) return;
  rewardIcon->SetSprite(info->Icon());
  shownType = type;
  shownMagnitude = magnitude;
  ShowAmount();
}

void GoalRewardDisplay::ShowAmount() const {
  const Castle::CastleRewardInfo* info = Castle::CastleDataAccessor::TryGetRewardInfo(shownType);
  if (!info) return;
  // A goal's coins are worth what they were when it was set. All others are paid by the income of the moment.
  if (shownType != CastleRewardType::reward_sc || !autormaticallySet) {
    return rewardDescription->SetText(info->GetFormattedMagnitude(shownMagnitude));
  }
  // The magnitude of a coin reward is a time in seconds. At a cached income of 2.5 per second, a
  // magnitude of 60 stands for 150 coins.
  const double coins = GoalRewardSoftCurrencyHelper::GetIncomeForSeconds(shownMagnitude);
  rewardDescription->SetText("+" + Zorv::Helper::CurrencyHelper::CurrencyToString(coins));
}

void GoalRewardDisplay::SetActive(bool active) { Owner().SetActive(active); }

void GoalRewardDisplay::OnRewarded(CastleRewardType type, float magnitude) const {
  // The position is read at the moment of the grant, so the blast starts where the display is
  // then, even if it has moved since the reward was set.
  OnConferReward().Raise(type, magnitude, Owner().Position());
}

void GoalRewardDisplay::Describe(engine::TypeOf<GoalRewardDisplay>& type) {
  type.Base<engine::Component>()
      .Field("rewardIcon", &GoalRewardDisplay::rewardIcon)
      .Field("rewardDescription", &GoalRewardDisplay::rewardDescription)
      .Field("autormaticallySet", &GoalRewardDisplay::autormaticallySet);
}
static const engine::Registered<GoalRewardDisplay> display;

// Lets a granted reward of one kind fly from its display to its counter.
class GoalRewardDisplayBurstListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<GoalRewardDisplayBurstListener>& type) {
    using Self = GoalRewardDisplayBurstListener;
    type.Base<engine::Component>()
        .Field("targetType", &Self::targetType)
        .Field("coinBlast", &Self::coinBlast)
        .Field("count", &Self::count);
  }

 private:
  void WhenStarted() override { GoalRewardDisplay::OnConferReward() += {this, &GoalRewardDisplayBurstListener::Burst}; }
  void Burst(CastleRewardType type, float /*magnitude*/, engine::Vec3 position) const {
    // Each listener serves a single kind, so every kind that should fly needs a listener of its
    // own.
    if (type == targetType) coinBlast->BlastCustom(position, count);
  }

  CastleRewardType targetType = CastleRewardType::none;
  engine::Ref<Game::UI::CustomCoinBlast> coinBlast;
  // The size of the blast is the same for any magnitude; it doesn't reflect the amount paid.
  int count = 5;
};
static const engine::Registered<GoalRewardDisplayBurstListener> burstListener;

}  // namespace Gameplay::Goals
