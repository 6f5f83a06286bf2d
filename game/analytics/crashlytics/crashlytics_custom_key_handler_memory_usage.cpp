// Tells crash reports how much memory the game holds.
#include "engine/platform/memory_use.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/analytics/crashlytics/crashlytics_custom_key_handler.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::Crashlytics {

class CrashlyticsCustomKeyHandlerMemoryUsage : public CrashlyticsCustomKeyHandler {
 public:
  std::string Key() const override { return "app_memory_used_mb"; }
  // Counted in units of 1024 * 1024 = 1048576 bytes, not in millions.
  std::string Value() const override { return std::to_string(engine::AllocatedBytes() / ByteConversion); }

 private:
  static constexpr float UpdateInterval = 5;
  static constexpr std::size_t ByteConversion = std::size_t{1024} * 1024;

  void OnInitialize() override {
    using Lifecycle::LifecycleEventBroadcaster;
    LifecycleEventBroadcaster::UpdateAction() += {this, &CrashlyticsCustomKeyHandlerMemoryUsage::OnUpdate};
    // Sends on the loss and on the return of the focus alike. It leaves lastUpdateTime alone, so
    // the timed sends go on undisturbed.
    LifecycleEventBroadcaster::ApplicationFocusAction() += {this, [this] { RequestSetCrashlyticsKey(); }};
  }

  void OnUpdate() {
    // Read once, so that the time tested is also the time kept. The first send comes at 5 seconds
    // or just after; if that update ran at 5.1, the next is due from 10.1.
    const float now = engine::Time::UnscaledNow();
    if (now < lastUpdateTime + UpdateInterval) return;
    RequestSetCrashlyticsKey();
    lastUpdateTime = now;
  }

  float lastUpdateTime = 0;
};
static const engine::Registered<CrashlyticsCustomKeyHandlerMemoryUsage> crashKey;

}  // namespace Zorv::Crashlytics
