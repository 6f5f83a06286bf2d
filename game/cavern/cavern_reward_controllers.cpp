// Hand over the rewards of the crystal cavern: geodes and fuel.
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/geodes/cc_geode_reward_controller.h"
#include "game/rewards/controllers/configured_reward_controller.h"

namespace Gameplay::Castle {

using namespace ::Events::CrystalCavern;

class CastleRewardGeodeController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_event_geode; }

  void Reward(const CastleReward& reward, const AnalyticsCategories&) override {
    using namespace Zorv::Analytics;
    // The same whole count goes to the geodes and to the analytics report, so that the two agree.
    const int count = WholeMagnitude(reward);
    CCGeodeRewardController::AddGeodes(count);
    // The earning is reported here, under the default geode's id. The categories passed to Reward
    // aren't used for geodes.
    AnalyticsManager::SendAnalyticEvent(AnalyticsEventItemEarn({{CCGeodeRewardController::DefaultGeodeId(), count}}));
  }

  static void Describe(engine::TypeOf<CastleRewardGeodeController>& type) { type.Base<CastleRewardController>(); }
};
static const engine::Registered<CastleRewardGeodeController> geodeController;

// Unlike the geode controller this sends no analytics event of its own, but hands the categories
// on to CCFuelHandler together with the amount.
class CastleRewardEventFuelController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_fuel; }

  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    // Goes through AddFuel, which can fill the tank beyond its size, so a reward isn't lost on a
    // full tank.
    CCFuelHandler::AddFuel(WholeMagnitude(reward), categories);
  }

  static void Describe(engine::TypeOf<CastleRewardEventFuelController>& type) { type.Base<CastleRewardController>(); }
};
static const engine::Registered<CastleRewardEventFuelController> fuelController;

}  // namespace Gameplay::Castle
