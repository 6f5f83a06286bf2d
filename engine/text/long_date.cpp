#include "engine/text/long_date.h"

#include <unicode/datefmt.h>

#include <memory>

#include "engine/base/errors.h"

namespace engine {

std::string FormatLongDate(DateTime date, const Culture& culture) {
  const icu::Locale locale = icu::Locale::createCanonical(culture.name.c_str());
  const std::unique_ptr<icu::DateFormat> format(icu::DateFormat::createDateInstance(icu::DateFormat::kLong, locale));
  if (!format) throw Error("No way to write dates is known for " + culture.name);
  // The day is the caller's, so no zone may shift it.
  format->setTimeZone(*icu::TimeZone::getGMT());
  icu::UnicodeString text;
  format->format((date - DateTime::UnixEpoch()).TotalMilliseconds(), text);
  std::string utf8;
  return text.toUTF8String(utf8);
}

}  // namespace engine
