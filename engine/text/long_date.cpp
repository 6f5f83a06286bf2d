#include "engine/text/long_date.h"

#include <unicode/datefmt.h>

#include <memory>

#include "engine/base/errors.h"

namespace engine {

static icu::Locale LocaleOf(const Culture& culture) { return icu::Locale::createCanonical(culture.name.c_str()); }

static std::string Written(DateTime date, std::unique_ptr<icu::DateFormat> format) {
  if (!format) throw Error("No way to write dates is known for this culture.");
  // The day is the caller's, so no zone may shift it.
  format->setTimeZone(*icu::TimeZone::getGMT());
  icu::UnicodeString text;
  format->format((date - DateTime::UnixEpoch()).TotalMilliseconds(), text);
  std::string utf8;
  return text.toUTF8String(utf8);
}

std::string FormatLongDate(DateTime date, const Culture& culture) {
  using icu::DateFormat;
  return Written(date,
                 std::unique_ptr<DateFormat>(DateFormat::createDateInstance(DateFormat::kLong, LocaleOf(culture))));
}

std::string FormatDateAndTime(DateTime date, const Culture& culture) {
  using icu::DateFormat;
  return Written(date, std::unique_ptr<DateFormat>(DateFormat::createDateTimeInstance(
                           DateFormat::kShort, DateFormat::kMedium, LocaleOf(culture))));
}

}  // namespace engine
