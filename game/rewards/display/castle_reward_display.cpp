#include "game/rewards/display/castle_reward_display.h"

#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/rewards/display/castle_reward_info_override_data.h"
#include "game/rewards/display/reward_slot.h"

namespace Gameplay::Castle {

void CastleRewardDisplay::Setup(const CastleRewardInfo& info, const CastleReward& reward) {
  const CastleRewardType type = reward.RewardType();
  const float magnitude = reward.RewardMagnitude();
  SetActive(true);
  // Coins are seconds of income, and a new stage has none until its first station stands.
  const bool isWorthNothingYet = info.GetMagnitudeString(magnitude) == "0";
  displayAmount->Owner().SetActive(!isWorthNothingYet && (!hideAmountWhenOne || magnitude > 1));
  if (infoExpandButton) SetupInfoButton(*infoExpandButton, reward);
  if (doublePacksActiveLabel) doublePacksActiveLabel->SetActive(reward.IsCosmeticPack());
  if (useInfoOverrides) {
    displayIcon->SetSprite(infoData->GetIcon(type, reward.RewardMetaData()));
    displayAmount->SetText(infoData->GetFormattedRewardString(type, magnitude, reward.RewardMetaData()));
  } else {
    displayIcon->SetSprite(info.Icon());
    displayAmount->SetText(info.GetFormattedMagnitude(magnitude));
  }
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
