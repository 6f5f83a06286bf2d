/*
 * Takes the moment when the machine was switched on as trusted time minus uptime and compares it
 * with the moment noted under the same boot id. The difference is how far the clock was moved by
 * hand.
 */
#include "engine/time/trusted_clock_anchor.h"

#include <sys/timex.h>

#include <fstream>

#include "engine/storage/files.h"
#include "engine/time/time.h"

namespace engine {

template <class Value>
static std::optional<Value> FirstValueIn(const char* file) {
  Value value;
  return std::ifstream(file) >> value ? std::optional(value) : std::nullopt;
}

bool IsClockKeptByTimeService() {
  timex query{};
  return adjtimex(&query) != TIME_ERROR && !(query.status & STA_UNSYNC);
}

void AnchorTrustedClock(const std::filesystem::path& file, bool isKeptByTimeService) {
  const auto bootId = FirstValueIn<std::string>("/proc/sys/kernel/random/boot_id");
  const auto uptime = FirstValueIn<double>("/proc/uptime");
  if (!bootId || !uptime) return;

  std::string notedId;
  std::string notedDate;
  std::ifstream(file) >> notedId >> notedDate;
  const DateTime switchedOn = Time::TrustedUtcNow().AddSeconds(-*uptime);
  const std::optional<DateTime> noted = notedId == bootId ? DateTime::TryParse(notedDate) : std::nullopt;
  if (!noted || isKeptByTimeService) return Files::WriteText(file, *bootId + " " + switchedOn.ToString());

  // With the clock set 5 hours ahead, the same boot seems to have begun 5 hours later. Trusted
  // time goes back by those 5 hours, and the opposite shift leaves the device's clock showing what
  // it did.
  const TimeSpan setByHand = switchedOn - *noted;
  Clock::SetUtc(Time::TrustedUtcNow() - setByHand);
  Clock::ShiftDeviceClock(setByHand);
}

}  // namespace engine
