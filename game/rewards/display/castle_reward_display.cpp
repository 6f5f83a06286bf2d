/*
 * Fills a slot with the icon and amount of one reward, and keeps both the reward and its info so
 * that the amount can be written again later. That happens when the slot is enabled and when the
 * language changes. Icon and text come either from the info row or, with useInfoOverrides, from
 * the infoData asset, which must then be assigned.
 */
#include "game/rewards/display/castle_reward_display.h"

#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_language_manager.h"
#include "game/rewards/display/castle_reward_info_override_data.h"
#include "game/rewards/display/reward_slot.h"

namespace Gameplay::Castle {

void CastleRewardDisplay::WhenStarted() {
  Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &CastleRewardDisplay::ShowAmount};
}

void CastleRewardDisplay::Setup(const CastleRewardInfo& info, const CastleReward& reward) {
  // Only the address is kept, so the info has to outlive the slot's use of it; the reward is
  // copied. Both are set before SetActive, because enabling the slot runs ShowAmount at once.
  shownInfo = &info;
  shown = reward;
  SetActive(true);
  if (infoExpandButton) SetupInfoButton(*infoExpandButton, reward);
  if (doublePacksActiveLabel) doublePacksActiveLabel->SetActive(reward.IsCosmeticPack());
  displayIcon->SetSprite(useInfoOverrides ? infoData->GetIcon(reward.RewardType(), reward.RewardMetaData())
                                          : info.Icon());
  // Needed besides WhenEnabled, which doesn't run again for a slot that was already active.
  ShowAmount();
}

void CastleRewardDisplay::ShowAmount() const {
  // The slot can be enabled, or the language change, before Setup has given it a reward.
  if (!shownInfo) return;
  const float magnitude = shown.RewardMagnitude();
  // With hideAmountWhenOne, fractions below one are hidden too: 0.5 and 1 show no amount, 2 does.
  displayAmount->Owner().SetActive(!hideAmountWhenOne || magnitude > 1);
  displayAmount->SetText(useInfoOverrides
                             ? infoData->GetFormattedRewardString(shown.RewardType(), magnitude, shown.RewardMetaData())
                             : shownInfo->GetFormattedMagnitude(magnitude));
}

void CastleRewardDisplay::Describe(engine::TypeOf<CastleRewardDisplay>& type) {
  type.Base<engine::Component>()
      .Field("displayIcon", &CastleRewardDisplay::displayIcon)
      .Field("displayAmount", &CastleRewardDisplay::displayAmount)
      .Field("infoExpandButton", &CastleRewardDisplay::infoExpandButton)
      .Field("useInfoOverrides", &CastleRewardDisplay::useInfoOverrides)
      .Field("infoData", &CastleRewardDisplay::infoData)
      .Field("hideAmountWhenOne", &CastleRewardDisplay::hideAmountWhenOne)
      .Field("doublePacksActiveLabel", &CastleRewardDisplay::doublePacksActiveLabel)
      .Operation("SetActive", &CastleRewardDisplay::SetActive);
}
static const engine::Registered<CastleRewardDisplay> display;

}  // namespace Gameplay::Castle
