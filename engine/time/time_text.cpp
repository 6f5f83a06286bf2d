/*
 * Holds the writer and the reader behind the texts of DateTime and TimeSpan. The writer goes
 * through the pattern once, asks the caller for each component and works out the decimals itself.
 * The reader notes a failure and goes on, so its results count only once ReadAll has said yes.
 */
#include "engine/time/time_text.h"

#include "engine/base/errors.h"
#include "engine/time/time_span.h"

namespace engine::detail {

static std::string Padded(int64_t number, int digits) {
  std::string text = std::to_string(number);
  if (std::ssize(text) < digits) text.insert(0, digits - text.size(), '0');
  return text;
}

static std::string FractionDigits(int64_t ticks, int digits) {
  // One tick is the seventh decimal. The remainder is taken before abs, because INT64_MIN has no
  // positive counterpart.
  std::string text = Padded(std::abs(ticks % TimeSpan::kTicksPerSecond), 7);
  text.resize(digits, '0');
  return text;
}

std::string WritePattern(std::string_view pattern, int64_t ticks, std::string_view letters,
                         const std::function<int(char letter, int count)>& valueOf) {
  std::string text;
  bool quoted = false;
  for (size_t i = 0; i < pattern.size(); ++i) {
    const char letter = pattern[i];
    if (letter == '\'') {
      quoted = !quoted;
    } else if (letter == '\\') {
      if (++i == pattern.size()) throw Error("The time format ends in a backslash: " + std::string(pattern));
      text += pattern[i];
    } else if (!quoted && (letter == 'f' || letters.find(letter) != std::string_view::npos)) {
      int count = 1;
      // Stops on the run's last letter, as the outer loop steps past it.
      for (; i + 1 < pattern.size() && pattern[i + 1] == letter; ++i) ++count;
      text += letter == 'f' ? FractionDigits(ticks, count) : Padded(valueOf(letter, count), count);
    } else if (quoted || letter != '%') {
      text += letter;
    }
  }
  return text;
}

bool TimeReader::Skip(char character) {
  if (!rest.starts_with(character)) return false;
  rest.remove_prefix(1);
  return true;
}

void TimeReader::Expect(char character) {
  if (!Skip(character)) failed = true;
}

int TimeReader::Number(int fewestDigits, int mostDigits) {
  int number = 0;
  int digits = 0;
  // Stopping at mostDigits leaves later digits unread, so "0230" splits into 02 and 30.
  for (; digits < mostDigits && AtDigit(); ++digits) number = number * 10 + TakeDigit();
  if (digits < fewestDigits) failed = true;
  return number;
}

int64_t TimeReader::Fraction() {
  if (!Skip('.')) return 0;
  if (!AtDigit()) failed = true;
  int64_t ticks = 0;
  // After the seventh digit worth is 0, so further digits are read but add nothing: ".123456789"
  // gives 1,234,567.
  for (int64_t worth = TimeSpan::kTicksPerSecond / 10; AtDigit(); worth /= 10) ticks += worth * TakeDigit();
  return ticks;
}

int TimeReader::TakeDigit() {
  const int digit = rest.front() - '0';
  rest.remove_prefix(1);
  return digit;
}

}  // namespace engine::detail
