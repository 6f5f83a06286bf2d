// The body of the EventScheduler, for the .cpp files of the two schedulers alone. Each also names its own table, saved
// values and way of clearing in an OwnParts<Manager>.
#pragma once

#include "engine/time/time.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_dates.h"
#include "game/data/store/data_accessor.h"
#include "game/events/schedule/clear_event_save_values.h"
#include "game/events/schedule/event_scheduler.h"
#include "game/events/schedule/event_status_info.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"

namespace Zorv::LimitedTimeEvents {

using SaveValueEventState = Save::SaveValueOf<EventState>;
using SaveValueEventStateTransition = Save::SaveValueOf<EventStateTransition>;

// struct OwnParts<LanternManager> {
//   using Table = DataAssetLantern;
//   using Clearing = ClearEventSaveValuesNoBlock;
//   static SaveValueEventState& LastState();
//   static SaveValueEventStateTransition& LastTransition();
// };
template <class Manager>
struct OwnParts;

// What one scheduler knows during this run. It is not saved, unlike the last state and transition,
// so it starts from these defaults after each restart.
template <class Manager>
struct EventScheduler<Manager>::RunState {
  bool isInitialized = false;
  EventState lastRefreshed = EventState::Disabled;
  std::string cachedId;
  // The last status that passed the checks in GetEventStatusInfo, kept as the fallback for a later
  // one that does not.
  std::shared_ptr<const EventStatusInfo> soundStatus;
};

template <class Manager>
typename EventScheduler<Manager>::RunState& EventScheduler<Manager>::Run() {
  // Being inside a template, this exists once per Manager, which keeps the two schedulers apart.
  static constinit engine::Static<RunState> run;
  return *run;
}

template <class Manager>
const DataLimitedTimeEvent* EventData() {
  const auto* table = Data::DataAccessor::GetData<typename OwnParts<Manager>::Table>();
  // Null if the table is absent or has no entry; the callers below test for it.
  return table ? table->DataOrNull() : nullptr;
}

template <class Manager>
bool EventScheduler<Manager>::IsInitialized() {
  return Run().isInitialized;
}

template <class Manager>
void EventScheduler<Manager>::SetInitialized() {
  InitializedAction().RaiseGuarded();
  Run().isInitialized = true;
}

template <class Manager>
EventState EventScheduler<Manager>::GetEventState() {
  return Run().lastRefreshed;
}

template <class Manager>
std::string EventScheduler<Manager>::GetEventId() {
  return GetEventStatusInfo()->EventId();
}

template <class Manager>
std::shared_ptr<const EventStatusInfo> EventScheduler<Manager>::GetEventStatusInfo() {
  // A reference, so that the assignments below change the stored status itself.
  std::shared_ptr<const EventStatusInfo>& sound = Run().soundStatus;
  if (const DataLimitedTimeEvent* event = EventData<Manager>()) {
    const std::shared_ptr<const EventStatusInfo> status = event->remoteEventStatusInfo.Value();
    // A new status replaces the old one only if it exists, its dates are sound and it could be
    // read. If one of these fails, the previous one stays in effect.
    if (status && status->HasSoundDates() && !event->remoteEventStatusInfo.IsUnreadable()) sound = status;
  }
  // Before the first sound status a default one is stored, so the result is never null and callers
  // use it without a test.
  if (!sound) sound = std::make_shared<EventStatusInfo>();
  return sound;
}

template <class Manager>
std::optional<EventBounds> EventScheduler<Manager>::TryGetEventBounds() {
  const auto status = GetEventStatusInfo();
  // This is the state as written in the table, not the one refined by the clock: bounds are still
  // given for a concluded event.
  if (status->EventState() == EventState::Disabled) return std::nullopt;
  return EventBounds{status->StartDate(), status->EndDate()};
}

template <class Manager>
engine::TimeSpan EventScheduler<Manager>::GetPreviewTimeRemaining() {
  const engine::TimeSpan remaining = GetEventStatusInfo()->StartDate() - engine::Time::UtcNow();
  // Less than a second counts as nothing left: 0.4 seconds gives zero, 1.5 seconds stays 1.5. A
  // start in the past is negative and gives zero too.
  return remaining < engine::TimeSpan::FromSeconds(1) ? engine::TimeSpan() : remaining;
}

template <class Manager>
engine::TimeSpan EventScheduler<Manager>::GetEventActiveRemainingTime() {
  // An end three minutes ago would give minus three minutes; the larger of that and zero is zero.
  return std::max(engine::TimeSpan(), GetEventStatusInfo()->EndDate() - engine::Time::UtcNow());
}

template <class Manager>
std::optional<EventState> EventScheduler<Manager>::TryGetLastSetEventState() {
  SaveValueEventState& last = OwnParts<Manager>::LastState();
  // None means that no state was ever saved, which Refresh must be able to tell from a saved
  // Disabled.
  return last.RunPopulatedCheck() ? std::optional(last.Value()) : std::nullopt;
}

template <class Manager>
void EventScheduler<Manager>::SetLastSetEventState(EventState state) {
  OwnParts<Manager>::LastState().SetValue(state);
}

template <class Manager>
std::optional<EventStateTransition> EventScheduler<Manager>::TryGetLastSetEventStateTransition() {
  SaveValueEventStateTransition& last = OwnParts<Manager>::LastTransition();
  return last.RunPopulatedCheck() ? std::optional(last.Value()) : std::nullopt;
}

template <class Manager>
void EventScheduler<Manager>::SetLastSetEventStateTransition(EventStateTransition transition) {
  OwnParts<Manager>::LastTransition().SetValue(transition);
}

template <class Manager>
void EventScheduler<Manager>::PopulateSaveValues() {
  // Writes the default transition only where none is saved, so one from an earlier run survives.
  if (!TryGetLastSetEventStateTransition()) SetLastSetEventStateTransition({});
}

template <class Manager>
EventState EventScheduler<Manager>::CalculateEventState() {
  const auto status = GetEventStatusInfo();
  // The clock refines only Active; every other state in the table is taken as it stands.
  if (status->EventState() != EventState::Active) return status->EventState();
  // With a start at 10:00 and an end at 12:00, 10:00 sharp is still Preview, 11:00 is Active and
  // 12:00 sharp is Concluded.
  if (engine::Time::UtcNow() <= status->StartDate()) return EventState::Preview;
  return engine::Time::UtcNow() < status->EndDate() ? EventState::Active : EventState::Concluded;
}

template <class Manager>
void EventScheduler<Manager>::Refresh() {
  // Stored before the events are raised, so listeners that ask GetEventState get the new state.
  const EventState refined = Run().lastRefreshed = CalculateEventState();
  const std::optional<EventState> last = TryGetLastSetEventState();
  // Compared with the saved state, not with that of this run, so a change that came while the game
  // was closed is noticed at the next start. An empty optional differs from every state, so the
  // very first refresh counts as a change even if it finds Disabled.
  if (last != refined) {
    // Saved before the event is raised, so a listener that calls Refresh again finds no difference
    // and the change is not told twice.
    SetLastSetEventState(refined);
    // With nothing saved the step begins at Disabled: a first refresh during the event gives
    // Disabled to Active.
    const EventStateTransition transition{last.value_or(EventState::Disabled), refined};
    SetLastSetEventStateTransition(transition);
    ClearAtEnd(transition);
    EventStateChangeAction().RaiseGuarded({transition});
  }
  if (refined != EventState::Disabled) {
    const std::string id = GetEventId();
    // The id is remembered only for this run, so it is announced once after each restart even if
    // it is the same event.
    if (Run().cachedId.empty() || Run().cachedId != id) {
      Run().cachedId = id;
      EventSetCurrentId().RaiseGuarded(id);
    }
    if (const auto bounds = TryGetEventBounds())
      RemoteConfig::RemoteDates::Await(typeid(Manager).name(), bounds->start, bounds->end);
  }
  RefreshedAction().RaiseGuarded();
}

// Time goes on while the game is in the background, so the state is worked out again on return.
// Losing focus changes nothing.
template <class Manager>
void EventScheduler<Manager>::OnFocusChange(bool hasFocus) {
  if (hasFocus) Refresh();
}

template <class Manager>
void EventScheduler<Manager>::ClearAtEnd(EventStateTransition transition) {
  // Only this one step clears. Going from Active to Disabled, as when the table switches the event
  // off, keeps the values.
  if (transition != EventStateTransition{EventState::Active, EventState::Concluded}) return;
  const DataLimitedTimeEvent* event = EventData<Manager>();
  if (event && event->clearEventSaveValuesData.ClearSaveValuesOnConcludedEvent()) ClearSpecificEventSavedValues();
}

template <class Manager>
void EventScheduler<Manager>::FetchRemoteStatusInfo(bool displayLoadingScreen, OnStatusInfo onComplete,
                                                    engine::Action<> onFail) {
  using UI::LoadingScreenController;
  if (displayLoadingScreen) LoadingScreenController::Display(true, typeid(Manager));
  // The actions are captured by value, so they remain usable if the answer comes after this
  // function has returned. Showing and hiding name the same type, and neither happens if no screen
  // was asked for.
  const auto release = [displayLoadingScreen] {
    if (displayLoadingScreen) LoadingScreenController::Display(false, typeid(Manager));
  };
  const auto complete = [onComplete, release] {
    // The status is read when the fetch completes, not when it was requested. If the fetched one
    // is unsound, the caller gets the previous one.
    if (onComplete) onComplete(GetEventStatusInfo());
    release();
  };
  // A failure has to release the screen as well, or it would stay up.
  const auto fail = [onFail, release] {
    if (onFail) onFail();
    release();
  };
  RemoteConfig::RemoteConfigManager::FetchValues(complete, fail);
}

template <class Manager>
void EventScheduler<Manager>::ClearSpecificEventSavedValues() {
  // Does not look at clearSaveValuesOnConcludedEvent; that is up to ClearAtEnd. Without an entry
  // in the table there are no settings to go by, and nothing is cleared.
  if (const DataLimitedTimeEvent* event = EventData<Manager>())
    OwnParts<Manager>::Clearing::ClearValues(event->clearEventSaveValuesData);
}

template <class Manager>
void EventScheduler<Manager>::DebugResetSavedValues() {
  // Only the two saved values are reset; the state and id remembered for this run stay until the
  // next Refresh.
  OwnParts<Manager>::LastTransition().ResetValue();
  OwnParts<Manager>::LastState().ResetValue();
}

template <class Manager>
void EventScheduler<Manager>::ClearAllEventSavedValues() {
  DebugResetSavedValues();
  ClearSpecificEventSavedValues();
  // The settings reach only save values, so data kept elsewhere is left to these handlers. They
  // run even if the table has no entry.
  for (const auto& handler : Helper::AssemblyHelper::CreateInstancesOf<ClearEventSaveHandler>()) handler->ClearData();
}

}  // namespace Zorv::LimitedTimeEvents
