#include "game/rewards/display/reward_data_accessor.h"

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/data/store/data_accessor.h"
#include "game/save/save_manager.h"

namespace Gameplay::Castle {
namespace {

using Zorv::Data::DataAccessor;
using Zorv::Save::SaveManager;

struct State {
  bool isInitialized = false;
};
constinit engine::Static<State> state;

void TryInitialise() {
  if (state->isInitialized || !DataAccessor::IsInitialized() || !SaveManager::IsIntialized()) return;
  state->isInitialized = true;
  RewardDataAccessor::InitializedAction().Raise();
}

const CastleRewardInfo* InfoOf(CastleRewardType type) {
  return state->isInitialized ? CastleRewardInfo::Find(type) : nullptr;
}

}  // namespace

void RewardDataAccessor::Initialise() {
  DataAccessor::OnInitialized() += &TryInitialise;
  SaveManager::InitializedAction() += &TryInitialise;
  TryInitialise();
}
static const engine::StartupHook hook(&RewardDataAccessor::Initialise);

bool RewardDataAccessor::IsInitialized() { return state->isInitialized; }

bool RewardDataAccessor::TryGetDisplaySprite(CastleRewardType type, std::shared_ptr<engine::Sprite>& sprite) {
  const CastleRewardInfo* info = InfoOf(type);
  sprite = info ? info->Icon() : nullptr;
  return info != nullptr;
}

bool RewardDataAccessor::TryGetDisplayName(CastleRewardType type, std::string& name) {
  const CastleRewardInfo* info = InfoOf(type);
  name = info ? info->DisplayName() : "NOT FOUND";
  return info != nullptr;
}

std::string RewardDataAccessor::GetFormattedMagnitude(CastleRewardType type, float magnitude) {
  const CastleRewardInfo* info = InfoOf(type);
  return info ? info->GetFormattedMagnitude(magnitude) : engine::Format("+{0}", magnitude);
}

std::string RewardDataAccessor::GetMagnitudeString(CastleRewardType type, float magnitude) {
  const CastleRewardInfo* info = InfoOf(type);
  return info ? info->GetMagnitudeString(magnitude) : engine::Format("{0}", magnitude);
}

}  // namespace Gameplay::Castle
