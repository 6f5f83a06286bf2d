/*
 * Runs the countdowns by id and holds one set of them at a time, that of the normal game or of the
 * challenge being played. A start, a reset or a switch of mode clears the set, builds it anew from
 * its save value, and then lets that value fetch the live times whenever it is saved. During a
 * challenge the mine's timers exist merely as the times left at departure and the moment of it,
 * from which saves and reminders work out the present ones. Saving has to be stopped before the
 * timers are cleared, or an empty set could be stored.
 */
#include "game/economy/upgrades/process_timer_manager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/time/clock.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/set_timer.h"
#include "game/save/saved.h"
#include "game/save/states/save_state_manager.h"
#include "game/save/timers/idle_time_manager.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;
using Manager = ProcessTimerManager;
using Zorv::LocalNotifications::LocalNotificationManager;
using Zorv::Timing::SetTimer;

constexpr double minimumSkipCost = 1;
// In seconds. A timer needs more than this to get a reminder; one with exactly 300 left gets none.
constexpr double kShortestWaitWithReminder = 300;
// A countdown without a duration never completes.
constexpr float kShortestDuration = 0.001F;

StaticSaved<Manager, SaveValueDictionaryStringFloat> savedTimerRemainingTimeDictionary("Timer Dictionary");
// For every variant but the normal game.
StaticSaved<Manager, MultiSaveValueOf<SaveValueDictionaryStringFloat>> savedTimersOfVariant(
    "Timer Dictionary Of ", MultiSaveGroup::GameplayType);

// The skip actions are kept beside the countdown, so SkipTimer raises them itself.
struct TimerData {
  engine::Ref<SetTimer> timer;
  engine::Event<> timerSkipAction;
};

struct State {
  engine::OrderedMap<std::string, TimerData> timerDictionary;
  // Null until the first load. Afterwards it also tells which set is running, by its address.
  SaveValueDictionaryStringFloat* savedIn = nullptr;  // Where the running ones are kept.

  // While a challenge is played: what the mine waited for, and when its player left it.
  engine::OrderedMap<std::string, float> leftInMine;
  double leftMineAt = 0;
};
constinit engine::Static<State> state;

bool IsInMine() { return state->savedIn == &*savedTimerRemainingTimeDictionary; }

// They run on in a challenge, too.
engine::OrderedMap<std::string, float> TimesOfTheMine() {
  if (IsInMine()) return Manager::GetTimerRemainingTimes();
  // A timer with 90 seconds left at departure has 60 after 30 seconds in the challenge. After 120
  // seconds it has -30, which CreateTimer raises to the shortest duration on return, so that it
  // completes almost at once.
  const auto secondsSince = static_cast<float>(engine::Clock::UnscaledSeconds() - state->leftMineAt);
  engine::OrderedMap<std::string, float> times = state->leftInMine;
  for (auto& [id, seconds] : times) seconds -= secondsSince;
  return times;
}

// Throws for an id that isn't running, through at().
SetTimer& TimerOf(const std::string& id) { return *state->timerDictionary.at(id).timer; }

SaveValueDictionaryStringFloat& SavedTimersOfCurrentVariant() {
  const bool isNormalGame = savedTimersOfVariant->CurrentVariant() == savedTimersOfVariant->Variants().front();
  return isNormalGame ? *savedTimerRemainingTimeDictionary : savedTimersOfVariant->CurrentSaveValue();
}

// Both are needed: during a challenge its own save value and the mine's each have a function set.
void StopSavingTimers() {
  savedTimerRemainingTimeDictionary->SetGrabSaveValueFunction(nullptr);
  if (state->savedIn) state->savedIn->SetGrabSaveValueFunction(nullptr);
}

void InitializedSavedTimers() {
  StopSavingTimers();
  Manager::ClearTimers();
  state->savedIn = &SavedTimersOfCurrentVariant();
  for (const auto& [id, seconds] : state->savedIn->Value()) Manager::CreateTimer(id, seconds);
  // Set only when all timers exist again, as a save during the loop would otherwise store part of
  // them.
  state->savedIn->SetGrabSaveValueFunction(&Manager::GetTimerRemainingTimes);
  Manager::OnTimersLoaded().RaiseGuarded();
  // Comes after the timers are created, because the ids to cancel are taken from them.
  Manager::CancelNotifications();
}

void OnGameplayModeChanged() {
  if (state->savedIn == &SavedTimersOfCurrentVariant()) return InitializedSavedTimers();
  // The live times are stored first, since the reload below clears the timers and reads this value
  // when the player comes back.
  state->savedIn->SetValue(Manager::GetTimerRemainingTimes());
  // Must be read while savedIn still points to the old set: on leaving the mine it gives the live
  // times, on leaving a challenge the earlier ones less the time since. That sum needs the old
  // leftMineAt, so the clock is set afterwards.
  state->leftInMine = TimesOfTheMine();
  state->leftMineAt = engine::Clock::UnscaledSeconds();
  savedTimerRemainingTimeDictionary->SetValue(state->leftInMine);
  InitializedSavedTimers();
  // Has to follow the reload, which removes this function through StopSavingTimers.
  if (!IsInMine()) savedTimerRemainingTimeDictionary->SetGrabSaveValueFunction(&TimesOfTheMine);
}

void Initialise() {
  // A challenge's clock stands still meanwhile, and so does what is ordered in it. The mine's go by the game's clock.
  Zorv::Timing::IdleTimeManager::RecoverFromIdleAppStartOrPauseAction() += [](int secondsAway) {
    // A negative number shortens the wait: 120 seconds away take 120 off every running timer.
    if (!Stages::GameplayMode::IsChallenge()) Manager::IncrementTimers(-secondsAway);
  };
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &InitializedSavedTimers;
  // Until the reset is complete the timers are still the old save's.
  SaveStateManager::LoadedSaveStateAction() += &StopSavingTimers;
  Stages::GameplayMode::OnSwitched() += &OnGameplayModeChanged;
  Stages::StageManager::OnStageChanged() += &Manager::ClearTimers;
  LocalNotificationManager::SuggestedNotificationScheduleTimeAction() += &Manager::ScheduleNotifications;
  LocalNotificationManager::SuggestedNotificationCancelTimeAction() += &Manager::CancelNotifications;
}
const engine::StartupHook hook(&Initialise);

}  // namespace

void Manager::CreateTimer(const std::string& id, float duration, engine::Action<> onComplete, engine::Action<> onSkip) {
  if (CheckTimerExists(id)) throw engine::Error("The timer " + id + " is running already.");
  // Holds its own copy of the id, since the caller's string may be gone by the time the countdown
  // ends. The entry is erased after onComplete and before OnTimerRemoved, whose listeners
  // therefore find the id free.
  const auto complete = [id, onComplete = std::move(onComplete)] {
    engine::Guarded("ProcessTimerManager", onComplete);
    state->timerDictionary.erase(id);
    OnTimerRemoved().RaiseGuarded(id);
  };
  TimerData& data = state->timerDictionary[id];
  data.timerSkipAction += onSkip;
  data.timer = &SetTimer::StartTimer(std::max(duration, kShortestDuration), complete, /*repeating=*/false, {},
                                     /*keepAcrossScenes=*/true);
}

bool Manager::CheckTimerExists(const std::string& id) { return state->timerDictionary.contains(id); }

double Manager::GetTimeRemaining(const std::string& id) { return TimerOf(id).TimeRemaining(); }

engine::OrderedMap<std::string, float> Manager::GetTimerRemainingTimes() {
  engine::OrderedMap<std::string, float> times;
  for (const auto& [id, data] : state->timerDictionary) {
    // The countdowns may be gone before the last save of a run.
    if (data.timer) times[id] = static_cast<float>(data.timer->TimeRemaining());
  }
  return times;
}

void Manager::AddTimerCompleteAction(const std::string& id, const engine::Action<>& action) {
  TimerOf(id).TimerCompleteAction() += action;
}

void Manager::AddTimerSkipAction(const std::string& id, const engine::Action<>& action) {
  state->timerDictionary.at(id).timerSkipAction += action;
}

void Manager::AddTimerSecondsUpdatedAction(const std::string& id, const engine::Action<int>& action) {
  TimerOf(id).SecondsRemainingUpdatedAction() += action;
}

void Manager::AddTimerCompleteFractionUpdatedAction(const std::string& id, const engine::Action<float>& action) {
  TimerOf(id).fractionCompleteUpdatedEvent += action;
}

// Rounds up to whole units, and asks at least 1. At 60 seconds a unit, 125 seconds give 2.08 and
// cost 3; a timer at 0 still costs 1.
double Manager::GetSkipCost(const std::string& id) {
  const double units = GetTimeRemaining(id) / CurrentLevelPropertiesAccessor::SecondsPerHCConversionRate();
  return std::max(std::ceil(units), minimumSkipCost);
}

void Manager::SkipTimer(const std::string& id) {
  TimerOf(id).SetTimeRemaining(0);
  // Raises a copy, because an action may clear the timers and so destroy the original while it
  // runs.
  engine::Event<>(state->timerDictionary.at(id).timerSkipAction).Raise();
}

void Manager::IncrementTimers(int seconds) {
  for (const auto& [id, data] : state->timerDictionary) data.timer->IncrementRemainingTime(static_cast<float>(seconds));
}

void Manager::ClearTimers() {
  // The dictionary is emptied before the loop starts, so a listener of OnTimerRemoved sees no
  // timer left and may create one without disturbing the loop.
  for (const auto& [id, data] : std::exchange(state->timerDictionary, {})) {
    if (data.timer) {
      data.timer->ActivateTimer(false);
      data.timer->Owner().Destroy();
    }
    OnTimerRemoved().RaiseGuarded(id);
  }
}

bool Manager::TimersLoaded() { return state->savedIn != nullptr; }

// One reminder stands for all timers that end within the cooldown after it.
void Manager::ScheduleNotifications() {
  // Rises with each reminder. With a cooldown of 600 and timers of 400, 900 and 1100 seconds, met
  // in that order, 400 gets one and lifts the threshold to 1000; 900 is passed over and 1100 gets
  // the next.
  double threshold = kShortestWaitWithReminder;
  for (const auto& [id, seconds] : TimesOfTheMine()) {
    if (seconds <= threshold) continue;
    LocalNotificationManager::ScheduleNotification(GetNotificationInstanceId(id), "CrateUnlock",
                                                   /*cancelOnAppFocus=*/true, engine::TimeSpan::FromSeconds(seconds));
    threshold = seconds + CurrentLevelPropertiesAccessor::NotificationCooldown();
  }
}

void Manager::CancelNotifications() {
  for (const auto& [id, seconds] : TimesOfTheMine()) {
    LocalNotificationManager::CancelNotification(GetNotificationInstanceId(id));
  }
}

}  // namespace Gameplay::Economy
