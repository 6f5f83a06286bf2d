#include "game/analytics/sampling/sampled_events_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "engine/text/format.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/analytics_settings.h"
#include "game/analytics/log_categories.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Analytics::SampledEvents {
namespace {

Save::StaticSaved<SampledEventsManager, Save::SaveValueDictionaryStringFloat> EventProbabilityValues(
    "SampledEventProbabilityValues", CloudSave::ExcludeSaveValueFromCloudAttribute());

constexpr Debugging::CategoryLog<Debugging::AnalyticsLogs> kLog(typeid(SampledEventsManager));

// The installation's draw, made now where there is none. It leaves the game's seeded generator alone.
float CalculateProbabilityShouldSend(const std::string& eventName) {
  auto& draws = EventProbabilityValues->Value();
  if (!draws.contains(eventName)) draws[eventName] = engine::RandomGenerator().Value();
  return draws.at(eventName);
}

bool AppliesTo(const SampledEventSendInfo& rule, const AnalyticsEvent& event) {
  if (!rule.Enabled) {
    kLog.Info("Sampled event send info isn't enabled. Return and allow event to be sent");
    return false;
  }
  if (!rule.OnlySpecificValues) {
    kLog.Info("EventSendInfo isn't only for specific values, so event has a chance of sending");
    return true;
  }

  kLog.Info("Sampled event only sent for specific values");
  const EventParameters parameters = event.FormattedParameters();
  if (!rule.RequiredParameter.empty() &&
      std::ranges::count(parameters, rule.RequiredParameter, &EventParameter::name) == 0) {
    kLog.Info("The event doesn't have a matching parameter to the sample send info. Event will be sent");
    return false;
  }
  const bool hasValue = std::ranges::any_of(parameters, [&](const EventParameter& parameter) {
    return std::ranges::count(rule.RequiredValues, parameter.value.Text()) > 0;
  });
  if (!hasValue) kLog.Info("The event doesn't contain a value matching any in the EventSendInfo. ");
  return hasValue;
}

void Initialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() +=
      &SampledEventsManager::InitializeShouldSendLookupValues;
}
const engine::StartupHook hook(&Initialize, engine::HookPhase::CodeLoaded);

}  // namespace

void SampledEventsManager::UpdateEventWithSampling(AnalyticsEvent& event) {
  const std::string name = event.EventName();
  const auto rule = TryGetEventSendInfo(name);
  if (!rule) return;
  kLog.Info("Detected an analytics event (" + name + ") that is viable for sampled events system");
  if (!AppliesTo(*rule, event)) return;

  kLog.Info("The event will be checked to see if it passes 'probability to send test'");
  if (!ShouldEventSendBasedOnProbability(name)) {
    kLog.Info("The event failed probability to send test. Return and block it from sending");
    return event.ForceExcludeFromSending();
  }
  kLog.Info("The event will be sent");
  if (!rule->BatchEndOfSession) return;
  kLog.Info("The event will be sent but is flagged to enter a batch and will be sent with that");
  event.SetBatchEnabled(true);
}

std::shared_ptr<const SampledEventSendInfo> SampledEventsManager::TryGetEventSendInfo(const std::string& eventName) {
  for (const RemoteEventSendInfo& rule : AnalyticsManager::AnalyticsSettings().sampledEventSendInfos) {
    if (rule.Key() == eventName) return rule.Value();
  }
  return nullptr;
}

bool SampledEventsManager::ShouldEventSendBasedOnProbability(const std::string& eventName) {
  kLog.Info("Checking if " + eventName + " has probability to send");
  const auto rule = TryGetEventSendInfo(eventName);
  if (!rule) return true;
  const float draw = CalculateProbabilityShouldSend(eventName);
  const bool passes = draw <= rule->EnrollmentProbability;
  kLog.Info("Event probability threshold: {0}, dice roll value for this event: {1}. Event will send: {2}",
            rule->EnrollmentProbability, draw, passes);
  return passes;
}

void SampledEventsManager::InitializeShouldSendLookupValues() {
  for (const RemoteEventSendInfo& rule : AnalyticsManager::AnalyticsSettings().sampledEventSendInfos) {
    CalculateProbabilityShouldSend(rule.Key());
  }
}

}  // namespace Zorv::Analytics::SampledEvents
