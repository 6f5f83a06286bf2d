/*
 * Shows a reward for sale through the shared RewardSlot, and sets up the info button for the same
 * reward where the slot has one.
 */
#include "game/rewards/display/offer_reward_display.h"

#include "engine/types/describe.h"
#include "engine/ui/button.h"

namespace Gameplay::Offers {

void OfferRewardDisplayIcon::Describe(engine::TypeOf<OfferRewardDisplayIcon>& type) { type.Base<RewardSlotIcon>(); }
static const engine::Registered<OfferRewardDisplayIcon> icon;

// Hides the base method, which is not virtual: a call through a RewardSlot reference would leave
// the button alone.
void OfferRewardDisplay::SetReward(const Castle::CastleReward& reward) {
  RewardSlot::SetReward(reward);
  if (infoExpandButton) Castle::SetupInfoButton(*infoExpandButton, reward);
}

void OfferRewardDisplay::Describe(engine::TypeOf<OfferRewardDisplay>& type) {
  type.Base<RewardSlot>().Field("infoExpandButton", &OfferRewardDisplay::infoExpandButton);
}
static const engine::Registered<OfferRewardDisplay> slot;

}  // namespace Gameplay::Offers
