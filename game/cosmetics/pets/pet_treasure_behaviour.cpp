/*
 * Shows a treasure that was found and pays it out once. Setup stores the reward and its callback
 * and plays the reveal; a tap or the Claim operation then runs the callback, grants the reward and
 * plays the closing sequence. OnClaimAnimationComplete hides the object, and another Setup can
 * bring it back.
 */
#include "game/cosmetics/pets/pet_treasure_behaviour.h"

#include <utility>

#include "engine/draw/sprite_renderer.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay::Pets {

using Castle::CastleRewardType;

void PetTreasureBehaviour::WhenCreated() {
  RaycastOnTouch::OnRaycastHit() += {this, &PetTreasureBehaviour::OnTap};
  // It may lie there for hours.
  Game::Vuz::EnableSatsSystemManager::SatsSystemEnabledAction() += {this, &PetTreasureBehaviour::RefreshDisplay};
}

void PetTreasureBehaviour::OnTap(const std::vector<engine::Object*>& hits) {
  if (RaycastOnTouch::HasHit(hits, Owner())) Claim();
}

// Wakes the object first, since an earlier claim may have left it hidden. Claiming is opened last,
// once the reward and callback are in place.
void PetTreasureBehaviour::Setup(const Castle::CastleReward& found, engine::Action<Castle::CastleReward&> onClaim) {
  Owner().SetActive(true);
  reward = found;
  onClaimCallback = std::move(onClaim);
  director->Play(revealSequence);
  RefreshDisplay();
  claimed = false;
}

void PetTreasureBehaviour::RefreshDisplay() const {
  // Claim converts the reward in the same way when it pays. The stored one stays unconverted, so
  // that a change of the sats system can be shown by a mere refresh.
  const Castle::CastleReward due = Castle::CastleDataAccessor::Payable(reward);
  const Castle::CastleRewardInfo* info = Castle::CastleDataAccessor::TryGetRewardInfo(due.RewardType());
  // Without info for the type, the icon and text stay as they were.
  if (!info) return;
  rewardIconRenderer->SetSprite(info->Icon());
  rewardLabel->SetText(due.RewardType() == CastleRewardType::reward_sc
                           ? info->GetMagnitudeString(due.RewardMagnitude())
                           : info->GetFormattedMagnitude(due.RewardMagnitude()));
}

void PetTreasureBehaviour::Claim() {
  // A second tap during the closing sequence ends here.
  if (std::exchange(claimed, true)) return;
  // The callback gets the reward by reference and runs before the payment, so whatever it changes
  // is what gets paid.
  std::exchange(onClaimCallback, {})(reward);
  Castle::CastleRewardManager::Instance()->Reward(Castle::CastleDataAccessor::Payable(reward), {"pet_treasure"});
  director->Play(claimSequence);
}

void PetTreasureBehaviour::OnClaimAnimationComplete() { Owner().SetActive(false); }

void PetTreasureBehaviour::Describe(engine::TypeOf<PetTreasureBehaviour>& type) {
  using Self = PetTreasureBehaviour;
  type.Base<engine::Component>()
      .Field("rewardIconRenderer", &Self::rewardIconRenderer)
      .Field("rewardLabel", &Self::rewardLabel)
      .Field("director", &Self::director)
      .Field("revealSequence", &Self::revealSequence)
      .Field("claimSequence", &Self::claimSequence)
      .Operation("Claim", &Self::Claim)
      .Operation("OnClaimAnimationComplete", &Self::OnClaimAnimationComplete);
}
static const engine::Registered<PetTreasureBehaviour> registered;

}  // namespace Gameplay::Pets
