#include "engine/time/time_text.h"

#include "engine/base/errors.h"
#include "engine/time/time_span.h"

namespace engine::detail {

std::vector<PatternPiece> SplitPattern(std::string_view pattern, std::string_view fieldLetters) {
  std::vector<PatternPiece> pieces;
  bool quoted = false;
  for (size_t i = 0; i < pattern.size(); ++i) {
    const char letter = pattern[i];
    if (letter == '\'') {
      quoted = !quoted;
    } else if (letter == '\\') {
      if (++i == pattern.size()) throw Error("The time format ends in a backslash: " + std::string(pattern));
      pieces.push_back({pattern[i], 0});
    } else if (!quoted && fieldLetters.find(letter) != std::string_view::npos) {
      int count = 1;
      for (; i + 1 < pattern.size() && pattern[i + 1] == letter; ++i) ++count;
      pieces.push_back({letter, count});
    } else if (quoted || letter != '%') {
      pieces.push_back({letter, 0});
    }
  }
  return pieces;
}

std::string Padded(int64_t number, int digits) {
  std::string text = std::to_string(number);
  if (std::ssize(text) < digits) text.insert(0, digits - text.size(), '0');
  return text;
}

std::string FractionDigits(int64_t ticks, int digits) {
  std::string text = Padded(std::abs(ticks % TimeSpan::kTicksPerSecond), 7);
  text.resize(digits, '0');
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
  for (; digits < mostDigits && AtDigit(); ++digits) number = number * 10 + TakeDigit();
  if (digits < fewestDigits) failed = true;
  return number;
}

int64_t TimeReader::Fraction() {
  if (!Skip('.')) return 0;
  if (!AtDigit()) failed = true;
  int64_t ticks = 0;
  for (int64_t worth = TimeSpan::kTicksPerSecond / 10; AtDigit(); worth /= 10) ticks += worth * TakeDigit();
  return ticks;
}

int TimeReader::TakeDigit() {
  const int digit = rest.front() - '0';
  rest.remove_prefix(1);
  return digit;
}

}  // namespace engine::detail
