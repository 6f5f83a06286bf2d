// The tile of the day's free gift.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/economy/global_buff_manager.h"
#include "game/localisation/formats/timer_display.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/store/items/timed_free_rotation_handler.h"

namespace Gameplay::Offers {

// Mirrors the handler, which knows whether the gift is taken, what it is and how long the next one
// takes. The tile stores none of this: it reads all three at the start and then follows the
// handler's events.
class FreeRotationStoreTab : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FreeRotationStoreTab>& type) {
    using Self = FreeRotationStoreTab;
    type.Base<engine::Component>()
        .Field("display", &Self::display)
        .Field("claimButton", &Self::claimButton)
        .Field("claimedDisplay", &Self::claimedDisplay)
        .Field("claimedTick", &Self::claimedTick)
        .Field("remainingTimeDisplay", &Self::remainingTimeDisplay)
        .Field("freeRotationHandler", &Self::freeRotationHandler);
  }

 private:
  void WhenStarted() override {
    using Self = FreeRotationStoreTab;
    // Claimed is the opposite of the flag that ShowAvailable takes, hence the negation.
    ShowAvailable(!freeRotationHandler->Claimed());
    remainingTimeDisplay->UpdateDisplay(freeRotationHandler->TimeRemaining());
    ShowReward(freeRotationHandler->Reward());
    freeRotationHandler->OnAvailabilityChanged += {this, &Self::ShowAvailable};
    freeRotationHandler->OnUpdateRemainingTime +=
        {this, [this](engine::TimeSpan left) { remainingTimeDisplay->UpdateDisplay(left); }};
    freeRotationHandler->OnRewardChanged += {this, &Self::ShowReward};
    // Coins are seconds of income.
    Economy::GlobalBuffManager::OnBuffsModified() += {this, [this] { ShowReward(freeRotationHandler->Reward()); }};
    // The click changes nothing on the tile itself. Button, claimed display and tick are switched
    // in ShowAvailable, when the handler reports the change.
    claimButton->OnClick() += {this, [this] {
                                 // Has to be made before Claim and to have a name: it then lives
                                 // until the click is dealt with and holds the position of the
                                 // reward's picture throughout the claim. An unnamed temporary
                                 // would be gone before Claim is reached.
                                 const Castle::RewardsFlyFrom here(display->Owner().Position());
                                 freeRotationHandler->Claim();
                               }};
  }

  void ShowAvailable(bool isAvailable) {
    claimButton->Owner().SetActive(isAvailable);
    claimedDisplay->SetActive(!isAvailable);
    claimedTick->SetActive(!isAvailable);
  }

  // Runs at the start, for a new reward, and again for the same reward when buffs change. A reward
  // type without an info leaves the display as it was.
  void ShowReward(const Castle::CastleReward& reward) {
    if (const auto* info = Castle::CastleRewardInfo::Find(reward.RewardType())) display->Setup(*info, reward);
  }

  engine::Ref<Castle::CastleRewardDisplay> display;
  engine::Ref<engine::Button> claimButton;
  engine::Ref<engine::Object> claimedDisplay;
  engine::Ref<engine::Object> claimedTick;  // Or the taken gift would pass for the next one, beside the time to it.
  engine::Ref<Zorv::Timing::TimerDisplay> remainingTimeDisplay;
  engine::Ref<TimedFreeRotationHandler> freeRotationHandler;
};
static const engine::Registered<FreeRotationStoreTab> registered;

}  // namespace Gameplay::Offers
