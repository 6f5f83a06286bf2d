/*
 * Looks up the info of a reward's kind and answers with its icon, name or amount, or with a
 * fallback where there is no info. It keeps nothing between calls. A startup hook raises
 * InitializedAction, while IsInitialized passes on the answer of the data store's accessor.
 */
#include "game/rewards/display/reward_data_accessor.h"

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/data/store/data_accessor.h"

namespace Gameplay::Castle {
void RewardDataAccessor::Initialise() { InitializedAction().Raise(); }
static const engine::StartupHook hook(&RewardDataAccessor::Initialise);

bool RewardDataAccessor::IsInitialized() { return Zorv::Data::DataAccessor::IsInitialized(); }

bool RewardDataAccessor::TryGetDisplaySprite(CastleRewardType type, std::shared_ptr<engine::Sprite>& sprite) {
  const CastleRewardInfo* info = CastleRewardInfo::Find(type);
  // Written in either case, so no earlier sprite of the caller's survives a failed lookup.
  sprite = info ? info->Icon() : nullptr;
  return info != nullptr;
}

bool RewardDataAccessor::TryGetDisplayName(CastleRewardType type, std::string& name) {
  const CastleRewardInfo* info = CastleRewardInfo::Find(type);
  name = info ? info->DisplayName() : "NOT FOUND";
  return info != nullptr;
}

std::string RewardDataAccessor::GetFormattedMagnitude(CastleRewardType type, float magnitude) {
  const CastleRewardInfo* info = CastleRewardInfo::Find(type);
  // Without info the bare number follows a plus, so 2.5 becomes "+2.5"; GetMagnitudeString leaves
  // out the plus.
  return info ? info->GetFormattedMagnitude(magnitude) : engine::Format("+{0}", magnitude);
}

std::string RewardDataAccessor::GetMagnitudeString(CastleRewardType type, float magnitude) {
  const CastleRewardInfo* info = CastleRewardInfo::Find(type);
  return info ? info->GetMagnitudeString(magnitude) : engine::Format("{0}", magnitude);
}

}  // namespace Gameplay::Castle
