// Hands over the checklist's points as a reward.
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/rewards/controllers/configured_reward_controller.h"

namespace Gameplay::Castle {

// The reward's data choose the currency through the "currencyType" field, and a claim passes the
// magnitude and the analytics categories to the currency manager, which finds the wallet.
class CastleRewardChecklistEventCurrency : public ConfiguredRewardController {
 public:
  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    Events::ChecklistEvent::ChecklistEventCurrencyManager::AddCurrency(currencyType, reward.RewardMagnitude(),
                                                                       categories);
  }

  static void Describe(engine::TypeOf<CastleRewardChecklistEventCurrency>& type) {
    type.Base<ConfiguredRewardController>().Field("currencyType", &CastleRewardChecklistEventCurrency::currencyType);
  }

 private:
  // Value-initialised to TaskPoint, the enum's first value, so a controller whose data name no
  // currency pays out task points.
  Events::ChecklistEvent::ChecklistEventCurrencyType currencyType{};
};
static const engine::Registered<CastleRewardChecklistEventCurrency> checklistController;

}  // namespace Gameplay::Castle
