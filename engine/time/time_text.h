// What the texts of dates and of time spans share: patterns to write by, and digits to read.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace engine::detail {

// Writes a moment or a span by a pattern such as "yyyy-MM-dd". `valueOf` gives the number that a run of one of the
// letters stands for; a run of "f" is the first digits of the fraction of a second, cut and not rounded. A backslash or
// single quotes make a letter stand for itself; "%" only marks a pattern of one letter.
std::string WritePattern(std::string_view pattern, int64_t ticks, std::string_view letters,
                         const std::function<int(char letter, int count)>& valueOf);

// Takes a text apart from the left. After the first thing that isn't as expected, ReadAll stays false.
class TimeReader {
 public:
  explicit TimeReader(std::string_view text) : rest(text) {}

  bool Skip(char character);
  void Expect(char character);
  int Number(int fewestDigits, int mostDigits);
  // The ticks of a fraction such as ".25"; 0 where none follows.
  int64_t Fraction();
  bool ReadAll() const { return !failed && rest.empty(); }

 private:
  bool AtDigit() const { return !rest.empty() && rest.front() >= '0' && rest.front() <= '9'; }
  int TakeDigit();

  std::string_view rest;
  bool failed = false;
};

}  // namespace engine::detail
