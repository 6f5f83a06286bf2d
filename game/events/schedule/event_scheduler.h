// What the schedulers of the major and of the mini event share: each follows one event at a time, by the remote table
// and the UTC time, and tells of its changes. Neither knows what its event does.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/time/date_time.h"
#include "game/events/schedule/event_state.h"

namespace Zorv::LimitedTimeEvents {

struct DataLimitedTimeEvent;
struct EventStatusInfo;

struct EventBounds {
  engine::DateTime start;
  engine::DateTime end;
};

// A status that can't be read, or whose dates make no event, leaves the one before it in effect.
template <class Manager>
class EventScheduler {
 public:
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;
  static void WhenReady(const engine::Action<>& action) {
    IsInitialized() ? action() : InitializedAction().Resubscribe(action);
  }

  // As the last refresh found it; Disabled until the first.
  static EventState GetEventState();
  static EventState LastRefreshedEventState() { return GetEventState(); }
  static bool IsEventActive() { return GetEventState() == EventState::Active; }
  static std::string GetEventId();
  static std::shared_ptr<const EventStatusInfo> GetEventStatusInfo();
  // None while the table says "Disabled".
  static std::optional<EventBounds> TryGetEventBounds();
  // Both are never below zero.
  static engine::TimeSpan GetPreviewTimeRemaining();
  static engine::TimeSpan GetEventActiveRemainingTime();

  // What was told last, in this run or an earlier one.
  static std::optional<EventState> TryGetLastSetEventState();
  static void SetLastSetEventState(EventState state);
  static std::optional<EventStateTransition> TryGetLastSetEventStateTransition();
  static void SetLastSetEventStateTransition(EventStateTransition transition);

  static void Refresh();
  using OnStatusInfo = engine::Action<std::shared_ptr<const EventStatusInfo>>;
  static void FetchRemoteStatusInfo(bool displayLoadingScreen, OnStatusInfo onComplete = {},
                                    engine::Action<> onFail = {});

  // Each change once, restarts included. By then an event's end has cleared its values, if the table wants that.
  static inline engine::StaticEvent<EventStateChangeInfo> EventStateChangeAction;
  // With the event's id, when another has begun to count.
  static inline engine::StaticEvent<std::string> EventSetCurrentId;
  static inline engine::StaticEvent<> RefreshedAction;

  static void ClearSpecificEventSavedValues();
  // For the developers' tools.
  static void ClearAllEventSavedValues();
  static void DebugResetSavedValues();

 protected:
  static void SetInitialized();
  static void PopulateSaveValues();
  static void OnFocusChange(bool hasFocus);

 private:
  struct RunState;
  static RunState& Run();
  static EventState CalculateEventState();
  static void ClearAtEnd(EventStateTransition transition);
};

}  // namespace Zorv::LimitedTimeEvents
