// A condition of the gallery's own, which holds some seconds after a tap: the game's time spans are minutes and days.
#include "engine/base/static.h"
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/data/conditions/criterion_time_since_event.h"
#include "game/framework/conditions/condition.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/conditions_data.h"

namespace app {

using namespace engine;
using namespace Zorv::Conditions;

static StaticEvent<> FuseLit;

class CriterionTimeSinceFuseLit : public CriterionTimeSinceEvent {
  void InitializeEventMonitoring(const Action<>& onTrigger) override { FuseLit() += onTrigger; }
};
static const Registered<CriterionTimeSinceFuseLit> registeredCriterion;

class Fuse : public Component {
 public:
  void Light() { FuseLit().Raise(); }

  static void Describe(TypeOf<Fuse>& type) {
    type.Base<Component>().Field("condition", &Fuse::condition).Operation("Light", &Fuse::Light);
  }

 private:
  // The manager takes its conditions once a run, just after the first scene's objects are created.
  void WhenCreated() override {
    if (ConditionManager::IsInitialized()) return;
    if (const auto data = ConditionsData::DataAsset()) data->AddNewCondition(condition);
  }

  std::shared_ptr<Condition> condition;
};
static const Registered<Fuse> registered;

}  // namespace app
