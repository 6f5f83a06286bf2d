// The slot of a reward that is for sale: "rewards/OfferSlot".
#pragma once

#include "game/rewards/display/reward_slot.h"

namespace Gameplay::Offers {

using IOfferRewardDisplayMetaHandler = Castle::IRewardDisplayMetaHandler;
using OfferRewardConditionalIcon = Castle::RewardConditionalIcon;
using OfferRewardConditionalSprite = Castle::RewardConditionalSprite;

class OfferRewardDisplayIcon : public Castle::RewardSlotIcon {
 public:
  static void Describe(engine::TypeOf<OfferRewardDisplayIcon>& type);
};

class OfferRewardDisplay : public Castle::RewardSlot {
 public:
  void SetReward(const Castle::CastleReward& reward);

  static void Describe(engine::TypeOf<OfferRewardDisplay>& type);

 private:
  engine::Ref<engine::Button> infoExpandButton;  // May be none.
};

}  // namespace Gameplay::Offers
