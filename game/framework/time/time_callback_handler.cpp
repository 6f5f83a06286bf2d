/*
 * Each delay is a record under a new Guid with its own handler on UpdateAction, where it adds up
 * elapsed time until the duration is reached. It then runs its action and is removed through
 * CancelCallback, the same way as one cancelled by a caller. The time left lives in a separate
 * lookup that outlasts the record, so that a delay can be asked about after its end. Actions for
 * the next frame go without id and record, and so can't be cancelled.
 */
#include "game/framework/time/time_callback_handler.h"

#include <deque>
#include <unordered_map>

#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/time/time_helper.h"

namespace Zorv::Timing {
namespace {

using Lifecycle::LifecycleEventBroadcaster;
using TimeType = TimeCallbackHandler::TimeType;

// Some delays are made anew each second, so those that have ended can't all be remembered.
constexpr std::size_t kEndedDelaysKept = 256;

// A failure stays inside the guarded raise, so Delay::Update still gets to remove the delay. The
// event holds the action during the run, which lets the action cancel its own delay and destroy
// the record it came from.
void RunGuarded(const engine::Action<>& action) {
  engine::Event<> once;
  once += action;
  once.RaiseGuarded();
}

// A pending delay. Its handler on the hub ends with it, even in the middle of a raise.
struct Delay : engine::Trackable {
  void Update();
  double TakeElapsedSeconds();

  engine::Guid id;
  TimeType type = TimeType::Scaled;
  bool ignoreSceneLoadIncreasedDeltaTime = false;
  float duration = 0;
  double currentTime = 0;  // Frames summed in a float would be off by whole seconds within the hour.
  engine::DateTime realtimeLastRecordedTime;
  engine::Action<> action;
  float* timeRemaining = nullptr;  // Its entry in the lookup.
};

// Kept alive by its handler on the hub.
struct NextFrame {
  void Run() {
    LifecycleEventBroadcaster::UpdateAction() -= {this, &NextFrame::Run};
    RunGuarded(action);
  }

  engine::Action<> action;
};

struct State {
  // The hub keeps the address of a Delay, and the Delay that of its entry in the lookup. Both hold
  // while other delays come and go, because an unordered_map doesn't move its elements when it
  // grows; a container that does would break them.
  std::unordered_map<engine::Guid, Delay> pending;
  std::unordered_map<engine::Guid, float> timeRemainingLookup;
  std::deque<engine::Guid> ended;
};
constinit engine::Static<State> state;

double Delay::TakeElapsedSeconds() {
  if (type == TimeType::Realtime) {
    const engine::DateTime now = engine::Time::UtcNow();
    // Each call moves the mark to now, so it may be made only once a frame. A minute in the
    // background comes out as 60 seconds in one go.
    return (now - std::exchange(realtimeLastRecordedTime, now)).TotalSeconds();
  }
  const bool isUnscaled = type == TimeType::Unscaled;
  if (ignoreSceneLoadIncreasedDeltaTime) return TimeHelper::GetDeltaTimeButIgnoreIncreasedTimeFromSceneLoad(isUnscaled);
  return isUnscaled ? engine::Time::UnscaledDelta() : engine::Time::Delta();
}

void Delay::Update() {
  currentTime += TakeElapsedSeconds();
  // Compared as float because the duration is one: 0.1f is slightly more than the double 0.1, so a
  // sum of 0.1 would miss it by a frame. A duration of 0 or less is due at the first update.
  const bool isDue = static_cast<float>(currentTime) >= duration;
  *timeRemaining = isDue ? 0 : duration - static_cast<float>(currentTime);
  if (!isDue) return;
  const engine::Guid fired = id;  // The action may cancel this very delay.
  // After this line the delay may no longer exist, so only the local id is used. If the action has
  // cancelled it, the call below finds nothing and does nothing.
  RunGuarded(action);
  TimeCallbackHandler::CancelCallback(fired);
}

}  // namespace

engine::Guid TimeCallbackHandler::CallbackAfterTime(float duration, engine::Action<> onTimePassed,
                                                    bool ignoreSceneLoadIncreasedDeltaTime) {
  return CallbackAfterTimeType(duration, std::move(onTimePassed), TimeType::Scaled, ignoreSceneLoadIncreasedDeltaTime);
}

engine::Guid TimeCallbackHandler::CallbackAfterUnscaledTime(float duration, engine::Action<> onTimePassed,
                                                            bool ignoreSceneLoadIncreasedDeltaTime) {
  return CallbackAfterTimeType(duration, std::move(onTimePassed), TimeType::Unscaled,
                               ignoreSceneLoadIncreasedDeltaTime);
}

engine::Guid TimeCallbackHandler::CallbackAfterRealtime(float duration, engine::Action<> onTimePassed) {
  return CallbackAfterTimeType(duration, std::move(onTimePassed), TimeType::Realtime, false);
}

engine::Guid TimeCallbackHandler::CallbackAfterTimeType(float duration, engine::Action<> onTimePassed,
                                                        TimeType timeType, bool ignoreSceneLoadIncreasedDeltaTime) {
  const engine::Guid id = engine::Guid::New();
  Delay& delay = state->pending[id];
  delay.id = id;
  delay.type = timeType;
  delay.ignoreSceneLoadIncreasedDeltaTime = ignoreSceneLoadIncreasedDeltaTime;
  delay.duration = duration;
  delay.realtimeLastRecordedTime = engine::Time::UtcNow();
  delay.action = std::move(onTimePassed);
  // Starts at the full duration, which is the answer until the first update.
  delay.timeRemaining = &(state->timeRemainingLookup[id] = duration);
  LifecycleEventBroadcaster::UpdateAction() += {&delay, &Delay::Update};
  return id;
}

void TimeCallbackHandler::CallbackNextFrame(engine::Action<> onNextFrame) {
  LifecycleEventBroadcaster::UpdateAction() += {std::make_shared<NextFrame>(std::move(onNextFrame)), &NextFrame::Run};
}

bool TimeCallbackHandler::CancelCallback(engine::Guid id) {
  // Extracting keeps the Delay alive, at the same address, until this function returns, so its
  // handler can still be named for removal. A second call with the same id finds nothing, so an id
  // is queued in ended only once.
  const auto released = state->pending.extract(id);
  if (!released) return false;
  LifecycleEventBroadcaster::UpdateAction() -= {&released.mapped(), &Delay::Update};
  state->ended.push_back(id);
  // The 257th ended delay pushes out the oldest, together with its lookup entry. Pending ones
  // aren't in this queue and so are never dropped.
  if (state->ended.size() > kEndedDelaysKept) {
    state->timeRemainingLookup.erase(state->ended.front());
    state->ended.pop_front();
  }
  return true;
}

std::optional<float> TimeCallbackHandler::TryGetTimeRemaining(engine::Guid id) {
  const auto found = state->timeRemainingLookup.find(id);
  return found == state->timeRemainingLookup.end() ? std::nullopt : std::optional(found->second);
}

// Goes by the time left and not by the pending map: an id that has fired or is unknown counts as 0
// and gives false, while one cancelled with time left gives true as long as it is remembered.
bool TimeCallbackHandler::HasActiveTimer(engine::Guid id) {
  return !engine::Approximately(TryGetTimeRemaining(id).value_or(0), 0);
}

}  // namespace Zorv::Timing
