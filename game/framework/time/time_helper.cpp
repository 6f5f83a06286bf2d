/*
 * A scene load or a focus change sets a frame counter, each late update takes one off, and while
 * any are left the frame-time filter turns long frames into 0. The start-up hook has to have run
 * for this to work. The functions for Unix time and times of day don't use the counter.
 */
#include "game/framework/time/time_helper.h"

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::Timing::TimeHelper {
namespace {

using Lifecycle::LifecycleEventBroadcaster;

constexpr float kLongestFrameWhileRecovering = 0.2f;

// Frames still to come in which the filter is on; a scene load and a focus change each start them afresh.
constinit engine::Static<int> recoveryFrames;

// Starts at 2 + 1 = 3. It is set and not added to, so events close together don't lengthen the
// filter beyond three frames from the last.
void BeginRecovery() { *recoveryFrames = TotalFrameDeltaTimeRecoveryFromSceneLoad + 1; }

void Initialize() {
  engine::Scenes::SceneLoaded() += &BeginRecovery;
  LifecycleEventBroadcaster::ApplicationFocusAction() += &BeginRecovery;
  // Counted down late, so that all handlers of one UpdateAction see the same value.
  LifecycleEventBroadcaster::LateUpdateAction() += [] {
    if (*recoveryFrames > 0) --*recoveryFrames;
  };
}
const engine::StartupHook hook(&Initialize);

}  // namespace

float GetDeltaTimeButIgnoreIncreasedTimeFromSceneLoad(bool useUnscaledTime) {
  const float delta = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
  // A long frame is dropped whole, not cut to the limit: 0.5 gives 0, not 0.2.
  return *recoveryFrames > 0 && delta > kLongestFrameWhileRecovering ? 0 : delta;
}

bool GetIsInBetween(engine::DateTime dateTime, engine::TimeSpan start, engine::TimeSpan end) {
  const engine::TimeSpan time = dateTime.TimeOfDay();
  // A wrapped range needs only one of the two tests; with equal ends, one of them holds at any
  // time.
  return start < end ? start <= time && time <= end : time <= end || time >= start;
}

int GetCurrentUnixTime() { return ConvertToUnixTime(engine::Time::UtcNow()); }

int ConvertToUnixTime(engine::DateTime date) {
  const std::int64_t seconds = (date - UnixEpochDateTime()).Ticks() / engine::TimeSpan::kTicksPerSecond;
  return engine::TruncateToInt(static_cast<double>(seconds));
}

engine::DateTime GetDateTimeFromUnixTime(int seconds) { return UnixEpochDateTime().AddSeconds(seconds); }

float InverseLerpUnixTime(std::int64_t start, std::int64_t end, std::int64_t current) {
  // Subtracted as integers first: near 1736164800 a float moves in steps of 128, and a difference
  // of 50 would be lost.
  return start == end ? 0 : engine::Clamp01(static_cast<float>(current - start) / static_cast<float>(end - start));
}

}  // namespace Zorv::Timing::TimeHelper
