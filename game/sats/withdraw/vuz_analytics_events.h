// The reports of cashing out.
#pragma once

#include <string>
#include <vector>

#include "game/analytics/analytics_event.h"

namespace Game::Vuz::Analytics {

struct AnalyticsEventWithdrawalStart : Zorv::Analytics::AnalyticsEventCustom {
  AnalyticsEventWithdrawalStart() : AnalyticsEventCustom("withdrawal_start") {}
};

struct AnalyticsEventWithdrawalComplete : Zorv::Analytics::AnalyticsEventCustom {
  AnalyticsEventWithdrawalComplete() : AnalyticsEventCustom("withdrawal_complete") {}
};

class AnalyticsEventWithdrawalFailed : public Zorv::Analytics::AnalyticsEvent {
 public:
  AnalyticsEventWithdrawalFailed(std::string error, bool wasSuccess)
      : Error(std::move(error)), WasSuccess(wasSuccess) {}
  std::string EventName() const override { return "withdraw_fail"; }

  std::string Error;
  bool WasSuccess;  // The error came with a withdrawal that was paid all the same.

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;
};

// Sends itself whenever the cash-out screen is kept shut.
class AnalyticsEventBlockCashoutDisplay : public Zorv::Analytics::AnalyticsEvent {
 public:
  explicit AnalyticsEventBlockCashoutDisplay(std::vector<std::string> criteria)
      : blockingCriteria(std::move(criteria)) {}
  std::string EventName() const override { return "blocked_withdraw_display"; }

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override;

  std::vector<std::string> blockingCriteria;
};

}  // namespace Game::Vuz::Analytics
