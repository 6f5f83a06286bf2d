#include "engine/text/long_date.h"

#include <unicode/datefmt.h>

#include <memory>

#include "engine/base/errors.h"

namespace engine {

static icu::Locale LocaleOf(const Culture& culture) { return icu::Locale::createCanonical(culture.name.c_str()); }

// Takes the format over.
static std::string Written(DateTime date, icu::DateFormat* made, const Culture& culture) {
  const std::unique_ptr<icu::DateFormat> format(made);
  if (!format) throw Error("No way to write dates is known for " + culture.name);
  // The day is the caller's, so no zone may shift it.
  format->setTimeZone(*icu::TimeZone::getGMT());
  icu::UnicodeString text;
  format->format((date - DateTime::UnixEpoch()).TotalMilliseconds(), text);
  text.findAndReplace(u"\u202F", u" ");  // A narrow blank before "AM", which few fonts know.
  std::string utf8;
  return text.toUTF8String(utf8);
}

std::string FormatLongDate(DateTime date, const Culture& culture) {
  using icu::DateFormat;
  return Written(date, DateFormat::createDateInstance(DateFormat::kLong, LocaleOf(culture)), culture);
}

std::string FormatDateAndTime(DateTime date, const Culture& culture) {
  using icu::DateFormat;
  DateFormat* format = DateFormat::createDateTimeInstance(DateFormat::kShort, DateFormat::kMedium, LocaleOf(culture));
  return Written(date, format, culture);
}

}  // namespace engine
