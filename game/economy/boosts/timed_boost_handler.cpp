/*
 * Runs each boost on a timer that OfflineTimerManager keeps under a key made from the boost's id,
 * while the component listens to it and passes its events on. Both ways to activate end in Run,
 * which puts the seconds aside when away from the mine, and otherwise creates, extends or restarts
 * the timer. At the start the component first takes hold of a timer that already exists and then
 * adds the seconds that waited, so that these extend it. A free function decides for the active
 * timers of all boosts at once whether they stand still.
 */
#include "game/economy/boosts/timed_boost_handler.h"

#include <algorithm>
#include <tuple>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/save/timers/offline_timer_manager.h"

namespace Gameplay::Economy {

using namespace Zorv::Lifecycle;
using namespace Zorv::Save;
using Zorv::Timing::OfflineTimerManager;

// Boost timers are told from others by this ending, and one from an earlier session is found again
// by the whole key. With another suffix such a timer would be left without a handler.
static constexpr std::string_view kTimerSuffix = "BoostTimerKey";

// Seconds by the boost's id.
static StaticSaved<TimedBoostHandler, SaveValueDictionaryStringFloat> boostsThatWait("Boosts That Wait");

static void LetTheTimeRunWhileTheMineEarns() {
  for (const auto& [id, timer] : OfflineTimerManager::GetActiveTimers()) {
    if (id.ends_with(kTimerSuffix)) timer->SetStandsStill(UpgradeManager::AwaitsFirstStation());
  }
}

// Also where no handler stands, as on the map.
static const engine::StartupHook hook([] {
  UpgradeManager::ProductUpgraded() += &LetTheTimeRunWhileTheMineEarns;
  UpgradeManager::UpgradesInitialised() += &LetTheTimeRunWhileTheMineEarns;
  OfflineTimerManager::InitializationCompleteAction() += &LetTheTimeRunWhileTheMineEarns;
});

std::string TimedBoostHandler::TimerKey() const { return boostID + std::string(kTimerSuffix); }

void TimedBoostHandler::WhenStarted() {
  RefreshTimerState();
  if (!IsAwayFromMine()) BeginWhatWaited();
  LifecycleEventBroadcaster::ApplicationFocusLateAction() += {this, &TimedBoostHandler::OnFocusChanged};
  SceneLoader::PreUnloadSceneAction() += {this, &TimedBoostHandler::OnPreUnloadScene};
}

bool TimedBoostHandler::IsAwayFromMine() const { return waitsForMine || Stages::GameplayMode::IsChallenge(); }

// Call it only at the mine: elsewhere Run would just put the seconds back.
void TimedBoostHandler::BeginWhatWaited() {
  const auto waiting = boostsThatWait->Value().find(boostID);
  if (waiting == boostsThatWait->Value().end()) return;
  const float seconds = waiting->second;
  // Erased before Run, because Run commits the save: an entry still there would be saved too and
  // give the same seconds again at the next start.
  boostsThatWait->Value().erase(boostID);
  Run(seconds);
}

void TimedBoostHandler::RefreshTimerState() {
  // Once a timer is held this does nothing, so its events aren't subscribed to twice and the
  // activation isn't announced again.
  Timer* timer = boostTimer ? nullptr : OfflineTimerManager::TryGetTimer(TimerKey());
  if (!timer) return;
  Hold(*timer);
  if (timer->TimerIsActive()) onBoostActivated.Raise(boostValue);
}

// The timer outlives the scene, but these handlers end with the component.
void TimedBoostHandler::Hold(Timer& timer) {
  boostTimer = &timer;
  timer.fractionCompleteUpdatedEvent += {this, &TimedBoostHandler::ForwardFraction};
  timer.SecondsRemainingUpdatedAction() += {this, &TimedBoostHandler::ForwardSeconds};
  timer.TimerCompleteAction() += {this, &TimedBoostHandler::EndBoost};
  // Displays get the seconds at once and needn't wait for the timer's next update.
  if (timer.TimerIsActive()) ForwardSeconds(timer.SecondsRemaining());
}

void TimedBoostHandler::ForwardSeconds(int seconds) {
  cachedSecondsRemaining = seconds;
  onSecondsRemainingUpdated.Raise(seconds);
  OnSecondsRemainingUpdated.Raise(seconds);
}

// The event is raised even when Run has only put the seconds aside.
void TimedBoostHandler::ActivateBoost() {
  Run(GetDuration());
  OnActivateBoost().Raise(boostID);
}

void TimedBoostHandler::ActivateBoost(int overrideDuration) {
  Run(static_cast<float>(overrideDuration) * durationMultiplier);
}

void TimedBoostHandler::Run(float seconds) {
  if (seconds <= 0) return;  // A timer without a duration would never announce its end.
  if (IsAwayFromMine()) {
    // Several wins add up here, and the cap isn't applied. A timer that already runs keeps its
    // length.
    boostsThatWait->Value()[boostID] += seconds;
    std::ignore = SaveManager::CommitNow();
    return;
  }
  // Looks once more, so that a timer which has appeared under the key since the start is extended
  // and not created again.
  RefreshTimerState();
  if (!boostTimer) {
    Hold(OfflineTimerManager::CreateAndStartTimer(TimerKey(), seconds, false));
    onBoostActivated.Raise(boostValue);
  } else if (boostTimer->TimerIsActive()) {
    // No activation is announced, since the effect is already on and will be taken back only once.
    // With 20 seconds left, 12 more and a cap of 30, it runs for 30.
    boostTimer->ActivateTimer(std::min<double>(boostTimer->TimeRemaining() + seconds, boostCap));
  } else {
    onBoostActivated.Raise(boostValue);
    boostTimer->ActivateTimer(static_cast<double>(seconds));
  }
  // A new timer starts running, and on an empty floor it must be stopped here, as none of the
  // events above need follow.
  LetTheTimeRunWhileTheMineEarns();
  // The player has paid for it. A commit that fails is tried again.
  std::ignore = SaveManager::CommitNow();
}

void TimedBoostHandler::SetDurationMultiplier(float multiplier) {
  durationMultiplier = multiplier;
  DurationMultiplierChanged.Raise();
}

// The mark is only a mark: the time follows the wall clock all the same.
void TimedBoostHandler::OnFocusChanged(bool hasFocus) {
  if (hasFocus) RefreshTimerState();
  // Each return of the focus lifts the mark, but a loss sets it only if the broadcaster puts it
  // down to the system.
  if (boostTimer && (hasFocus || AppFocusMethodBroadcaster::SystemTriggeredAppFocus())) {
    boostTimer->SetIsPaused(!hasFocus);
  }
}

// The interface and the stage go together, and the effect must be taken back only once.
void TimedBoostHandler::OnPreUnloadScene(const engine::Scene& scene) {
  // A scene loaded beside this one can go without ending the boost.
  if (scene != Owner().GetScene() || !boostTimer) return;
  boostTimer->TimerCompleteAction() -= {this, &TimedBoostHandler::EndBoost};
  // A timer that has run out has already announced the end, so only a running one still has an
  // effect to take back.
  if (boostTimer->TimerIsActive()) EndBoost();
}

// Scene files use these names for fields and calls, so a name changed here must change there too.
// The id, the value and the cap have no setter and get their values this way. The lambdas pick one
// of the two overloads of ActivateBoost.
void TimedBoostHandler::Describe(engine::TypeOf<TimedBoostHandler>& type) {
  type.Base<engine::Component>()
      .Field("boostID", &TimedBoostHandler::boostID)
      .Field("boostValue", &TimedBoostHandler::boostValue)
      .Field("boostDuration", &TimedBoostHandler::boostDuration)
      .Field("boostCap", &TimedBoostHandler::boostCap)
      .Field("onBoostActivated", &TimedBoostHandler::onBoostActivated)
      .Field("onBoostExpired", &TimedBoostHandler::onBoostExpired)
      .Field("waitsForMine", &TimedBoostHandler::waitsForMine)
      .Field("showTimerEvents", &TimedBoostHandler::showTimerEvents)
      .Field("onSecondsRemainingUpdated", &TimedBoostHandler::onSecondsRemainingUpdated)
      .Field("onFractionCompleteUpdated", &TimedBoostHandler::onFractionCompleteUpdated)
      .Operation("ActivateBoost", [](TimedBoostHandler& boost) { boost.ActivateBoost(); })
      .Operation("ActivateBoost", [](TimedBoostHandler& boost, int seconds) { boost.ActivateBoost(seconds); })
      .Operation("EndBoost", &TimedBoostHandler::EndBoost)
      .Operation("SetBoostDuration", &TimedBoostHandler::SetBoostDuration)
      .Operation("SetDurationMultiplier", &TimedBoostHandler::SetDurationMultiplier);
}
static const engine::Registered<TimedBoostHandler> registered;

}  // namespace Gameplay::Economy
