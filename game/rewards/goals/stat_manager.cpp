/*
 * Adds up counted activity per goal type in a saved dictionary. A startup hook subscribes to
 * OnAnyTrackedIncrement, and each increment updates its total and then tells the listeners of
 * OnStatUpdated.
 */
#include "game/rewards/goals/stat_manager.h"

#include "engine/loop/hooks.h"
#include "game/rewards/goals/base_goal_handler.h"
#include "game/save/saved.h"

namespace Gameplay::Stats {

using Goals::GoalType;
using SaveValueStats = Zorv::Save::SaveValueDictionary<GoalType, double>;

struct StatManager::State {
  Zorv::Save::Saved<SaveValueStats> saveStatValues;
  engine::Event<GoalType, double> onStatUpdated;
};
constinit engine::Static<StatManager::State> StatManager::state;

double StatManager::GetStatValue(GoalType goalType) {
  SaveValueStats& stats = *state->saveStatValues;
  // Checks before reading, so asking for a type that was never counted gives 0 and adds no entry.
  return stats.IsPopulated() && stats.Value().contains(goalType) ? stats.Value().at(goalType) : 0;
}

engine::Event<GoalType, double>& StatManager::OnStatUpdated() { return state->onStatUpdated; }

void StatManager::Initialise() {
  // Target index and details are dropped, so one total covers all targets of a type.
  Goals::BaseGoalHandler::OnAnyTrackedIncrement() +=
      [](GoalType goalType, int /*targetIndex*/, float amount, const auto& /*metaData*/) {
        AnyTrackedIncrement(goalType, amount);
      };
}
static const engine::StartupHook hook(&StatManager::Initialise);

void StatManager::AnyTrackedIncrement(GoalType goalType, float amount) {
  SaveValueStats& stats = *state->saveStatValues;
  // An unpopulated save value needs an empty dictionary before the first amount can be added.
  if (!stats.IsPopulated()) stats.SetValue({});
  // A new type starts at 0: amounts of 2 and 3 give totals of 2 and 5. The total is stored before
  // the event, so a listener that calls GetStatValue reads the new one.
  const double total = stats.Value()[goalType] += amount;
  state->onStatUpdated.Raise(goalType, total);
}

void StatManager::Describe(engine::TypeOf<StatManager>& type) {
  type.StaticField("saveStatValues", state, &State::saveStatValues,
                   Zorv::Save::ManagedSaveValueAttribute("Stat Values"));
}
static const engine::Registered<StatManager> registered;

}  // namespace Gameplay::Stats
