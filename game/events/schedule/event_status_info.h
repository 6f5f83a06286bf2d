// What the remote table says of an event: which one it is, and from when to when.
#pragma once

#include <string>
#include <vector>

#include "game/data/remote_config/remote_json.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/events/schedule/clear_event_save_values.h"
#include "game/events/schedule/event_state.h"
#include "game/framework/ids/dropdown_variable.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Zorv::LimitedTimeEvents {

struct DropdownEventId : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

struct EventStatusInfo {
  const std::string& EventId() const { return eventId.Value(); }
  // As the table sets it. A scheduler refines "Active" by the dates.
  LimitedTimeEvents::EventState EventState() const { return eventState; }
  engine::DateTime StartDate() const { return startDate; }
  engine::DateTime EndDate() const { return endDate; }

  // False for dates that no calendar has, and for an active event that would end before it starts. Whoever switches an
  // event off needs none.
  bool HasSoundDates() const;
  // Over, and followed by the event that began at `latestStart`. A phone that was put away for long learns of that one
  // from a fetched save before it hears from the table.
  bool IsOutdated(engine::DateTime latestStart) const;

  static void Describe(engine::TypeOf<EventStatusInfo>& type);

  DropdownEventId eventId;
  LimitedTimeEvents::EventState eventState = LimitedTimeEvents::EventState::Disabled;
  Serialization::SerializableDateTime startDate;  // Both in UTC.
  Serialization::SerializableDateTime endDate;
};

using RemoteEventStatusInfo = RemoteConfig::RemoteJson<EventStatusInfo>;

struct DataLimitedTimeEvent {
  std::vector<std::string> eventIds{"example_event"};
  RemoteEventStatusInfo remoteEventStatusInfo;
  ClearEventSaveValuesData clearEventSaveValuesData;

  static void Describe(engine::TypeOf<DataLimitedTimeEvent>& type);
};

// The row of one scheduler.
class DataAssetEventSchedule : public Data::DataAssetSingleData<DataLimitedTimeEvent> {
  void CheckRow(const DataLimitedTimeEvent& event) const override;
};

struct DataAssetLimitedTimeEvent : DataAssetEventSchedule {};

}  // namespace Zorv::LimitedTimeEvents

namespace Gameplay::Events {

// The weekly checklist is scheduled by the same kinds of rows.
using DropdownMiniEventId = Zorv::LimitedTimeEvents::DropdownEventId;
using DataMiniEventStatusInfo = Zorv::LimitedTimeEvents::EventStatusInfo;
using RemoteMiniEventStatusInfo = Zorv::LimitedTimeEvents::RemoteEventStatusInfo;
using DataMiniEventStatus = Zorv::LimitedTimeEvents::DataLimitedTimeEvent;

struct DataAssetMiniEventStatus : Zorv::LimitedTimeEvents::DataAssetEventSchedule {};

}  // namespace Gameplay::Events
