// The one clock of a run. The loop and tests turn it; the game reads it through Time.
#pragma once

#include "engine/base/static.h"
#include "engine/time/date_time.h"

namespace engine {

struct TimeZone {
  std::string id = "UTC";
  TimeSpan standardOffset = {};
  // What daylight saving adds to the standard offset.
  TimeSpan daylightSaving = {};
};

// Time is handed in: nothing moves but by Pass, unless the clock follows the machine. Every run starts at StartDate.
class Clock {
 public:
  // A longer frame counts as this much game time, so that a stall or an absence isn't taken for play.
  static constexpr double kLongestGameStep = 1.0 / 3;

  static DateTime StartDate() { return {2025, 1, 6, 12, 0, 0, DateTimeKind::Utc}; }

  // Lets real time go by: the real seconds, the device's clock and the trusted clock move.
  static void Pass(double seconds);
  // Makes the frame's steps from the real time that has gone by since the last frame began, and counts the frame.
  static void BeginFrame();
  // On the return from the background: unscaled time is right at once, and the next frame's step carries the absence.
  static void CatchUp() { state->unscaledSeconds = RealSeconds(); }

  static double GameSeconds() { return state->gameSeconds; }
  static double GameStep() { return state->gameStep; }
  static double UnscaledSeconds() { return state->unscaledSeconds; }
  static double UnscaledStep() { return state->unscaledStep; }
  static double RealSeconds() { return state->machineStart ? state->passed + MachineSeconds() : state->passed; }

  // Sets the device's clock and the trusted one.
  static void SetUtc(DateTime utc);
  // As a player does in the phone's settings: the trusted clock doesn't move.
  static void ShiftDeviceClock(TimeSpan shift) { state->deviceShift += shift; }

  static const TimeZone& Zone() { return state->zone; }
  static void SetZone(TimeZone zone);
  static TimeSpan UtcOffsetAt(DateTime utc);

  // For play in a window: from now on time goes by as on the machine, in its zone. Pass still skips ahead.
  static void FollowMachine();
  static bool FollowsMachine() { return state->machineStart.has_value(); }

 private:
  friend class Time;

  struct State {
    double passed = 0;
    double frameBegan = 0;
    double gameSeconds = 0;
    double gameStep = 0;
    double unscaledSeconds = 0;
    double unscaledStep = 0;
    float scale = 1;
    int frameCount = 0;
    DateTime trustedAtStart = StartDate();
    TimeSpan deviceShift;
    TimeZone zone;
    bool zoneIsMachines = false;
    // The machine's uptime when the clock began to follow it.
    std::optional<double> machineStart;
  };

  static double MachineSeconds();
  static DateTime TrustedUtc();
  static DateTime DeviceUtc();

  static inline constinit Static<State> state;
};

}  // namespace engine
