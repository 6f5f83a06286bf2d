// The table of the major limited-time event.
#pragma once

#include <string>
#include <vector>

#include "game/data/store/data_asset_single_data.h"

namespace Zorv::LimitedTimeEvents {

// TODO(events): it has no schedule.
struct DataLimitedTimeEvent {
  std::vector<std::string> eventIds{"example_event"};

  static void Describe(engine::TypeOf<DataLimitedTimeEvent>& type);
};

struct DataAssetLimitedTimeEvent : Zorv::Data::DataAssetSingleData<DataLimitedTimeEvent> {};

}  // namespace Zorv::LimitedTimeEvents
