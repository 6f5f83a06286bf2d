#include "engine/time/clock.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <filesystem>

#include "engine/base/errors.h"

namespace engine {
namespace {

TimeSpan ReadMachineClock(clockid_t clock) {
  timespec now{};
  clock_gettime(clock, &now);
  return TimeSpan::FromTicks(now.tv_sec * TimeSpan::kTicksPerSecond + now.tv_nsec / 100);
}

// Nobody can set this clock, and it counts on while the machine sleeps.
double MachineUptime() { return ReadMachineClock(CLOCK_BOOTTIME).TotalSeconds(); }

DateTime MachineUtc() { return DateTime::UnixEpoch() + ReadMachineClock(CLOCK_REALTIME); }

TimeSpan MachineOffsetAt(DateTime utc) {
  const time_t seconds = (utc - DateTime::UnixEpoch()).Ticks() / TimeSpan::kTicksPerSecond;
  tm local{};
  localtime_r(&seconds, &local);
  return TimeSpan::FromTicks(local.tm_gmtoff * TimeSpan::kTicksPerSecond);
}

std::string MachineZoneId() {
  std::error_code ignored;
  const char* chosen = std::getenv("TZ");
  const std::string name = chosen ? chosen : std::filesystem::read_symlink("/etc/localtime", ignored).string();
  constexpr std::string_view kFolder = "zoneinfo/";
  if (const size_t at = name.find(kFolder); at != std::string::npos) return name.substr(at + kFolder.size());
  return name.empty() ? tzname[0] : name;
}

TimeZone MachineZone() {
  tzset();
  const DateTime now = MachineUtc();
  const TimeSpan standard =
      std::min(MachineOffsetAt(DateTime(now.Year(), 1, 1)), MachineOffsetAt(DateTime(now.Year(), 7, 1)));
  return {MachineZoneId(), standard, MachineOffsetAt(now) - standard};
}

}  // namespace

void Clock::Pass(double seconds) {
  if (!(seconds >= 0)) throw Error("Time doesn't run backwards.");
  state->passed += seconds;
}

void Clock::BeginFrame() {
  State& clock = *state;
  const double now = RealSeconds();
  clock.unscaledStep = now - clock.frameBegan;
  clock.unscaledSeconds = clock.frameBegan = now;
  clock.gameStep = std::min(clock.unscaledStep, kLongestGameStep) * clock.scale;
  clock.gameSeconds += clock.gameStep;
  ++clock.frameCount;
}

void Clock::SetUtc(DateTime utc) {
  if (utc.Kind() == DateTimeKind::Local) utc = utc.ToUniversalTime();
  state->trustedAtStart = utc.WithKind(DateTimeKind::Utc) - TimeSpan::FromSeconds(RealSeconds());
  state->deviceShift += utc - DeviceUtc();
}

void Clock::SetZone(TimeZone zone) {
  state->zone = std::move(zone);
  state->zoneIsMachines = false;
}

TimeSpan Clock::UtcOffsetAt(DateTime utc) {
  return state->zoneIsMachines ? MachineOffsetAt(utc) : state->zone.standardOffset + state->zone.daylightSaving;
}

void Clock::FollowMachine() {
  if (FollowsMachine()) return;
  state->machineStart = MachineUptime();
  state->zone = MachineZone();
  state->zoneIsMachines = true;
  SetUtc(MachineUtc());
}

double Clock::MachineSeconds() { return MachineUptime() - *state->machineStart; }

DateTime Clock::TrustedUtc() { return state->trustedAtStart.AddSeconds(RealSeconds()); }

DateTime Clock::DeviceUtc() {
  return (FollowsMachine() ? MachineUtc().AddSeconds(state->passed) : TrustedUtc()) + state->deviceShift;
}

}  // namespace engine
