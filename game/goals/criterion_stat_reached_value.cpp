// A criterion on what the player has done over all stages.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/goals/stat_manager.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Goals::GoalType;

// Holds as soon as the saved stat is at or above minValue, so 10 of 10 is enough. IsEnabled reads
// the total from StatManager on each call and keeps no copy that could go stale.
class CriterionStatReachedValue : public Criterion {
 public:
  bool IsEnabled() const override { return Gameplay::Stats::StatManager::GetStatValue(statType) >= minValue; }

  static void Describe(engine::TypeOf<CriterionStatReachedValue>& type) {
    type.Base<Criterion>()
        .Field("statType", &CriterionStatReachedValue::statType)
        .Field("minValue", &CriterionStatReachedValue::minValue);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // IsEnabled answers only when asked; this subscription is what announces that the answer may
    // have changed.
    Gameplay::Stats::StatManager::OnStatUpdated() += {this, &CriterionStatReachedValue::OnStatUpdated};
  }

  void OnStatUpdated(GoalType stat, double /*value*/) {
    // Updates of other stats can't change the answer, so they cause no refresh.
    if (stat == statType) OnRefreshState();
  }

  GoalType statType = GoalType::None;
  double minValue = 0;
};
const engine::Registered<CriterionStatReachedValue> statReachedValue;

}  // namespace

}  // namespace Zorv::Conditions
