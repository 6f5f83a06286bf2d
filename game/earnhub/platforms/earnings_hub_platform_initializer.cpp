/*
 * Makes one attempt to start a platform and reports the outcome twice: through the initializer's
 * own events, and through the caller's two actions. A platform that can't run here fails at once,
 * before anything listens to its availability.
 */
#include "game/earnhub/platforms/earnings_hub_platform_initializer.h"

#include "game/earnhub/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub {

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

void EarningsHubPlatformInitializer::ProcessCall(const engine::Action<>& onComplete, const engine::Action<>& onFail) {
  const std::string name = engine::SimpleName(typeid(platform));
  if (!platform.SupportsRunningPlatform()) {
    kLog.Info("Cannot initialize: " + name + " due to it not being on a supported platform.");
    InitializeFailedAction.Raise(platform);
    onFail();
    return;
  }

  kLog.Info("Selected OfferWall platform to be initialized: " + name);
  // Throws unless a shared_ptr already owns this object. The callbacks below hold self, so the
  // initializer outlives the caller's interest in it.
  const auto self = shared_from_this();
  // A retry passes here again, so a plain subscription would report each change once per attempt.
  platform.PlatformBecomesAvailableAction.Resubscribe({self, &EarningsHubPlatformInitializer::OnBecomesAvailable});
  platform.PlatformBecomesUnavailableAction.Resubscribe({self, &EarningsHubPlatformInitializer::OnBecomesUnavailable});
  platform.Initialize(
      [self, onComplete] {
        kLog.Info("Single platform init complete for " + self->platform.AnalyticsName() + "!");
        self->InitializedAction.Raise(self->platform);
        onComplete();
      },
      [self, name, onFail] {
        kLog.Error("OfferWall platform failed to initialize. Platform: " + name);
        self->InitializeFailedAction.Raise(self->platform);
        onFail();
      });
}

}  // namespace Zorv::EarningHub
