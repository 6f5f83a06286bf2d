// Criteria on what the player has done and opened over all stages.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/rewards/castle/gated_content_manager.h"
#include "game/rewards/goals/stat_manager.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Castle::GatedContentManager;
using Gameplay::Castle::GatedContentType;
using Gameplay::Goals::GoalType;

class CriterionStatReachedValue : public Criterion {
 public:
  bool IsEnabled() const override { return lastValue >= minValue; }

  static void Describe(engine::TypeOf<CriterionStatReachedValue>& type) {
    type.Base<Criterion>()
        .Field("statType", &CriterionStatReachedValue::statType)
        .Field("minValue", &CriterionStatReachedValue::minValue);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Gameplay::Stats::StatManager::OnStatUpdated() += {this, &CriterionStatReachedValue::OnStatUpdated};
  }

  void OnStatUpdated(GoalType stat, double value) {
    if (stat != statType) return;
    lastValue = value;
    OnRefreshState();
  }

  GoalType statType = GoalType::None;
  double minValue = 0;
  double lastValue = 0;
};
const engine::Registered<CriterionStatReachedValue> statReachedValue;

// All of that content is unlocked.
class CriterionGatedContentAvailable : public Criterion {
 public:
  bool IsEnabled() const override { return GatedContentManager::Instance().GetContentUnlocked(contentType); }

  static void Describe(engine::TypeOf<CriterionGatedContentAvailable>& type) {
    type.Base<Criterion>().Field("contentType", &CriterionGatedContentAvailable::contentType);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    ReportAfterGameReset();
    // The first criterion that is read brings the manager to life, so the others come too late for its announcement.
    if (GatedContentManager::IsInitialised()) return OnManagerInitialised();
    GatedContentManager::onInitialize() += {this, &CriterionGatedContentAvailable::OnManagerInitialised};
  }

  void OnManagerInitialised() {
    GatedContentManager::Instance().onUnlockContent += {this, &Criterion::OnRefreshState};
    OnRefreshState();
  }

  GatedContentType contentType = GatedContentType::None;
};
const engine::Registered<CriterionGatedContentAvailable> gatedContentAvailable;

}  // namespace

}  // namespace Zorv::Conditions
