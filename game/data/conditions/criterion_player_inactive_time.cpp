/*
 * Measures how long the player has left the pointer alone and reports once the wanted duration is
 * reached. OnInitialize hooks it to the frame updates; OnUpdate adds up the time passed, and a
 * press or a change of focus starts the count again.
 */
#include "game/data/conditions/criterion_player_inactive_time.h"

#include "engine/input/input.h"
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::Conditions {

std::string CriterionPlayerInactiveTime::CriterionSummaryDisplayString() const {
  if (useRemoteValue) return "Remote Value(" + engine::ToText(remoteInactiveDuration.Value()) + ")";
  return engine::ToText(inactiveDuration);
}

void CriterionPlayerInactiveTime::OnInitialize(const engine::Action<>&) {
  ResetTimer();
  Lifecycle::LifecycleEventBroadcaster::UpdateAction() += {this, &CriterionPlayerInactiveTime::OnUpdate};
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += {this, &CriterionPlayerInactiveTime::ResetTimer};
  currentInactiveDuration = useRemoteValue ? remoteInactiveDuration.Value() : inactiveDuration;
}

void CriterionPlayerInactiveTime::OnUpdate() {
  // While listening is off the timer is reset at each update, so listening begins with a full
  // wait.
  if (!inactiveListeningActive) return ResetTimer();
  if (engine::Input::PointerWentDown()) ResetTimer();
  // Asked before and after the time is added, so DetectedInactive is called only in the frame that
  // crosses the limit, and not again until a reset.
  if (IsEnabled()) return;
  inactiveTimer += engine::Time::Delta();
  if (IsEnabled()) DetectedInactive();
}

void CriterionPlayerInactiveTime::Describe(engine::TypeOf<CriterionPlayerInactiveTime>& type) {
  type.Base<Criterion>()
      .Field("useRemoteValue", &CriterionPlayerInactiveTime::useRemoteValue)
      .Field("inactiveDuration", &CriterionPlayerInactiveTime::inactiveDuration)
      .Field("remoteInactiveDuration", &CriterionPlayerInactiveTime::remoteInactiveDuration);
}
static const engine::Registered<CriterionPlayerInactiveTime> registered;

}  // namespace Zorv::Conditions
