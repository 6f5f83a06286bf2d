/*
 * Keeps countdown timers by id and carries the running ones across restarts. InitializeTimers
 * recreates them from the saved list, on the first request for a timer or in the first scene, and
 * again after each reset. In the other direction, CreateOfflineTimerInfo writes the list from the
 * live timers; it is installed as the saved value's grab function, so that a save gets present
 * dates. The order matters around a reset: the list is refreshed when the reset is called, the
 * grab function is taken away when a save state is loaded, and both list and timers are matched
 * again when the reset is complete.
 */
#include "game/save/timers/offline_timer_manager.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/save/saved.h"
#include "game/save/states/save_state_manager.h"
#include "game/save/timers/saved_end.h"

namespace Zorv::Timing {

struct OfflineTimerSettings : engine::Asset {
  Save::SaveValueSecurityCheckType savedTimerSecurityCheck = Save::SaveValueSecurityCheckType::Unsecured;

  static void Describe(engine::TypeOf<OfflineTimerSettings>& type) {
    type.Base<engine::Asset>().Field("savedTimerSecurityCheck", &OfflineTimerSettings::savedTimerSecurityCheck);
  }
};
static const engine::Registered<OfflineTimerSettings> registeredSettings;

namespace {

using SaveValueOfflineTimerInfos = Save::SaveValueOf<std::vector<SaveOfflineTimerInfo>>;

constexpr std::string_view kSaveKey = "OfflineTimerManagerTimerInfos";

using namespace Zorv::Save;

StaticSaved<OfflineTimerManager, SaveValueOfflineTimerInfos> savedInfos(kSaveKey);

// Two flags with different lives: hasInitializedTimers is cleared on every reset so that the list
// is read again, while hasCheckedSave stays set as long as the settings load.
struct State {
  engine::Ref<engine::Object> timersParent;
  OfflineTimerManager::Timers timers;
  bool hasInitializedTimers = false;
  bool hasCheckedSave = false;
  std::shared_ptr<OfflineTimerSettings> settings;
};
constinit engine::Static<State> state;

// A repeating timer whose cycle ended since its last frame reads as complete, but is about to start again.
bool IsRunning(const engine::Ref<RealTimeCountdownTimer>& timer) {
  // A complete timer that repeats but was deactivated doesn't count as running, since nothing will
  // start it again.
  return timer && (!timer->IsComplete() || (timer->RepeatTimerOnComplete() && timer->TimerIsActive()));
}

void InitializeTimers() {
  if (state->hasInitializedTimers) return;
  const auto checkType =
      state->settings ? state->settings->savedTimerSecurityCheck : Save::SaveValueSecurityCheckType::Unsecured;
  // A timer may be requested before the settings are loaded. The check then runs as Unsecured and
  // hasCheckedSave stays false, so the first initialization with settings checks again by their
  // type.
  savedInfos->SetSecurityCheckType(checkType);
  // The value was loaded before the settings could say how to check it.
  if (!std::exchange(state->hasCheckedSave, state->settings != nullptr)) savedInfos->PerformSecurityCheck();
  // Also puts the function back after a loaded save state has taken it away.
  savedInfos->SetGrabSaveValueFunction(&OfflineTimerManager::CreateOfflineTimerInfo);
  // Set before the loop, because CreateAndStartTimer calls InitializeTimers and would otherwise
  // recurse without end.
  state->hasInitializedTimers = true;
  // Walks a copy, since a call of CreateOfflineTimerInfo during the loop replaces the saved list.
  for (const SaveOfflineTimerInfo& info : std::vector(savedInfos->Value())) {
    // An error in one entry must not cost the player the timers after it.
    engine::Guarded("OfflineTimerManager", [&] {
      const engine::TimeSpan length = info.EndDate() - info.StartDate();
      const engine::DateTime now = OfflineTimerManager::DateTimeNow();
      // One that stands still loses nothing while the game is closed: saved as 10:00 to 10:30 and
      // loaded at 12:00, it runs from 12:00 to 12:30. In both cases the start is derived from the
      // end, so the length stays as saved.
      const engine::DateTime end = info.StandsStill() ? now + length : SavedEnd(info.EndDate(), length, now);
      OfflineTimerManager::CreateAndStartTimer(info.TimerKey(), end - length, end, info.IsRepeating())
          .SetStandsStill(info.StandsStill());
    });
  }
  OfflineTimerManager::InitializationCompleteAction().RaiseGuarded();
}

// An unknown id is no error: nothing is found and nothing is erased.
void Destroy(std::string_view timerId) {
  if (RealTimeCountdownTimer* timer = OfflineTimerManager::TryGetTimer(timerId)) {
    timer->DeactivateTimer();
    timer->Owner().Destroy();
  }
  state->timers.erase(timerId);
}

// The reset may have brought another player's save, into which this one's boosts must not be written.
void DropTimersThatTheSaveLacks() {
  const std::vector<SaveOfflineTimerInfo>& saved = savedInfos->Value();
  // Walks a copy, because Destroy erases from the map, and the id it gets must outlive the erased
  // entry.
  for (const auto& [id, timer] : OfflineTimerManager::Timers(state->timers)) {
    const bool isSaved = std::ranges::count(saved, id, &SaveOfflineTimerInfo::TimerKey) > 0;
    // Only running timers are dropped. Completed ones are left out of every list that
    // CreateOfflineTimerInfo writes, so their absence says nothing, and they can't get into the
    // new save either.
    if (IsRunning(timer) && !isSaved) Destroy(id);
  }
}

// The list is about to restart the timers, and no save may have taken their present dates.
void BringListUpToDate() {
  // Before the initialization the map is empty, and writing it would wipe the saved timers.
  if (state->hasInitializedTimers) OfflineTimerManager::CreateOfflineTimerInfo();
}

void OnFirstSceneOrReset() {
  state->settings = Lifecycle::ZorvResourcesHelper::LoadObject<OfflineTimerSettings>();
  // The parent exists from the second call on, which means a reset. The list may then be another
  // save's and must not be overwritten from the live timers, so those are fitted to the list
  // instead.
  if (state->timersParent) {
    DropTimersThatTheSaveLacks();
  } else {
    BringListUpToDate();
    state->timersParent = engine::Object::Create("OfflineTimers");
    state->timersParent->Persist();
  }
  // Lets InitializeTimers run again, now with the settings loaded above. Timers that are in both
  // the map and the list get the saved dates.
  state->hasInitializedTimers = false;
  InitializeTimers();
}

void Initialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &OnFirstSceneOrReset;
  Lifecycle::ResetGameHandler::ResetGameCalledAction() += &BringListUpToDate;
  // Until the reset is complete the timers are still the old save's, and a save must not take them for the new one's.
  Save::SaveStateManager::LoadedSaveStateAction() += [] { savedInfos->SetGrabSaveValueFunction(nullptr); };
}
const engine::StartupHook hook(&Initialize);

// DateTime::MinValue stands for "from now on" in the overloads that take a start date.
engine::DateTime StartOrNow(engine::DateTime startDate) {
  return startDate == engine::DateTime::MinValue() ? OfflineTimerManager::DateTimeNow() : startDate;
}

}  // namespace

// The other overloads end here. The timer belongs to the scene and the manager, so the returned
// reference holds only until DeleteTimer or a reset destroys it.
RealTimeCountdownTimer& OfflineTimerManager::CreateAndStartTimer(std::string_view timerId, engine::DateTime startDate,
                                                                 engine::DateTime endDate, bool isRepeating) {
  // Must come first: if the list were read later, a saved timer with the same id would overwrite
  // the dates set here.
  InitializeTimers();
  const std::string id(timerId);
  Timer* timer = TryGetTimer(id);
  if (timer) {
    // The same object is used again, so references and subscriptions that callers hold stay valid.
    timer->DeactivateTimer();
  } else {
    timer = &Timer::CreateTimerInScene(
        {.keepAcrossScenes = true, .name = "Timer_" + id, .repeating = isRepeating, .useSecureTime = true});
    // The parent is made in the first scene; a timer requested earlier goes without one.
    if (state->timersParent) timer->Owner().SetParent(state->timersParent.Get());
    state->timers[id] = timer;
  }
  timer->SetDescription(id);
  timer->ActivateTimer(StartOrNow(startDate), endDate);
  return *timer;
}

RealTimeCountdownTimer& OfflineTimerManager::CreateAndStartTimer(std::string_view timerId, engine::DateTime endDate,
                                                                 bool isRepeating) {
  return CreateAndStartTimer(timerId, DateTimeNow(), endDate, isRepeating);
}

RealTimeCountdownTimer& OfflineTimerManager::CreateAndStartTimer(std::string_view timerId, engine::DateTime startDate,
                                                                 float durationSeconds, bool isRepeating) {
  // Resolved before the duration is added. Otherwise a start of MinValue with 60 seconds would end
  // in the year 1 instead of a minute from now.
  const engine::DateTime start = StartOrNow(startDate);
  return CreateAndStartTimer(timerId, start, start.AddSeconds(durationSeconds), isRepeating);
}

RealTimeCountdownTimer& OfflineTimerManager::CreateAndStartTimer(std::string_view timerId, float durationSeconds,
                                                                 bool isRepeating) {
  return CreateAndStartTimer(timerId, DateTimeNow(), durationSeconds, isRepeating);
}

void OfflineTimerManager::DeleteTimer(std::string_view timerId) { Destroy(timerId); }

RealTimeCountdownTimer* OfflineTimerManager::TryGetTimer(std::string_view timerId) {
  const auto found = state->timers.find(timerId);
  return found == state->timers.end() ? nullptr : found->second.Get();
}

// Stricter than IsRunning: a repeating timer whose cycle has just ended is missing here until it
// starts again, though it is still saved.
OfflineTimerManager::Timers OfflineTimerManager::GetActiveTimers() {
  Timers active;
  for (const auto& [id, timer] : state->timers) {
    if (timer && !timer->IsComplete()) active[id] = timer;
  }
  return active;
}

// Builds the list from nothing each time, so deleted and completed timers drop out of the save by
// themselves.
std::vector<SaveOfflineTimerInfo> OfflineTimerManager::CreateOfflineTimerInfo() {
  std::vector<SaveOfflineTimerInfo> infos;
  for (const auto& [id, timer] : state->timers) {
    if (IsRunning(timer)) infos.emplace_back(id, *timer);
  }
  savedInfos->SetValue(infos);
  return infos;
}

bool OfflineTimerManager::HasInitializedTimers() { return state->hasInitializedTimers; }

// The remaining time isn't stored, since it follows from the dates and the clock when the list is
// read.
void SaveOfflineTimerInfo::Describe(engine::TypeOf<SaveOfflineTimerInfo>& type) {
  type.Field("timerKey", &SaveOfflineTimerInfo::timerKey)
      .Field("startDate", &SaveOfflineTimerInfo::startDate)
      .Field("endDate", &SaveOfflineTimerInfo::endDate)
      .Field("isRepeating", &SaveOfflineTimerInfo::isRepeating)
      .Field("standsStill", &SaveOfflineTimerInfo::standsStill);
}

}  // namespace Zorv::Timing
