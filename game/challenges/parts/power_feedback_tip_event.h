// Reports that "Mine Power" gave a tip.
#pragma once

#include <string>

#include "game/analytics/analytics_event.h"

namespace Gameplay::PowerFeedback {

class AnalyticsEventPowerFeedbackTipPrompt : public Zorv::Analytics::AnalyticsEvent {
 public:
  // The parameter hides the member of the same name, so the move takes from the parameter and
  // leaves the member filled.
  explicit AnalyticsEventPowerFeedbackTipPrompt(std::string tip) : tip(std::move(tip)) {}
  std::string EventName() const override { return "power_feedback_tip"; }

 private:
  // Yields one parameter, whose key is "tip".
  Zorv::Analytics::EventParameters GetFormattedParameters() const override { return {{"tip", tip}}; }

  std::string tip;
};

}  // namespace Gameplay::PowerFeedback
