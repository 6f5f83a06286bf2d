// What the privacy flow reports.
#pragma once

#include "game/analytics/analytics_event.h"

namespace Zorv::Privacy {

class AnalyticsEventRequestConsentFail : public Analytics::AnalyticsEvent {
 public:
  AnalyticsEventRequestConsentFail(std::string handlerType, std::string error)
      : handlerType(std::move(handlerType)), error(std::move(error)) {}

  std::string EventName() const override { return "privacy_request_consent_fail"; }

 private:
  Analytics::EventParameters GetFormattedParameters() const override {
    return {{"handler_type", handlerType}, {"error", error}};
  }

  std::string handlerType;
  std::string error;
};

// Despite its name it follows every answer to the system's question.
class AnalyticsEventAppTrackingGranted : public Analytics::AnalyticsEvent {
 public:
  std::string EventName() const override { return "app_tracking_enabled"; }

 private:
  Analytics::EventParameters GetFormattedParameters() const override { return {}; }
};

}  // namespace Zorv::Privacy
