/*
 * Maps the starter event's settings asset and its list of notification entries to C++ fields by
 * name, so the strings given here have to match the keys written in the asset.
 */
#include "game/events/starter/starter_event_settings.h"

#include "engine/types/describe.h"
#include "game/framework/conditions/dropdown_condition_id.h"

namespace Zorv::StarterEvent {

void StarterEventNotificationInfo::Describe(engine::TypeOf<StarterEventNotificationInfo>& type) {
  type.Field("notificationId", &StarterEventNotificationInfo::notificationId)
      .Field("notificationInstanceId", &StarterEventNotificationInfo::notificationInstanceId)
      .Field("scheduleTimeFromEventStart", &StarterEventNotificationInfo::scheduleTimeFromEventStart);
}

void StarterEventSettings::Describe(engine::TypeOf<StarterEventSettings>& type) {
  // The attribute marks this string as the id of a condition. The tests' asset puts "Begin" here,
  // which is the name of a row in their conditions.
  type.Base<engine::Asset>()
      .Field("eventStartConditionID", &StarterEventSettings::eventStartConditionID,
             Conditions::ConditionIdFieldAttribute())
      .Field("notificationInfos", &StarterEventSettings::notificationInfos);
}
static const engine::Registered<StarterEventSettings> registered;

}  // namespace Zorv::StarterEvent
