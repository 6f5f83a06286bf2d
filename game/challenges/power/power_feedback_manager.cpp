/*
 * Keeps two percentages: the power the player has, multiplied together from the calculation
 * modules, and the power to aim for at the current stage. The modules are handed UpdatePower as
 * their way to ask for a recount. Completing a stage saves the highest possible power, and loading
 * one derives the target from that history and the stage table. Both paths end in Announce, which
 * sends the two values together. LoadPower has to fill the module map first, as an empty map gives
 * a power of 0.
 */
#include "game/challenges/power/power_feedback_manager.h"

#include <algorithm>
#include <map>

#include "engine/loop/hooks.h"
#include "game/challenges/power/power_feedback_data_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"

namespace Gameplay::PowerFeedback {
namespace {

using Accessor = PowerFeedbackDataAccessor;
using Module = BasePowerFeedbackCalculationModule;
using Stages::StageManager;
using Zorv::Lifecycle::LifecycleEventBroadcaster;

// Limits the saved history and is also the length at which it gets its full weight in TargetAt.
constexpr std::size_t kMaxDeltaCount = 5;

using namespace Zorv::Save;
StaticSaved<PowerFeedbackManager, SaveValueDouble> saveCachedPower("PowerFeedbackManagerCachedPower");
// The highest power at the end of a stage, each higher than the one before; the oldest first.
StaticSaved<PowerFeedbackManager, SaveValueListDouble> saveCachedDeltas("PowerFeedbackManagerCachedDeltas");
StaticSaved<PowerFeedbackManager, SaveValueDouble> saveCachedStartPower("PowerFeedbackManagerCachedStartPower");

struct PowerState {
  double currentPower = 0;
  double targetPower = 0;
  std::map<PowerFeedbackSource, std::shared_ptr<Module>> calculationModules;
};
constinit engine::Static<PowerState> power;

// A factor of 1 is 0 percent, and 2.5 is 150.
double PercentOf(double factor) { return (factor - 1) * 100; }

void Announce() { PowerFeedbackManager::OnSetCurrentPower().Raise(power->currentPower, power->targetPower); }

void UpdatePower() {
  power->currentPower = PowerFeedbackManager::CalculatePower();
  Announce();
}

// With five entries from 10 to 50, reaching 60 drops the 10 and appends 60. A result that is not
// above the last one leaves the history as it is.
void HandleStageComplete() {
  const double reached = PowerFeedbackManager::CalculateMaxPower();
  std::vector<double> history = saveCachedDeltas->Value();
  // Zero is kept out because AverageGrowth divides by the earlier entries.
  if (reached > 0 && (history.empty() || reached > history.back())) {
    if (history.size() >= kMaxDeltaCount) history.erase(history.begin());
    history.push_back(reached);
    saveCachedDeltas->SetValue(std::move(history));
  }
  saveCachedPower->SetValue(0);
  // Moves up with the best result and never down here, so TargetAt applies the growth to the
  // highest power so far.
  if (reached > saveCachedStartPower->Value()) saveCachedStartPower->SetValue(reached);
}

// Needs at least two entries, since it divides by their number less one. For 50, 100 and 150 the
// ratios are 2 and 1.5, and the result is 1.75.
double AverageGrowth(const std::vector<double>& history) {
  double sum = 0;
  for (std::size_t i = 1; i < history.size(); ++i) sum += history[i] / history[i - 1];
  return sum / static_cast<double>(history.size() - 1);
}

// For a player who had come far before anybody kept a history.
double FirstEstimate(int stage) {
  const float baselineWeight = Accessor::BaselineContribution();
  const float ownWeight = Accessor::PowerDeltaContribution();
  const double reached = PowerFeedbackManager::CalculateMaxPower();
  // Saving a positive power here means that the next stage load goes to TargetAt.
  saveCachedStartPower->SetValue(reached);
  return (reached * ownWeight * Accessor::PowerStandardCalculationMult() +
          Accessor::GetPowerAtStage(stage) * baselineWeight) /
         (baselineWeight + ownWeight);
}

// The longer the history, the more it weighs.
double TargetAt(int stage) {
  if (!saveCachedStartPower->IsPopulated()) saveCachedStartPower->SetValue(Accessor::GetPowerAtStage(0));
  const std::vector<double> history = saveCachedDeltas->Value();
  const double baseline = Accessor::GetPowerAtStage(stage);
  // A single entry has no growth yet, so the table alone decides.
  if (history.size() < 2) return baseline;
  const float baselineWeight = Accessor::BaselineContribution();
  // Two entries of five give 0.4 of the weight. With both contributions and the multiplier at 1, a
  // baseline of 100 and an own value of 200 give (100 + 200 * 0.4) / 1.4, about 128.6.
  const float ownWeight =
      Accessor::PowerDeltaContribution() * (static_cast<float>(history.size()) / static_cast<float>(kMaxDeltaCount));
  const double own = saveCachedStartPower->Value() * AverageGrowth(history);
  return (baseline * baselineWeight + own * ownWeight * Accessor::PowerInitialCalculationMult()) /
         (baselineWeight + ownWeight);
}

void HandleStageLoaded() {
  const int stage = StageManager::RawCurrentStage();
  // Has to be tested before TargetAt, which fills an unpopulated start power from the table.
  const bool isFirstEstimate = saveCachedStartPower->Value() <= 0 && stage >= 1;
  power->targetPower = isFirstEstimate ? FirstEstimate(stage) : TargetAt(stage);
  saveCachedPower->SetValue(power->targetPower);
  Announce();
}

void LoadPower() {
  // Runs once: otherwise a later scene start would create the modules and subscribe the handlers
  // again.
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() -= &LoadPower;
  for (const auto& module : Zorv::Helper::AssemblyHelper::CreateInstancesOf<Module>()) {
    module->Initialise(&UpdatePower);
    // Keeps the first module for a source; a second one for the same source would not be counted.
    power->calculationModules.emplace(module->PowerSource(), module);
  }
  StageManager::OnStageChanged() += &HandleStageLoaded;
  // Another save has another stage, and another history.
  Zorv::Lifecycle::SceneLoader::LateLoadedFirstValidSceneOrResetGameCompleteAction() += &HandleStageLoaded;
  StageManager::OnStageComplete() += &HandleStageComplete;
  UpdatePower();
  // Comes after the modules are in the map, because FirstEstimate relies on CalculateMaxPower.
  HandleStageLoaded();
}

const engine::StartupHook powerHook(&PowerFeedbackManager::Initialise);

}  // namespace

double PowerFeedbackManager::CurrentPower() { return power->currentPower; }
double PowerFeedbackManager::TargetPower() { return power->targetPower; }

// Factors multiply, and one below 1 counts as 1: 2 and 1.5 make 3, which is 200 percent.
double PowerFeedbackManager::CalculatePower(std::span<const PowerFeedbackSource> ignoredSources) {
  double factor = 1;
  for (const auto& [source, module] : power->calculationModules) {
    if (std::ranges::count(ignoredSources, source) == 0) factor *= std::max(module->CurrentPower(), 1.0);
  }
  return PercentOf(factor);
}

double PowerFeedbackManager::CalculateMaxPower() {
  double factor = 1;
  for (const auto& entry : power->calculationModules) factor *= std::max(entry.second->MaxPossiblePower(), 1.0);
  return PercentOf(factor);
}

// Gives the module's factor as it is, without the lower limit of 1 used in CalculatePower. An
// unserved source sets value to 0.
bool PowerFeedbackManager::TryGetCurrentPowerFromSource(PowerFeedbackSource source, double& value) {
  const auto found = power->calculationModules.find(source);
  value = found == power->calculationModules.end() ? 0 : found->second->CurrentPower();
  return found != power->calculationModules.end();
}

void PowerFeedbackManager::Initialise() { LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() += &LoadPower; }

}  // namespace Gameplay::PowerFeedback
