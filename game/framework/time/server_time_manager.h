// The time as a server tells it, fetched once a run: the device's clock can't fake it.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "engine/time/date_time.h"
#include "engine/types/type_of.h"

namespace Zorv::Timing {

class ServerTimeInfo {
 public:
  int UnixTime() const { return unixTime; }
  engine::DateTime UtcDateTime() const { return utcDateTime; }
  // Any JSON object reads as one of these, an error page's too.
  bool TellsTheTime() const { return unixTime != 0 && utcDateTime != engine::DateTime(); }

  static void Describe(engine::TypeOf<ServerTimeInfo>& type);

 private:
  int unixTime = 0;
  engine::DateTime utcDateTime;
};

// Asks when the first scene starts, and again until it has an answer.
class ServerTimeManager {
 public:
  static constexpr float Timeout = 5;
  static constexpr float RetryDelay = 5;

  static bool HasServerTime();
  // Calls only those who had subscribed when the first scene started.
  static inline engine::StaticEvent<> ServerTimeReceivedAction;

  // Both give the moment of the answer: they don't advance.
  static std::optional<engine::DateTime> TryGetServerUtcDateTime();
  static std::optional<int> TryGetServerUtcUnixTimestamp();

  static void Initialize();

 private:
  static void OnFirstSceneStart();
  static void RequestTime(const engine::Event<>& onSuccess);
};

}  // namespace Zorv::Timing
