// How long a subscription offer stays that the player has seen.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorv::Timing {
class RealTimeCountdownTimer;
}

namespace Zorv::Purchasing {

// An offer is known by its product. Once its time has run out it doesn't come back.
class SubscriptionOfferHelper {
 public:
  static const std::vector<std::string>& ViewedSubscriptionIds();
  static bool HasViewedSubscription(std::string_view productId);
  static void SetSubscriptionViewed(const std::string& productId);

  // Only the first time.
  static void StartOfferTimer(std::string_view productId);
  static std::string GetOfferTimerId(std::string_view productId);
  // Null while none was started.
  static Timing::RealTimeCountdownTimer* GetTimer(std::string_view productId);
  // Seconds; 0 without a timer.
  static double GetTimeRemaining(std::string_view productId);
  // Until its timer has run out, and so also before it was started.
  static bool IsOfferValid(std::string_view productId);
};

}  // namespace Zorv::Purchasing
