/*
 * Draws one reward in a slot. RewardSlot::SetReward gives it to the first conditional icon that
 * lists its kind, or else to the default icon, and hides the rest. RewardSlotIcon::Setup then
 * picks the sprite, passes the reward to the handlers below it and raises the count as text and as
 * a whole number. The icon keeps the reward, so that it can write the text again when it is next
 * enabled. SetupInfoButton stands apart and ties a button to the reward's popup.
 */
#include "game/rewards/display/reward_slot.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/framework/text/currency_helper.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/rewards/castle_reward_manager.h"

namespace Gameplay::Castle {

void RewardConditionalSprite::Describe(engine::TypeOf<RewardConditionalSprite>& type) {
  type.Field("rewardCondition", &RewardConditionalSprite::rewardCondition)
      .Field("icon", &RewardConditionalSprite::icon);
}

// Coins and boosts are seconds, and are written as what they are worth to the player.
static std::string CountText(const CastleReward& reward) {
  const float magnitude = reward.RewardMagnitude();
  const CastleRewardInfo* info = CastleDataAccessor::TryGetRewardInfo(reward.RewardType());
  // A kind without info is treated as none and lands in the default branch, so the branches that
  // use info never see null.
  switch (info ? reward.RewardType() : CastleRewardType::none) {
    case CastleRewardType::reward_sc:
      return info->GetMagnitudeString(magnitude);
    case CastleRewardType::reward_sc_booster_x2:
    case CastleRewardType::reward_sc_booster_x5:
      return info->GetFormattedMagnitude(magnitude);
    default:
      return Zorv::Helper::CurrencyHelper::CurrencyToString(magnitude);
  }
}

std::shared_ptr<engine::Sprite> SpriteFor(const CastleReward& reward,
                                          const std::vector<RewardConditionalSprite>& special) {
  for (const RewardConditionalSprite& sprite : special) {
    // Only kind and notes are passed, so the amount in a condition has no effect.
    if (sprite.rewardCondition.CheckMatch(reward.RewardType(), reward.RewardMetaData())) return sprite.icon;
  }
  return CastleDataAccessor::GetRewardSprite(reward);
}

// Coins are worth more with each look.
void RewardSlotIcon::WhenEnabled() {
  // Before the first Setup there is no reward, and ShowCount would dereference an empty optional.
  if (shown) ShowCount();
}

void RewardSlotIcon::ShowCount() const { onSetRewardCount.Raise(CountText(*shown)); }

void RewardSlotIcon::Setup(const CastleReward& reward) {
  // Stored before SetActive, because enabling the object can run WhenEnabled, which would
  // otherwise write the count of the previous reward.
  shown = reward;
  SetActive(true);
  icon->SetSprite(useConditionalSprites ? SpriteFor(reward, conditionalSprites)
                                        : CastleDataAccessor::GetRewardSprite(reward));
  // Inactive ones are included, since an info button that was hidden for the last reward must be
  // reached to show again.
  for (auto* detail : Owner().AllBelow<IRewardDisplayMetaHandler>(engine::Include::Inactive)) {
    detail->SetRewardData(reward);
  }
  ShowCount();
  // The cast drops the fraction: 2.9 is raised as 2.
  onSetRewardCountInt.Raise(static_cast<int>(reward.RewardMagnitude()));
}

void RewardSlotIcon::Describe(engine::TypeOf<RewardSlotIcon>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("icon", &RewardSlotIcon::icon)
      .Field("onSetRewardCount", &RewardSlotIcon::onSetRewardCount)
      .Field("onSetRewardCountInt", &RewardSlotIcon::onSetRewardCountInt)
      .Field("useConditionalSprites", &RewardSlotIcon::useConditionalSprites)
      .Field("conditionalSprites", &RewardSlotIcon::conditionalSprites);
}

bool RewardConditionalIcon::CheckShouldEnable(const CastleReward& reward) const {
  const bool suits = std::ranges::count(validRewardTypes, reward.RewardType()) > 0;
  if (suits) {
    rewardDisplayIcon->Setup(reward);
  } else {
    // Also clears away an icon that drew the slot's previous reward.
    rewardDisplayIcon->SetActive(false);
  }
  return suits;
}

void RewardConditionalIcon::Describe(engine::TypeOf<RewardConditionalIcon>& type) {
  type.Field("validRewardTypes", &RewardConditionalIcon::validRewardTypes)
      .Field("rewardDisplayIcon", &RewardConditionalIcon::rewardDisplayIcon);
}

void RewardSlot::SetReward(const CastleReward& reward) {
  SetActive(true);
  bool isShown = false;
  for (const RewardConditionalIcon& icon : conditionalIcons) {
    // Once one icon has drawn the reward, later ones are hidden without a check, so a kind in two
    // lists is drawn once. Each entry needs an icon of its own, or a later entry would hide what
    // an earlier one drew.
    if (isShown) {
      icon.rewardDisplayIcon->SetActive(false);
    } else {
      isShown = icon.CheckShouldEnable(reward);
    }
  }
  if (isShown) return defaultIcon->SetActive(false);
  defaultIcon->Setup(reward);
}

void RewardSlot::Describe(engine::TypeOf<RewardSlot>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("conditionalIcons", &RewardSlot::conditionalIcons)
      .Field("defaultIcon", &RewardSlot::defaultIcon);
}

void SetupInfoButton(engine::Button& button, const CastleReward& reward) {
  const bool hasInfo = CastleRewardManager::Instance()->CheckShouldAllowInfoPopup(reward);
  button.Owner().SetActive(hasInfo);
  if (!hasInfo) return;
  // A slot can be given one reward after another; without this, a click would open the popups of
  // the earlier ones too. It drops listeners added elsewhere as well.
  button.OnClick().RemoveAllListeners();
  // The reward is captured by copy, as the click comes long after the caller's reference may have
  // ended.
  button.OnClick() += [reward] { CastleRewardManager::Instance()->ShowInfoPopup(reward); };
}

}  // namespace Gameplay::Castle
