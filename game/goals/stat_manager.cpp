/*
 * Keeps a saved total for each goal type. Initialise, registered as a startup hook, subscribes to
 * the increments that goal handlers raise; each amount is added to the saved dictionary before
 * OnStatUpdated passes on the new total.
 */
#include "game/goals/stat_manager.h"

#include "engine/loop/hooks.h"
#include "game/goals/base_goal_handler.h"
#include "game/save/saved.h"

namespace Gameplay::Stats {
namespace {

using Goals::GoalType;
using SaveValueStats = Zorv::Save::SaveValueDictionary<GoalType, double>;

using namespace Zorv::Save;

StaticSaved<StatManager, SaveValueStats> saveStatValues("Stat Values");

}  // namespace

double StatManager::GetStatValue(GoalType goalType) {
  SaveValueStats& stats = *saveStatValues;
  // A type that was never counted reads as 0, and asking for it adds no entry.
  return stats.IsPopulated() && stats.Value().contains(goalType) ? stats.Value().at(goalType) : 0;
}

void StatManager::Initialise() {
  Goals::BaseGoalHandler::OnAnyTrackedIncrement() +=
      [](GoalType goalType, int /*targetIndex*/, float amount, const auto& /*metaData*/) {
        AnyTrackedIncrement(goalType, amount);
      };
}
static const engine::StartupHook hook(&StatManager::Initialise);

void StatManager::AnyTrackedIncrement(GoalType goalType, float amount) {
  SaveValueStats& stats = *saveStatValues;
  // The dictionary must exist before an amount can be added to it.
  if (!stats.IsPopulated()) stats.SetValue({});
  const double total = stats.Value()[goalType] += amount;
  OnStatUpdated().Raise(goalType, total);
}

}  // namespace Gameplay::Stats
