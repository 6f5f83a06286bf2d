// The reports of the focus, lost and regained.
#include <algorithm>
#include <limits>

#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/analytics/analytics_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"

namespace Zorv::Analytics {

class AnalyticsEventAppFocusLost : public AnalyticsEventCustom {
 public:
  explicit AnalyticsEventAppFocusLost(const std::string& triggerMethod)
      : AnalyticsEventCustom("focus_lost", {{"method", triggerMethod}}) {}
};

class AnalyticsEventAppFocusGain : public AnalyticsEventCustom {
 public:
  AnalyticsEventAppFocusGain(const std::string& methodTrigger, double timeAway)
      : AnalyticsEventCustom("focus_gain", {{"method", methodTrigger}, {"idle_time", Saturated(timeAway)}}) {}

 private:
  // Casting a double beyond the range of int is undefined, so it is clamped first: 3000000000
  // gives 2147483647. The fraction is dropped, so 12.9 gives 12.
  static int Saturated(double seconds) {
    return static_cast<int>(
        std::clamp<double>(seconds, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
  }
};

namespace {

using Lifecycle::AppFocusMethodBroadcaster;

// Holds the latest loss only. Each loss overwrites it, as not every one is followed by a return
// that is reported here.
constinit engine::Static<engine::DateTime> timeAppLostFocus;

// Every loss comes here, but only the returns from what the game itself caused.
void OnAppFocus(bool hasFocus, const AppFocusMethodBroadcaster::Method& method) {
  // Without a method the trigger is an empty text, and the change is reported all the same.
  const std::string trigger = method ? method->triggerMethod : "";
  if (hasFocus) {
    // Measured by the UTC clock, so a device clock that is set back in the meantime can make it
    // negative. Saturated lets that through: -5.5 becomes -5.
    const double timeAway = (engine::Time::UtcNow() - *timeAppLostFocus).TotalSeconds();
    return AnalyticsManager::SendAnalyticEvent(AnalyticsEventAppFocusGain(trigger, timeAway));
  }
  *timeAppLostFocus = engine::Time::UtcNow();
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventAppFocusLost(trigger));
}

void Initialize() { AppFocusMethodBroadcaster::OnAppFocusAction() += &OnAppFocus; }
const engine::StartupHook hook(&Initialize);

}  // namespace
}  // namespace Zorv::Analytics
