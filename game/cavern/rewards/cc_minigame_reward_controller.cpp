#include "game/cavern/rewards/cc_minigame_reward_controller.h"

#include "engine/base/ordered_map.h"
#include "engine/base/static.h"
#include "engine/types/enums.h"
#include "game/sats/wallet/satoshi_source_type.h"

namespace Events::CrystalCavern {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;

static constinit engine::Static<engine::OrderedMap<CastleRewardType, float>> collectedRewardValues;

void CCMinigameRewardController::RegisterCollectedReward(CastleRewardType type, float value) {
  if (value != 0) (*collectedRewardValues)[type] += value;
}

std::vector<CastleReward> CCMinigameRewardController::RetrieveCollectedRewards() {
  std::vector<CastleReward> rewards;
  for (const auto& [type, value] : std::exchange(*collectedRewardValues, {})) {
    CastleReward& reward = rewards.emplace_back(type, value);
    if (type == CastleRewardType::reward_sats) {
      reward.AddMetaData({"satSource", std::string(engine::EnumName(Game::Vuz::SatoshiSourceType::EventSmall))});
    }
  }
  return rewards;
}

}  // namespace Events::CrystalCavern
