/*
 * Keeps one goal at a time in saved values and moves it along by events. Starting a goal picks a
 * kind from the sequence, lets that kind's handler choose requirement and target, saves them all
 * and then announces the goal. Increments from the handlers add to the progress, and a shared
 * check marks the goal as paid and raises the completion once, provided that the mine is there to
 * pay in. Loads of a stage come back through the same steps, to restore the goal, pay it late or
 * start the next. The handlers must exist before a goal can be chosen.
 */
#include "game/goals/goal_system.h"

#include "engine/base/ordered_map.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "engine/types/enums.h"
#include "game/analytics/analytics_manager.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/framework/types/assembly_helper.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_data_accessor.h"
#include "game/goals/goal_prompt_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/save/saved.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Gameplay::Goals {
namespace {

using namespace Zorv::Save;
using Economy::UpgradeManager;
using Stages::StageManager;

using SaveValueGoalType = SaveValueOf<GoalType>;
template <class Value>
using SavedPerMode = StaticSaved<GoalSystem, MultiSaveValueOf<Value>>;
constexpr auto kMode = MultiSaveGroup::GameplayType;

// The strings are the keys in the save, so a renamed one loses what players have stored.
SavedPerMode<SaveValueInt> currentGoalIndex("Current Goal Index", kMode);
// Added to the goal index this gives the place in the sequence: 2 goals started and 1 entry passed
// over make 3.
SavedPerMode<SaveValueInt> saveGoalIndicesSkipped("Goal Indices Skipped", kMode);
// None until the player's first goal.
SavedPerMode<SaveValueOf<std::optional<int>>> currentGoalId("Current Goal Id", kMode);
// Above 0 just in older saves; OnLoad turns it into progress and sets it to 0.
SavedPerMode<SaveValueInt> currentGoalStartLevel("Goal Start Level", kMode);
SavedPerMode<SaveValueInt> currentRequiredAmount("RequiredAmount", kMode);
SavedPerMode<SaveValueGoalType> currentGoalType("Current Goal Type", kMode);
SavedPerMode<SaveValueFloat> currentGoalProgress("Current Goal Progress", kMode);
// Saved, or a goal that was complete when the game closed would pay again.
SavedPerMode<SaveValueBool> completedCurrentGoal("Current Goal Completed", kMode);

// What lasts for one run and isn't saved.
struct State {
  engine::OrderedMap<GoalType, engine::Ref<BaseGoalHandler>> GoalHandlers;
  // Timers that ran out in the player's absence count before any scene is there to pay.
  bool hasActivatedGoal = false;
  // True just while OnGoalSet is raised for a goal that isn't new.
  bool isRestoringGoal = false;
  int completedInThisRun = 0;
};
constinit engine::Static<State> state;

// Builds the handler first, because its kind is known from the object alone, and destroys it again
// if that kind has no option. Such a kind is then missing from the map, and TryGetHandler gives
// null for it. If two classes have the same kind, the first keeps its place in the map.
void CreateHandler(const engine::Type& handlerClass, engine::Object& parent) {
  engine::Object& object = engine::Object::Create(handlerClass.name, &parent);
  auto& handler = dynamic_cast<BaseGoalHandler&>(object.Add(handlerClass));
  const DataGoalSelectionOption* option = GoalDataAccessor::TryGetGoalConfig(handler.TargetType());
  if (!option) return object.Destroy();
  handler.Initialise(*option);
  state->GoalHandlers.try_emplace(handler.TargetType(), handler);
  object.SetName("GoalHandler-" + engine::EnumName(handler.TargetType()));
}

void CreateHandlers() {
  using namespace Zorv::Helper;
  InstantiateHelper::InstantiateComponent<GoalPromptManager>(/*keepAcrossScenes=*/true);
  engine::Object& parent = engine::Object::Create("GoalHandlers");
  parent.Persist();
  // A new concrete subclass of BaseGoalHandler is found here without being listed anywhere in this
  // code.
  for (const engine::Type* handlerClass : AssemblyHelper::GetConcreteDerivedTypes(engine::TypeFor<BaseGoalHandler>())) {
    CreateHandler(*handlerClass, parent);
  }
  StageManager::OnStageSceneLoaded() += &BaseGoalHandler::AnnounceArrivals;
}

// Null when there is no goal, or when its kind has no handler.
BaseGoalHandler* CurrentHandler() { return GoalSystem::TryGetHandler(GoalSystem::CurrentGoalType()); }

// A goal that is reached away from the mine, as by a timer that runs out meanwhile, completes on the return.
bool CanPay() { return state->hasActivatedGoal && Castle::CastleRewardManager::IsMineThere(); }

void CheckProgress() {
  // CheckGoalComplete stands first because it also raises OnGoalProgress, which listeners need
  // even when nothing can be paid.
  if (!GoalSystem::CheckGoalComplete() || completedCurrentGoal->Value() || !CanPay()) return;
  // Set before the event, so that a listener that causes more progress can't complete the goal
  // twice, and one that starts the next goal doesn't have its fresh flag overwritten.
  completedCurrentGoal->SetValue(true);
  GoalSystem::OnGoalCompleted().RaiseGuarded();
}

void ActivateHandler(bool isNew) {
  // Set even without a handler, since CanPay depends on it.
  state->hasActivatedGoal = true;
  if (BaseGoalHandler* handler = CurrentHandler()) {
    handler->ActivateGoal(GoalSystem::CurrentGoalId(), static_cast<float>(GoalSystem::RequiredAmount()), isNew, {});
  }
}

// The handler is activated before the listeners hear of the goal. The check comes last because a
// restored goal may already be full and still unpaid.
void Activate(bool isNew) {
  ActivateHandler(isNew);
  state->isRestoringGoal = !isNew;
  GoalSystem::OnGoalSet().Raise();
  state->isRestoringGoal = false;
  CheckProgress();
}

// A stage's last star ends its goals. One that the same timer may have reached stays until it can be paid.
void EndGoals() {
  if (CanPay()) GoalSystem::ClearGoalIndex();
}

// The last star can come while the game is closed. Another goal would be the next stage's first.
void PayLastGoal() {
  if (GoalSystem::HasGoal()) {
    // Not Activate, which would announce the old goal. CanPay needs this call first, as the goal
    // may not have been activated in this run.
    ActivateHandler(/*isNew=*/false);
    CheckProgress();
    // The goal stays as it is, and OnView tries again when the mine is in view.
    if (!CanPay()) return;
  }
  GoalSystem::ClearGoalIndex();
  // Raised after clearing, so listeners find that there is no goal.
  GoalSystem::OnGoalSet().Raise();
}

bool IsStageComplete() {
  // A total of 0 would otherwise count as reached.
  return Stages::StageStarHandling::TotalStarsRequired() > 0 && Stages::StageStarHandling::IsComplete();
}

// The cover of a change of scene has lifted.
void OnView() {
  if (CanPay()) IsStageComplete() ? PayLastGoal() : CheckProgress();
}

// Runs both when a load starts and when its scene is there, so it must bear being repeated.
void OnLoad() {
  if (Stages::GameplayMode::IsChallenge()) return;  // It has a goal of its own.
  if (IsStageComplete()) return PayLastGoal();
  // The id is empty just until the first goal ever; ClearGoalIndex leaves it set. Stages count
  // from 0, so 1 is the second.
  if (!currentGoalId->Value()) {
    if (StageManager::CurrentStage() >= 1) GoalSystem::StartNewMission();
    return;
  }
  const int startLevel = currentGoalStartLevel->Value();
  if (startLevel > 0) {
    currentGoalProgress->SetValue(static_cast<float>(GoalSystem::GetProgressFromLegacyValues(
        GoalSystem::CurrentGoalType(), GoalSystem::CurrentGoalId(), startLevel)));
    currentGoalStartLevel->SetValue(0);
  }
  // A goal converted from an older save is activated as a new one.
  Activate(/*isNew=*/startLevel > 0);
  // Activate may just have paid the goal, and then the next one starts within the same load. A
  // stage whose goals were cleared gets its first one here too.
  if (GoalSystem::IsGoalPaid() || !GoalSystem::HasGoal()) GoalSystem::StartNewMission();
}

Selection<GoalType> SelectNextType() {
  const DataGoalSequence* sequence = GoalDataAccessor::Sequence();
  if (!sequence) return {};
  std::vector<GoalType> available;
  for (const auto& [type, handler] : state->GoalHandlers) {
    if (handler->AllowGenerate()) available.push_back(type);
  }
  return sequence->SelectGoal(currentGoalIndex->Value() + saveGoalIndicesSkipped->Value(), available);
}

// The index is the one before this goal is counted, so a stage's first goal gets the requirement
// for 0. Without a handler the goal is a default one.
DataGoal GenerateGoal(GoalType type) {
  const BaseGoalHandler* handler = GoalSystem::TryGetHandler(type);
  if (!handler) return {};
  float requirement = handler->GetGoalRequirement(GoalSystem::GoalIndex());
  const int target = handler->GetTargetIndex(requirement);
  return {type, target, requirement};
}

void ReportCompletion() {
  const BaseGoalHandler* handler = CurrentHandler();
  // Read before the prompt is cleared, while the goal is still the current one.
  const std::string name = handler ? handler->GetReadableName(GoalSystem::CurrentGoalId()) : "Empty";
  GoalSystem::OnClearMissionPrompt().Raise();
  // CheckProgress doesn't ask whether there is a goal, so a completion can come without one; it
  // isn't counted or reported.
  if (!GoalSystem::HasGoal()) return;
  ++state->completedInThisRun;
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
      "progression", {{"progression", "mini_mission"},
                      {"progression1", engine::EnumName(GoalSystem::CurrentGoalType())},
                      {"progression2", name}});
}

}  // namespace

void GoalSystem::Initialise() {
  // Upgrades and unlocks bring no amount here and just have the goal checked again. Amounts come
  // through OnTrackedIncrement.
  UpgradeManager::ProductUpgraded() += &CheckProgress;
  StageManager::OnStageSceneLoaded() += &OnLoad;
  StageManager::OnStageLoadStarted() += &OnLoad;
  Castle::CastleSceneTransition::OnTransitionComplete() += &OnView;
  Stages::StageStarHandling::OnTotalReached() += &EndGoals;
  Economy::UnlockManager::UnlockAdded() += &CheckProgress;
  GoalRequestPromptBehaviour::OnRequestPrompt() += [] { RequestPrompt(); };
  BaseGoalHandler::OnTrackedIncrement() += &ProgressGoal;
  OnGoalCompleted() += &ReportCompletion;
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &CreateHandlers;
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("goals", state->completedInThisRun); };
}
static const engine::StartupHook hook(&GoalSystem::Initialise);

GoalType GoalSystem::CurrentGoalType() { return currentGoalType->Value(); }
// 0 is also a valid index, so HasGoal tells whether there is a goal, not this.
int GoalSystem::CurrentGoalId() { return currentGoalId->Value().value_or(0); }
int GoalSystem::RequiredAmount() { return currentRequiredAmount->Value(); }
int GoalSystem::GoalIndex() { return currentGoalIndex->Value(); }
bool GoalSystem::IsGoalPaid() { return completedCurrentGoal->Value(); }
bool GoalSystem::IsRestoringGoal() { return state->isRestoringGoal; }

BaseGoalHandler* GoalSystem::TryGetHandler(GoalType type) {
  const auto found = state->GoalHandlers.find(type);
  return found == state->GoalHandlers.end() ? nullptr : found->second.Get();
}

// The choice is made from the old index and skipped count. All values are then saved before
// Activate, whose listeners and check read them back.
void GoalSystem::StartNewMission() {
  const auto [type, skipped] = SelectNextType();
  saveGoalIndicesSkipped->SetValue(saveGoalIndicesSkipped->Value() + skipped);
  const DataGoal goal = GenerateGoal(type);

  completedCurrentGoal->SetValue(false);
  currentGoalProgress->SetValue(0);
  currentGoalType->SetValue(type);
  currentGoalStartLevel->SetValue(0);
  currentGoalId->SetValue(goal.GoalTarget());
  currentRequiredAmount->SetValue(engine::TruncateToInt(goal.GoalRequirement()));
  Activate(/*isNew=*/true);
  // Counted after Activate, as listeners expect. None isn't counted, so the next start looks again
  // from the same goal index.
  if (type != GoalType::None) currentGoalIndex->SetValue(GoalIndex() + 1);
}

// Leaves the id, the progress and the paid flag; the id that remains tells OnLoad that goals have
// begun.
void GoalSystem::ClearGoalIndex() {
  currentGoalType->SetValue(GoalType::None);
  saveGoalIndicesSkipped->SetValue(0);
  currentGoalIndex->SetValue(0);
}

void GoalSystem::ProgressGoal(GoalType type, float amount) {
  if (type != CurrentGoalType()) return;
  // Not capped at the requirement; the paid flag keeps the surplus from paying again.
  currentGoalProgress->SetValue(currentGoalProgress->Value() + amount);
  CheckProgress();
}

bool GoalSystem::CheckGoalComplete() {
  const float progress = currentGoalProgress->Value();
  // Listeners get whole steps while the comparison uses the exact value: 2.7 of 3 is shown as 2
  // and isn't complete.
  OnGoalProgress().Raise(engine::TruncateToInt(progress));
  return progress >= static_cast<float>(RequiredAmount());
}

// An upgrade goal that began at level 10 has 3 when the product is now at 13. Other kinds start
// again from 0.
int GoalSystem::GetProgressFromLegacyValues(GoalType type, int targetIndex, int startLevel) {
  return type == GoalType::Upgrade ? UpgradeManager::GetProductUpgradeLevel(targetIndex) - startLevel : 0;
}

void GoalSystem::RequestPrompt() {
  if (HasGoal() && !IsGoalPaid()) OnPromptMission().Raise(CurrentGoalType(), CurrentGoalId());
}

void GoalSystem::RequestPrompt(GoalType type) {
  // Needed just for the call; the prompt uses the target alone.
  float requirement = 0;
  const BaseGoalHandler* handler = TryGetHandler(type);
  OnPromptMission().Raise(type, handler ? handler->GetTargetIndex(requirement) : 0);
}

}  // namespace Gameplay::Goals
