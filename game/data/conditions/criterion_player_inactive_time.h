// Whether the player has left the screen untouched for a while.
#pragma once

#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

// Counts game time while listening is on, which a PlayerInactiveTimeSwitch sees to. It reports only on reaching the
// duration: its condition learns of the next touch when it is evaluated for another reason.
class CriterionPlayerInactiveTime : public Criterion {
 public:
  bool IsEnabled() const override { return inactiveTimer >= currentInactiveDuration; }
  std::string CriterionSearchGroupCategory() const override { return "Player"; }
  std::string CriterionSummaryDisplayString() const override;

  bool InactiveListeningActive() const { return inactiveListeningActive; }
  void SetInactiveListeningActive(bool value) { inactiveListeningActive = value; }
  float InactiveDuration() const { return currentInactiveDuration; }
  void SetInactiveDuration(float seconds) { currentInactiveDuration = seconds; }
  void ResetTimer() { inactiveTimer = 0; }
  void DetectedInactive() { OnRefreshState(); }

  static void Describe(engine::TypeOf<CriterionPlayerInactiveTime>& type);

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override;
  void OnUpdate();

  bool useRemoteValue = false;
  float inactiveDuration = 0;
  RemoteConfig::RemoteFloat remoteInactiveDuration;

  bool inactiveListeningActive = false;
  float currentInactiveDuration = 0;
  float inactiveTimer = 0;
};

}  // namespace Zorv::Conditions
