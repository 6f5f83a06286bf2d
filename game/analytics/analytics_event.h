// One report on how the game is played.
#pragma once

#include <optional>
#include <string>

#include "game/analytics/event_parameter.h"

namespace Zorv::Analytics {

// Whoever reports makes one and hands it to the AnalyticsManager, which owns it from then on. A class of events gives
// its name and its parameters; see events/ for examples.
class AnalyticsEvent {
 public:
  virtual ~AnalyticsEvent() = default;

  virtual std::string EventName() const = 0;
  // Its own parameters, then the additional ones.
  EventParameters FormattedParameters() const;
  void AddAdditionalParameters(const EventParameters& parameters);
  virtual bool ExcludeTotalPlaytimeParam() const { return false; }
  // For logs: "|pack_open [pack_id, gold]|"
  virtual std::string ToString() const;

  bool ExcludeFromSending() const { return forceExcludeFromSending || GetExcludedFromSending(); }
  void ForceExcludeFromSending(bool exclude = true) { forceExcludeFromSending = exclude; }

  // Once it is set, the settings have no say.
  bool HasSetBatchEnabled() const { return batchEnabled.has_value(); }
  bool BatchEnabled() const { return batchEnabled.value_or(false); }
  void SetBatchEnabled(bool enabled) { batchEnabled = enabled; }

  // How many reports it stands for.
  int BatchQuantity() const { return batchQuantity; }
  void ManuallySetBatchQuantity(int quantity) { batchQuantity = quantity; }
  // Both take an event of the very same class. Unless the class says otherwise, all its own parameters are compared.
  virtual bool MatchesInBatch(const AnalyticsEvent& other) const;
  void AddToBatch(const AnalyticsEvent& merged);

 protected:
  AnalyticsEvent() = default;
  AnalyticsEvent(const AnalyticsEvent&) = default;
  AnalyticsEvent(AnalyticsEvent&&) = default;

  virtual EventParameters GetFormattedParameters() const = 0;
  virtual void OnAddToBatch(const AnalyticsEvent& /*merged*/) {}
  virtual bool GetExcludedFromSending() const { return false; }

 private:
  EventParameters additionalParameters;
  std::optional<bool> batchEnabled;
  int batchQuantity = 1;
  bool forceExcludeFromSending = false;
};

// For reports that need no class of their own.
class AnalyticsEventCustom : public AnalyticsEvent {
 public:
  explicit AnalyticsEventCustom(std::string name, EventParameters parameters = {})
      : customEventName(std::move(name)), customEventParameters(std::move(parameters)) {}

  std::string EventName() const override { return customEventName; }
  const EventParameters& CustomEventParameters() const { return customEventParameters; }
  // The same name and the same parameters, in whatever order and however often.
  bool MatchesInBatch(const AnalyticsEvent& other) const override;

 private:
  EventParameters GetFormattedParameters() const override { return customEventParameters; }

  std::string customEventName;
  EventParameters customEventParameters;
};

}  // namespace Zorv::Analytics
