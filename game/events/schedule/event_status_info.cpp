/*
 * Judges the dates of an event's remote status and binds the fields of the schedule's rows to
 * their names in the data. Dates are converted when they are compared, so an impossible one shows
 * up as an exception there and not when the row is read. The check of a row looks only at the
 * snippets that choose which saved values get cleared.
 */
#include "game/events/schedule/event_status_info.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Zorv::LimitedTimeEvents {

bool EventStatusInfo::HasSoundDates() const {
  // Comes before any date is read, so a switched-off event may carry impossible ones.
  if (eventState == LimitedTimeEvents::EventState::Disabled) return true;
  try {
    // Compared for each remaining state, so that an impossible date fails a Preview or Concluded
    // status too. The order counts only for Active, where equal dates also fail.
    const bool endsAfterItsStart = StartDate() < EndDate();
    return endsAfterItsStart || eventState != LimitedTimeEvents::EventState::Active;
  } catch (const std::exception&) {
    return false;
  }
}

bool EventStatusInfo::IsOutdated(engine::DateTime latestStart) const {
  // An event that began exactly at latestStart is not outdated; one that ends exactly now counts
  // as over.
  return StartDate() < latestStart && EndDate() <= engine::Time::UtcNow();
}

void EventStateTransition::Describe(engine::TypeOf<EventStateTransition>& type) {
  type.Field("fromState", &EventStateTransition::fromState).Field("toState", &EventStateTransition::toState);
}

void EventStatusInfo::Describe(engine::TypeOf<EventStatusInfo>& type) {
  type.Field("eventId", &EventStatusInfo::eventId)
      .Field("eventState", &EventStatusInfo::eventState)
      .Field("startDate", &EventStatusInfo::startDate)
      .Field("endDate", &EventStatusInfo::endDate);
}

void DataLimitedTimeEvent::Describe(engine::TypeOf<DataLimitedTimeEvent>& type) {
  type.Field("eventIds", &DataLimitedTimeEvent::eventIds)
      .Field("remoteEventStatusInfo", &DataLimitedTimeEvent::remoteEventStatusInfo)
      .Field("clearEventSaveValuesData", &DataLimitedTimeEvent::clearEventSaveValuesData);
}

void DataAssetEventSchedule::CheckRow(const DataLimitedTimeEvent& event) const {
  for (const auto* snippets : {&event.clearEventSaveValuesData.saveValueContainingTypeUniqueNamespaceSnippets,
                               &event.clearEventSaveValuesData.saveValueContainingSaveKeySnippets}) {
    for (const std::string& snippet : *snippets)
      Data::Require(!snippet.empty(), "an empty snippet would match every value of the game");
  }
}

static const engine::Registered<DataAssetLimitedTimeEvent> limitedTimeEvent;

}  // namespace Zorv::LimitedTimeEvents

namespace Gameplay::Events {

static const engine::Registered<DataAssetMiniEventStatus> miniEvent;

}  // namespace Gameplay::Events
