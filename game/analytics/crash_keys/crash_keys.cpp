// What a crash report tells of every run. A key about a feature lies there.
#include <cmath>

#include "engine/platform/app_facts.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/analytics/crash_keys/last_opened_screen.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

using Zorv::Crashlytics::CrashlyticsCustomKeyHandler;

// Sent once at the start; the value is not followed after that.
class CrashlyticsKeyHandlerGraphicsAPI : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "graphics_api"; }
  std::string Value() const override { return engine::Platform::Get<engine::AppFacts>().graphics; }
  void OnInitialize() override { RequestSetCrashlyticsKey(); }
};
static const engine::Registered<CrashlyticsKeyHandlerGraphicsAPI> graphicsApi;

// Sends the initial "none" first, so that a crash before any screen has a value to show. Later
// each id is stored before the request, because RequestSetCrashlyticsKey reads it back through
// Value.
void CrashlyticsKeyHandlerLastOpenedScreen::OnInitialize() {
  RequestSetCrashlyticsKey();
  onLastScreenOpenedSet() += {this, [this](const std::string& screenId) {
                                lastOpenedScreenId = screenId;
                                RequestSetCrashlyticsKey();
                              }};
}
static const engine::Registered<CrashlyticsKeyHandlerLastOpenedScreen> lastOpenedScreen;

class CrashlyticsKeyHandlerSessionLength : public CrashlyticsCustomKeyHandler {
  static constexpr float UpdateInterval = 1;

  std::string Key() const override { return "session_length"; }
  // Rounded to the nearest second: 12.4 gives 12, and 12.5 gives 13.
  std::string Value() const override { return std::to_string(std::llround(engine::Time::UnscaledNow())); }

  void OnInitialize() override {
    Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += {this, &CrashlyticsKeyHandlerSessionLength::OnUpdate};
  }

  void OnUpdate() {
    // Counts from the last send, not from a fixed beat: after one at 7.02 the next comes with the
    // first update at 8.02 or later. As lastUpdateTime starts at 0, nothing goes out before the
    // first second.
    if (engine::Time::UnscaledNow() < lastUpdateTime + UpdateInterval) return;
    RequestSetCrashlyticsKey();
    lastUpdateTime = engine::Time::UnscaledNow();
  }

  float lastUpdateTime = 0;
};
static const engine::Registered<CrashlyticsKeyHandlerSessionLength> sessionLength;
