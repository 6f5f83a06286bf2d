// Whether the game may follow the player across apps, and the advertising id by which it would.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"

namespace Zorv::Privacy::Tracking {

// Where no AppTrackingPlatform serves the running platform, there is nothing to ask and nothing is authorised.
class AppTracking {
 public:
  // Whether the system asks the player. Where it doesn't, the next two are true from the start.
  static bool PlatformHandlesAppTracking();
  static bool HasCompletedTrackingRequest();
  static bool HasAppTrackingAuthorization();
  static bool HasGrantedPermission();

  // Shows the game's own explanation first, if it has one.
  static void RequestTrackingAuthorization(engine::Action<> onComplete);
  static inline engine::StaticEvent<> CompletedRequestAction;
  static void ResetState();

  // Asks the system each time. Never empty; none for a player who has refused on the consent form.
  static std::optional<std::string> TryGetAdvertisingId();

  static bool ReportTrackingPermissionStateToAnalytics();
  static void SetReportTrackingPermissionStateToAnalytics(bool report);

  static void Initialize();
};

}  // namespace Zorv::Privacy::Tracking
