// The store's free gift of the day.
#pragma once

#include "game/economy/data/castle_reward.h"
#include "game/store/items/timed_resettable_handler.h"

namespace Gameplay::Offers {

// It goes through its rewards in order, a step a reset, claimed or not. While the game is closed, the phone reminds of
// it.
class TimedFreeRotationHandler : public TimedResettableHandler {
 public:
  const Castle::CastleReward& Reward();
  bool Claimed() { return saveClaimed->Value(); }
  // Hands it over, once a period.
  void Claim();

  // Whether there is a gift to claim.
  engine::Event<bool> OnAvailabilityChanged;
  engine::Event<Castle::CastleReward> OnRewardChanged;
  static inline engine::StaticEvent<> OnClaimFreeGift;

  std::string SaveValueVariant() const override { return "Gift"; }

  static void Describe(engine::TypeOf<TimedFreeRotationHandler>& type);

 private:
  void WhenStarted() override;
  void WhenFocusChanged(bool hasFocus) override;
  void OnReset() override;
  void ScheduleReminder() const;

  std::vector<Castle::CastleReward> validRewards;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> saveRewardId;
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveClaimed;
};

}  // namespace Gameplay::Offers
