// Runs an action once, after a delay or in the next frame, from the hub's UpdateAction.
#pragma once

#include <optional>

#include "engine/base/action.h"
#include "engine/storage/guid.h"

namespace Zorv::Timing {

// A delay is given in seconds, lives across scene loads, and never fires inside the call that makes it.
class TimeCallbackHandler {
 public:
  enum class TimeType { Scaled, Unscaled, Realtime };

  static engine::Guid CallbackAfterTime(float duration, engine::Action<> onTimePassed,
                                        bool ignoreSceneLoadIncreasedDeltaTime = true);
  static engine::Guid CallbackAfterUnscaledTime(float duration, engine::Action<> onTimePassed,
                                                bool ignoreSceneLoadIncreasedDeltaTime = true);
  // On the device's clock, so time in the background counts. When that clock is put back, by hours or years, the delay
  // grows by as much: what must come in any case goes by unscaled time.
  static engine::Guid CallbackAfterRealtime(float duration, engine::Action<> onTimePassed);
  static engine::Guid CallbackAfterTimeType(float duration, engine::Action<> onTimePassed, TimeType timeType,
                                            bool ignoreSceneLoadIncreasedDeltaTime = true);
  static void CallbackNextFrame(engine::Action<> onNextFrame);

  // Whether the delay was still pending.
  static bool CancelCallback(engine::Guid id);
  // Both still answer for the last 256 delays that ended: 0 for one that fired, what was left of one cancelled.
  static std::optional<float> TryGetTimeRemaining(engine::Guid id);
  static bool HasActiveTimer(engine::Guid id);
};

}  // namespace Zorv::Timing
