// The report, at the start of every session, of the token by which push messages reach this installation.
#pragma once

#include <string>

#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics {

class AnalyticsEventPushRegistrationToken : public AnalyticsEvent {
 public:
  explicit AnalyticsEventPushRegistrationToken(std::string token) : registrationToken(std::move(token)) {}

  std::string EventName() const override { return "push_token"; }
  // The token is a credential, and stays out of logs.
  std::string ToString() const override { return "|push_token [hidden]|"; }

 private:
  EventParameters GetFormattedParameters() const override;

  std::string registrationToken;
};

}  // namespace Zorv::Analytics
