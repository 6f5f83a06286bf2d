/*
 * Replaces each pattern in a text by a date or a word until none is left. Both rest on a Beat, a
 * first moment close to the start of Unix time and a distance in days: DateOf takes its latest
 * moment, while WordOf chooses by the number of beats and checks the latest one for feasts. The
 * groups of a match travel as one list, `words`: day, interval, time, shift and choices.
 */
#include "services/remote_config/relative_dates.h"

#include <algorithm>
#include <cmath>

#include "engine/text/format.h"
#include "engine/text/regex.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"

namespace services {
namespace {

using engine::DateTime;
using engine::Format;
using engine::TimeSpan;

// The day on which Unix time began was a Thursday.
constexpr std::string_view kWeekdays[] = {"thursday", "friday", "saturday", "sunday", "monday", "tuesday", "wednesday"};

constexpr std::string_view kMonths[] = {"january", "february", "march",     "april",   "may",      "june",
                                        "july",    "august",   "september", "october", "november", "december"};

// Moments that lie so many days apart.
struct Beat {
  // How many have passed since the first.
  int Count(DateTime now) const { return static_cast<int>(std::floor((now - first).TotalDays() / daysApart)); }
  // Adds whole days, so the time of day stays that of `first`. As Count rounds down, 07:59 on a
  // Thursday still belongs to the beat of the Thursday before at 08:00.
  DateTime Latest(DateTime now) const { return first.AddDays(Count(now) * static_cast<double>(daysApart)); }

  DateTime first;
  int daysApart = 1;
};

// From the day, how many of them, and the time.
Beat BeatOf(const std::vector<std::string>& words) {
  const std::string& day = words[0];
  const int every = engine::ParseInt(words[1]).value_or(1);
  const auto weekday = std::ranges::find(kWeekdays, day);
  const bool isDaily = weekday == std::end(kWeekdays);
  // The position in kWeekdays is the number of days after 1 January 1970: "monday" is at 4, which
  // gives 5 January. "today" isn't in the list and starts on the first day itself.
  const DateTime first = DateTime::UnixEpoch().AddDays(isDaily ? 0 : static_cast<double>(weekday - kWeekdays)) +
                         TimeSpan::Parse(words[2] + ":00");
  // "thursday/4" lies 28 days apart and "today/4" 4 days. An interval of 0 becomes 1, since Count
  // divides by the distance.
  return {first, std::max(every, 1) * (isDaily ? 1 : 7)};
}

DateTime DateOf(const std::vector<std::string>& words, DateTime now) {
  const DateTime latest = BeatOf(words).Latest(now);
  return words[3].empty() ? latest : latest + TimeSpan::Parse(words[3]);
}

// Whether the week has one of these days in it: "december 24-31", or the whole month.
bool HoldsFeast(DateTime start, TimeSpan length, const std::string& feast) {
  const std::vector<std::string> words = engine::Split(feast, " ");
  // A word that is no month gives 13, which no day matches.
  const auto month = static_cast<int>(std::ranges::find(kMonths, words[0]) - std::begin(kMonths)) + 1;
  // A single day such as "14" is both front and back, and so a range of one day.
  const std::vector<std::string> days = engine::Split(words.size() > 1 ? words[1] : "1-31", "-");
  const int first = engine::ParseInt(days.front()).value_or(1);
  const int last = engine::ParseInt(days.back()).value_or(31);
  // A week from a Thursday covers the dates up to Wednesday; the next Thursday belongs to the next
  // beat, even before the hour of the change.
  for (DateTime day = start.Date(); day < start.Date() + length; day = day.AddDays(1)) {
    if (day.Month() == month && day.Day() >= first && day.Day() <= last) return true;
  }
  return false;
}

std::string WordOf(const std::vector<std::string>& words, DateTime now) {
  const Beat beat = BeatOf(words);
  std::vector<std::string> choices;
  for (const std::string& choice : engine::Split(words[4], "|")) {
    const std::vector<std::string> parts = engine::Split(engine::Trim(choice), "@");
    // The first feast that falls in the beat wins at once. One that doesn't is left out of the
    // choices, so it takes no turn among the ordinary words.
    if (parts.size() == 1)
      choices.push_back(parts[0]);
    else if (HoldsFeast(beat.Latest(now), TimeSpan::FromDays(beat.daysApart), parts[1]))
      return parts[0];
  }
  // On 2026-12-31 at 08:00, 2974 weeks have passed since the first Thursday, so of two words the
  // first is chosen. Weeks with a feast count as well.
  return choices.empty() ? "" : choices[beat.Count(now) % choices.size()];
}

std::string AsJson(DateTime date) {
  return Format(R"({{"year":{0},"month":{1},"day":{2},"hour":{3},"minute":{4},"second":{5}}})", date.Year(),
                date.Month(), date.Day(), date.Hour(), date.Minute(), date.Second());
}

}  // namespace

std::string FillInDates(std::string text, DateTime now) {
  static const engine::Regex pattern(
      R"(<(today|(?:mon|tues|wednes|thurs|fri|satur|sun)day)(?:/(\d+))? (\d\d:\d\d)(?: \+ (\d[\d.:]*))?(?:: ([^<>]+))?>)");
  // A word can't hold < or >, so a replacement brings in no brackets of its own and the loop comes
  // to an end.
  while (const auto match = pattern.FirstMatch(text)) {
    if (!match->groups[4].empty()) {
      text = engine::Replace(text, match->text, WordOf(match->groups, now));
      continue;
    }
    const DateTime date = DateOf(match->groups, now);
    // The quoted form has to go first, as it takes its quotes along. The other way round, a JSON
    // object would end up within quotes.
    text = engine::Replace(text, "\"" + match->text + "\"", "\"" + date.ToString("yyyy-MM-ddTHH:mm:ss") + "Z\"");
    text = engine::Replace(text, match->text, AsJson(date));
  }
  return text;
}

}  // namespace services
