/*
 * Puts together what an event reports and decides which events may be merged. An event's own
 * parameters come from its class and the additional ones are appended when the list is asked for,
 * so matching can look at the former alone.
 */
#include "game/analytics/analytics_event.h"

#include <algorithm>

namespace Zorv::Analytics {
namespace {

// Looks one way and ignores order and repeats: [a, b] has all of [a], though not the reverse.
bool HasAllOf(const EventParameters& parameters, const EventParameters& wanted) {
  return std::ranges::all_of(
      wanted, [&](const EventParameter& one) { return std::ranges::find(parameters, one) != parameters.end(); });
}

}  // namespace

EventParameters AnalyticsEvent::FormattedParameters() const {
  EventParameters parameters = GetFormattedParameters();
  parameters.insert(parameters.end(), additionalParameters.begin(), additionalParameters.end());
  return parameters;
}

void AnalyticsEvent::AddAdditionalParameters(const EventParameters& parameters) {
  additionalParameters.insert(additionalParameters.end(), parameters.begin(), parameters.end());
}

std::string AnalyticsEvent::ToString() const {
  std::string listed;
  for (const auto& [name, value] : FormattedParameters()) listed += " [" + name + ", " + value.Text() + "]";
  return "|" + EventName() + (listed.empty() ? " [no parameters specified]" : listed) + "|";
}

// Additional parameters are left out, so events that differ in those alone still match.
bool AnalyticsEvent::MatchesInBatch(const AnalyticsEvent& other) const {
  return EventName() == other.EventName() && GetFormattedParameters() == other.GetFormattedParameters();
}

void AnalyticsEvent::AddToBatch(const AnalyticsEvent& merged) {
  // Raised before the hook, so an override of OnAddToBatch already sees the new quantity.
  ++batchQuantity;
  OnAddToBatch(merged);
}

bool AnalyticsEventCustom::MatchesInBatch(const AnalyticsEvent& other) const {
  // The cast is unchecked and relies on the caller passing the same class.
  const auto& custom = static_cast<const AnalyticsEventCustom&>(other);
  return customEventName == custom.customEventName && HasAllOf(customEventParameters, custom.customEventParameters) &&
         HasAllOf(custom.customEventParameters, customEventParameters);
}

}  // namespace Zorv::Analytics
