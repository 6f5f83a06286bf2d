#include "game/framework/lifecycle/new_session_detector.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/tier.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Lifecycle {
namespace {

struct State {
  std::optional<engine::DateTime> appLoseFocusTime;
};
constinit engine::Static<State> state;

}  // namespace

// The focus changes of the launch itself are no absence.
constexpr float kSecondsBeforeWatchingFocus = 1;

void NewSessionDetector::Initialize() { SceneLoader::LoadedFirstValidSceneAction() += &OnFirstValidScene; }
static const engine::StartupHook hook(&NewSessionDetector::Initialize);

void NewSessionDetector::OnFirstValidScene() {
  RaiseTier("DetectedNewSessionAction", DetectedNewSessionAction());
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(
      kSecondsBeforeWatchingFocus, [] { LifecycleEventBroadcaster::ApplicationFocusAction() += &OnApplicationFocus; });
}

void NewSessionDetector::OnApplicationFocus(bool hasFocus) {
  const engine::DateTime now = engine::Time::UtcNow();
  std::optional<engine::DateTime>& lostAt = state->appLoseFocusTime;
  if (!hasFocus) {
    lostAt = now;
  } else if (lostAt && (now - *lostAt).TotalMinutes() >= SessionTimeoutDurationInMinutes) {
    RaiseTier("DetectedNewSessionAction", DetectedNewSessionAction());
  }
}

}  // namespace Zorv::Lifecycle
