/*
 * Writes a time span as a row of neighbouring units, largest first, by the options of a template.
 * The span is split into calendar units, the highest of them picks the options and the starting
 * unit, and a loop then goes down one unit per slot. Each slot adds a number, perhaps the unit's
 * localized initial, and a gap before the next. Fractions of a second come from the span itself,
 * the other units from the calendar duration.
 */
#include "game/localisation/formats/timer_display_format_helper.h"

#include <algorithm>
#include <array>

#include "engine/text/strings.h"
#include "game/framework/time/calendar_duration.h"
#include "game/localisation/formats/timer_format_display_options.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/vivu_vovaze.h"

namespace Zorv::Timing::TimerDisplayFormatHelper {
namespace {

// Pairs a unit with the key of its initial and with the getter of its value. The table is indexed
// by the number of the TimeUnit, so both must keep the same order.
struct Unit {
  std::string_view initialLocId;
  CalendarDuration::Count (CalendarDuration::*value)() const;
};

// In the order of TimeUnit.
constexpr std::array<Unit, TotalTimeUnits> kUnits{{
    {LocIdsVivuVovaze::VivuvovazeTimerUnitMillisecond, &CalendarDuration::Milliseconds},
    {LocIdsVivuVovaze::VivuvovazeTimerUnitSecond, &CalendarDuration::Seconds},
    {LocIdsVivuVovaze::VivuvovazeTimerUnitMinute, &CalendarDuration::Minutes},
    {LocIdsVivuVovaze::VivuvovazeTimerUnitHour, &CalendarDuration::Hours},
    {LocIdsVivuVovaze::VivuvovazeTimerUnitDay, &CalendarDuration::Days},
    {LocIdsVivuVovaze::VivuvovazeTimerUnitWeek, &CalendarDuration::Weeks},
    {LocIdsVivuVovaze::VivuvovazeTimerUnitMonth, &CalendarDuration::Months},
    {LocIdsVivuVovaze::VivuvovazeTimerUnitYear, &CalendarDuration::Years},
}};

// The first digits of the second's fraction.
std::string FractionText(engine::TimeSpan span, int length) {
  std::string digits = span.ToString("ffffff");
  // Cuts without rounding or fills up on the right, as fits a fraction: half a second is "500000",
  // which gives "5" at length 1 and "5000000" at length 7. A negative length counts as 0, as it
  // would otherwise turn into a huge size.
  digits.resize(std::max(length, 0), '0');
  return digits;
}

std::string PaddedText(int value, int length) {
  std::string digits = std::to_string(value);
  // Fills up on the left and never cuts: 5 at length 2 gives "05", 123 stays "123".
  return digits.insert(0, std::max<std::ptrdiff_t>(length - std::ssize(digits), 0), '0');
}

}  // namespace

std::string FormatDisplayTime(engine::TimeSpan span, TimerFormatDisplayTemplate displayTemplate) {
  const TimerFormatDisplayOptions& format = TimerFormatDisplayTemplateDataAccessor::GetTemplate(displayTemplate);
  const CalendarDuration duration = CalendarDuration::FromNowAndSpan(span);
  const TimeUnit topUnit = std::max(duration.GetHighestTimeUnit(), format.minTimeUnit);
  const int length = format.OverrideDefaultUnitStringLength() ? format.UnitStringLength() : DefaultUnitStringLength;
  // Looked up by the unit before it is moved up below: a span whose highest unit is the second
  // uses the options for the second, even if its text begins with the minute.
  const DisplayOptions* forTopUnit = format.overrideMaxDisplayedUnitDisplayOptions.TryGetValue(topUnit);
  const DisplayOptions& options = forTopUnit ? *forTopUnit : format.options;

  // Where the units below the top one are too few, it begins higher up.
  const int slots = options.totalUnitsToDisplay;
  // With three slots and the second (1) on top, it begins at the minute (2), which leaves room for
  // second and millisecond. The upper limit stops at the year.
  const int first = std::min(std::max(static_cast<int>(topUnit), slots - 1), TotalTimeUnits - 1);

  std::string text;
  for (int slot = 0; slot < slots; ++slot) {
    // Keeps the number from going below the millisecond when there are more slots than units.
    const auto unit = static_cast<TimeUnit>(std::max(first - slot, 0));
    const TimerUnitDisplayOptions* own = format.UnitIndividualOptions().TryGetValue(unit);
    if (unit == TimeUnit::Millisecond) {
      text += FractionText(span, length);
    } else {
      // A unit's own options replace the general length: with zeroPad it is at least 2, without it
      // 1, which adds no zeros.
      const int ownLength = own && own->zeroPad ? std::max(length, 2) : 1;
      text += PaddedText(GetTimeUnitValueAsInteger(duration, unit), own ? ownLength : length);
    }
    // Own options win even where they say no, so a unit listed only for its zeroPad loses its
    // initial.
    if (own ? own->appendUnitInitial : options.appendUnitInitials) {
      text += Localization::LocalizationManager::GetText(kUnits.at(static_cast<int>(unit)).initialLocId);
    }
    if (slot == slots - 1 || unit == TimeUnit::Millisecond) continue;
    if (options.spaceSeparateValues) text += ' ';
    if (options.useSeparator) text += options.separator;
  }
  // Removes white space at the end, such as that of a unit's text or of a gap before a fraction of
  // length 0.
  return engine::TrimEnd(text);
}

std::string FormatDisplayTime(double seconds, TimerFormatDisplayTemplate displayTemplate) {
  return FormatDisplayTime(engine::TimeSpan::FromSeconds(seconds), displayTemplate);
}

int GetTimeUnitValueAsInteger(const CalendarDuration& duration, TimeUnit unit) {
  // Checked before the table is read, and it relies on the units being numbered in rising order.
  if (unit < TimeUnit::Second || unit > TimeUnit::Year) throw engine::Error("Cannot convert this unit to an integer");
  return static_cast<int>((duration.*kUnits.at(static_cast<int>(unit)).value)());
}

}  // namespace Zorv::Timing::TimerDisplayFormatHelper
