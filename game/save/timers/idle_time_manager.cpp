/*
 * Runs one handler for the whole game and passes its reports to the static event. BeginAnew
 * arranges for the handler to be built in the first frame after a scene start, both at startup and
 * after each completed reset, when the saved values may belong to another save. The rest answers
 * questions about the clock: the default minimum, the present offset, and the age and midnights of
 * a kept absence.
 */
#include "game/save/timers/idle_time_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/save/timers/idle_time_handler.h"

namespace Zorv::Timing {

struct IdleTimeSettings : engine::Asset {
  int minIdleTime = 120;

  static void Describe(engine::TypeOf<IdleTimeSettings>& type) {
    type.Base<engine::Asset>().Field("minIdleTime", &IdleTimeSettings::minIdleTime);
  }
};
static const engine::Registered<IdleTimeSettings> registered;

namespace {

using Lifecycle::LifecycleEventBroadcaster;

struct State {
  std::optional<int> minIdleTimeOverride;
  std::optional<IdleTimeHandler> generalIdleTimeHandler;
};
constinit engine::Static<State> state;

void CreateGeneralHandler() {
  // Removes itself first, so that later scene starts don't replace the handler. Waiting for this
  // frame lets components subscribe in WhenCreated, since without a delay the report is raised
  // inside emplace.
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() -= &CreateGeneralHandler;
  // One listener's error must not cost the others their time away, which is never reported again.
  state->generalIdleTimeHandler.emplace(IdleTimeProcessOptions(0, 0), "IdleTimeManager", [](int secondsAway) {
    IdleTimeManager::RecoverFromIdleAppStartOrPauseAction().RaiseGuarded(secondsAway);
  });
}

// A loaded save state was left at a time of its own.
void BeginAnew() {
  // The old handler must stop listening now, not when emplace replaces it, or a change of focus in
  // between would write its leaving into the loaded save.
  if (state->generalIdleTimeHandler) state->generalIdleTimeHandler->DestroyHandler();
  LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction().Resubscribe(&CreateGeneralHandler);
}

const engine::StartupHook hook([] {
  BeginAnew();
  Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += &BeginAnew;
});

}  // namespace

int IdleTimeManager::MinIdleTime() {
  // The override wins without loading the asset, so it works where there is none.
  if (state->minIdleTimeOverride) return *state->minIdleTimeOverride;
  const auto settings = Lifecycle::ZorvResourcesHelper::LoadObject<IdleTimeSettings>();
  if (!settings) throw engine::Error("There is no asset Zorv/IdleTimeSettings.");
  return settings->minIdleTime;
}

int IdleTimeManager::UtcOffsetNow() {
  return engine::TruncateToInt(engine::Clock::UtcOffsetAt(engine::Time::TrustedUtcNow()).TotalSeconds());
}

void IdleTimeManager::EnableOverrideMinIdleTime(int seconds) { state->minIdleTimeOverride = seconds; }

void IdleTimeManager::DisableOverrideMinIdleTime() { state->minIdleTimeOverride.reset(); }

int IdleTimeInfo::TimeSinceProcessedInSeconds() const {
  return engine::TruncateToInt((IdleTimeManager::GetTrustedDateTimeNow() - processedAtTime).TotalSeconds());
}

int IdleTimeInfo::CalendarDaysAway() const {
  const engine::DateTime now = IdleTimeManager::GetTrustedDateTimeNow();
  // At noon, 43200 s back is midnight of the same date and gives 0; 43201 s back is 23:59:59 of
  // the day before and gives 1.
  return (now.Date() - now.AddSeconds(-timeAwayInSeconds).Date()).Days();
}

}  // namespace Zorv::Timing
