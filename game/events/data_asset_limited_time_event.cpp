/*
 * Lets data files set the event ids by field name, and registers the asset's type through a static
 * object.
 */
#include "game/events/data_asset_limited_time_event.h"

#include "engine/types/describe.h"

namespace Zorv::LimitedTimeEvents {

void DataLimitedTimeEvent::Describe(engine::TypeOf<DataLimitedTimeEvent>& type) {
  type.Field("eventIds", &DataLimitedTimeEvent::eventIds);
}

static const engine::Registered<DataAssetLimitedTimeEvent> registered;

}  // namespace Zorv::LimitedTimeEvents
