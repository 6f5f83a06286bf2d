// Credits a reward of sats.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/rewards/controllers/configured_reward_controller.h"
#include "game/rewards/parse_name_or_number.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Gameplay::Castle {

using Game::Vuz::SatoshiSourceType;
using Game::Vuz::VuzManager;

// Turns a configured reward into a credit with VuzManager, then tells the scene how many sats to
// let fly. The amount is the reward's whole magnitude, while its optional metadata give the source
// and a claim id that identifies the credit.
class CastleRewardSatsController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_sats; }

  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    VuzManager::AddSatoshis(WholeMagnitude(reward), SourceOf(reward), categories, CreditIdOf(reward));
    // The cap touches only the display: a reward of 50 credits 50 and raises 12. The event is held
    // back while no sats can be earned.
    if (VuzManager::CanEarnSats()) onRewardProcessedEvent.Raise(std::min(WholeMagnitude(reward), kMostFlying));
  }

  static void Describe(engine::TypeOf<CastleRewardSatsController>& type) {
    type.Base<CastleRewardController>().Field("onRewardProcessedEvent",
                                              &CastleRewardSatsController::onRewardProcessedEvent);
  }

 private:
  static constexpr int kMostFlying = 12;

  engine::SceneEvent<int> onRewardProcessedEvent;  // With how many sats may fly.

  // Empty for what is due each time.
  static std::string CreditIdOf(const CastleReward& reward) {
    const DataCastleRewardMetaData* claim = reward.GetHasMetaData("claim");
    if (!claim) return {};
    const std::string& text = claim->StringValue();
    const std::size_t space = text.find(' ');
    // Splits at the first space only: "a b c" gives "a" and "b c". Without a space both parts are
    // the whole text, as npos + 1 wraps round to 0.
    return Zorv::Security::OneTimeClaims::CreditIdOf(text.substr(0, space), text.substr(space + 1));
  }

  static SatoshiSourceType SourceOf(const CastleReward& reward) {
    const DataCastleRewardMetaData* source = reward.GetHasMetaData("satSource");
    if (!source) return SatoshiSourceType::TappedSat;
    // A source that is named but can't be parsed becomes Undefined; only a missing one counts as
    // TappedSat.
    return ParseNameOrNumber<SatoshiSourceType>(source->StringValue()).value_or(SatoshiSourceType::Undefined);
  }
};
static const engine::Registered<CastleRewardSatsController> satsController;

}  // namespace Gameplay::Castle
