// Credits a reward of sats.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/rewards/controllers/configured_reward_controller.h"
#include "game/rewards/parse_name_or_number.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Gameplay::Castle {

using Game::Vuz::SatoshiSourceType;
using Game::Vuz::VuzManager;

class CastleRewardSatsController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_sats; }

  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    const DataCastleRewardMetaData* creditId = reward.GetHasMetaData("creditId");
    VuzManager::Instance()->AddSatoshis(WholeMagnitude(reward), SourceOf(reward), categories,
                                        creditId ? creditId->StringValue() : "");
    if (VuzManager::CanEarnSats()) onRewardProcessedEvent.Raise(std::min(WholeMagnitude(reward), kMostFlying));
  }

  static void Describe(engine::TypeOf<CastleRewardSatsController>& type) {
    type.Base<CastleRewardController>().Field("onRewardProcessedEvent",
                                              &CastleRewardSatsController::onRewardProcessedEvent);
  }

 private:
  static constexpr int kMostFlying = 12;

  engine::SceneEvent<int> onRewardProcessedEvent;  // With how many sats may fly.

  static SatoshiSourceType SourceOf(const CastleReward& reward) {
    const DataCastleRewardMetaData* source = reward.GetHasMetaData("satSource");
    if (!source) return SatoshiSourceType::TappedSat;
    return ParseNameOrNumber<SatoshiSourceType>(source->StringValue()).value_or(SatoshiSourceType::Undefined);
  }
};
static const engine::Registered<CastleRewardSatsController> satsController;

}  // namespace Gameplay::Castle
