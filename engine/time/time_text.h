// What the texts of dates and of time spans share: patterns to write by, and digits to read.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine::detail {

// A run of one field letter ("yyyy"), or, with a count of 0, a character that stands for itself.
struct PatternPiece {
  char letter;
  int count;
};

// A backslash or single quotes make a letter stand for itself; "%" only marks a pattern of one letter.
std::vector<PatternPiece> SplitPattern(std::string_view pattern, std::string_view fieldLetters);

std::string Padded(int64_t number, int digits);

// The first digits of the fraction of a second, cut and not rounded.
std::string FractionDigits(int64_t ticks, int digits);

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
