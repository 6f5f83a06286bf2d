#include "game/save/timers/saved_end.h"

#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"

namespace Zorv::Timing {

struct SavedEnds {};

namespace {

using engine::DateTime;
using engine::Time;
using engine::TimeSpan;
using Serialization::SerializableDateTime;

// Nobody stays away for as long. A phone whose battery was empty may have any date until it finds a network.
constexpr double kDaysOfALeap = 400;
// No journey and no change of the zone's rules sets a clock back as far.
constexpr double kDaysBackOfALeap = 1;
// A date that was set back as far is put right once it is beyond where it had been, and that is no absence either.
constexpr double kDaysBehind = 30;

// A wait that begins after the last commit may end that much beyond what the record allows.
constexpr double kSecondsBetweenLooks = 30;

// By then every wait that ran while the date leapt has been looked at.
constexpr double kMinutesAfterALeap = 10;

// What the save knows of a clock. The first moment of the year 1 stands for none.
struct ClockRecord {
  SerializableDateTime lastSeen;
  SerializableDateTime leaptFrom;
  SerializableDateTime leaptTo;

  static void Describe(engine::TypeOf<ClockRecord>& type) {
    type.Field("lastSeen", &ClockRecord::lastSeen)
        .Field("leaptFrom", &ClockRecord::leaptFrom)
        .Field("leaptTo", &ClockRecord::leaptTo);
  }
};

using SaveValueClockRecord = Save::SaveValueOf<ClockRecord>;
Save::StaticSaved<SavedEnds, SaveValueClockRecord> trustedClock("SavedEndsTrustedClock");
Save::StaticSaved<SavedEnds, SaveValueClockRecord> deviceClock("SavedEndsDeviceClock");

bool IsLeap(const ClockRecord& clock, DateTime now) {
  const double days = (now - clock.lastSeen).TotalDays();
  const bool wasBehind = (clock.leaptFrom.DateTime() - clock.leaptTo).TotalDays() > kDaysBehind;
  const bool isPutRight = wasBehind && clock.lastSeen < clock.leaptFrom && clock.leaptFrom.DateTime() <= now;
  return days > kDaysOfALeap || days < -kDaysBackOfALeap || isPutRight;
}

void NoteLeap(ClockRecord& clock, DateTime now) {
  if (clock.lastSeen.DateTime() == DateTime::MinValue() || !IsLeap(clock, now)) return;
  clock.leaptFrom = std::exchange(clock.lastSeen, SerializableDateTime(now));
  clock.leaptTo = clock.lastSeen;
}

const engine::StartupHook hook([] {
  Save::SaveManager::PreCommitAction() += [] {
    const auto look = [](ClockRecord& clock, DateTime now) {
      NoteLeap(clock, now);
      clock.lastSeen.SetDateTime(now);
    };
    look(trustedClock->Value(), Time::TrustedUtcNow());
    look(deviceClock->Value(), Time::UtcNow());
  };
});

// A clock that leapt back comes to the date again that it leapt from. What begins there isn't what ran then.
bool MayHaveBegunSince(const ClockRecord& clock, DateTime utcNow, TimeSpan longest) {
  return clock.leaptTo < clock.leaptFrom && utcNow + longest > clock.leaptFrom &&
         (utcNow - clock.leaptTo).TotalMinutes() > kMinutesAfterALeap;
}

// By how much a wait that ran while this clock leapt ends later, or earlier. Local time goes by the same clock.
TimeSpan LeapDuring(ClockRecord& clock, DateTime utcNow, DateTime end, TimeSpan longest, DateTime now) {
  const TimeSpan zone = now - utcNow;
  if (std::abs(zone.TotalDays()) > kDaysBackOfALeap) return {};
  NoteLeap(clock, utcNow);
  if (MayHaveBegunSince(clock, utcNow, longest)) return {};
  const TimeSpan ranOn = end - zone - clock.leaptFrom;
  const bool wasRunning = ranOn > TimeSpan() && ranOn <= longest + TimeSpan::FromSeconds(kSecondsBetweenLooks);
  return wasRunning ? clock.leaptTo.DateTime() - clock.leaptFrom : TimeSpan();
}

// A save changed by hand may have begun something at the calendar's end.
DateTime EndOf(DateTime start, TimeSpan length) { return std::min(start, DateTime::MaxValue() - length) + length; }

}  // namespace

DateTime SavedEnd(DateTime end, TimeSpan longest, DateTime now) {
  if (trustedClock.IsLoaded()) {
    TimeSpan leap = LeapDuring(trustedClock->Value(), Time::TrustedUtcNow(), end, longest, now);
    if (leap == TimeSpan()) leap = LeapDuring(deviceClock->Value(), Time::UtcNow(), end, longest, now);
    end = end + leap;
  }
  return std::min(end, now + longest);
}

DateTime SavedEnd(SerializableDateTime& end, TimeSpan longest, DateTime now) {
  const DateTime due = SavedEnd(end.DateTime(), longest, now);
  if (due != end.DateTime()) end.SetDateTime(due);
  return end.DateTime();
}

DateTime SavedEnd(Save::SaveValueDateTime& end, TimeSpan longest, DateTime now) {
  const DateTime due = SavedEnd(end.DateTime(), longest, now);
  if (due != end.DateTime()) end.SetValue(SerializableDateTime(due));
  return end.DateTime();
}

DateTime SavedStart(SerializableDateTime& start, DateTime now, TimeSpan length) {
  const DateTime began = SavedEnd(EndOf(start.DateTime(), length), length, now) - length;
  if (began != start.DateTime()) start.SetDateTime(began);
  return start.DateTime();
}

DateTime SavedStart(Save::SaveValueDateTime& start, DateTime now, TimeSpan length) {
  const DateTime began = SavedEnd(EndOf(start.DateTime(), length), length, now) - length;
  if (began != start.DateTime()) start.SetValue(SerializableDateTime(began));
  return start.DateTime();
}

}  // namespace Zorv::Timing
