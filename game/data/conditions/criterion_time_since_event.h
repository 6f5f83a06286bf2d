// The base of the criteria that hold once a span of time has passed since something happened.
#pragma once

#include <string>

#include "game/data/remote_config/remote_json.h"
#include "game/framework/conditions/criterion.h"
#include "game/save/serialization/serializable_time_span.h"
#include "game/save/values/typed_save_values.h"

namespace Zorv::Conditions {

// Goes by the device's local clock. The moment of the event is saved, so the span runs on while the game is closed.
class CriterionTimeSinceEvent : public Criterion, public Save::ISaveValueVariant {
 public:
  bool IsEnabled() const override;
  std::string SaveValueVariant() const override { return saveVariant; }

  engine::TimeSpan TriggerTimeFromEvent() const;
  bool HasTriggeredEvent() const { return eventTriggerTime && eventTriggerTime->Value().has_value(); }
  // The smallest date until the event has happened.
  engine::DateTime GetConcludedTime() const;

  static void Describe(engine::TypeOf<CriterionTimeSinceEvent>& type);
  template <class WithoutSettings>
  static void Describe(engine::TypeOf<WithoutSettings>& type) {
    type.template Base<CriterionTimeSinceEvent>();
  }

 protected:
  // Adds onTrigger to the event.
  virtual void InitializeEventMonitoring(const engine::Action<>& onTrigger) = 0;

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override;
  void OnTrigger();
  void OnGameReset();
  void OnTimeComplete();
  bool IsSpanRunning() const { return HasTriggeredEvent() && !IsEnabled(); }
  void WaitForRestOfSpan();

  bool useRemote = false;
  Serialization::SerializableTimeSpan triggerTimeFromEvent;
  RemoteConfig::RemoteJson<Serialization::SerializableTimeSpan> remoteTriggerTimeFromEvent;
  std::string saveVariant;
  bool defaultIsEnabled = false;

  Save::Saved<Save::SaveValueDateTime> eventTriggerTime;
  engine::Guid timeFromTimerGuid;
};

}  // namespace Zorv::Conditions
