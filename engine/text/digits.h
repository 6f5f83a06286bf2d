// A number as its decimal digits: the form in which number formats round it and lay it out.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

struct Culture;

class Digits {
 public:
  // From a finite number in invariant text, such as "-12.50" or "1.25e+01".
  explicit Digits(std::string_view text);

  // What has been rounded to zero has no sign.
  bool IsNegative() const { return negative && !digits.empty(); }
  // The power of ten of the first digit; 0 for zero.
  int Exponent() const { return digits.empty() ? 0 : point - 1; }

  void MultiplyByPowerOfTen(int power) { point += power; }
  // Halves go away from zero.
  void RoundToDecimals(int decimals);

  // The digits before and after the point, filled up with zeros to at least `count`.
  std::string Whole(int count) const;
  std::string Fraction(int count) const;

 private:
  void DropTrailingZeros();

  bool negative = false;
  std::string digits;  // Without zeros at either end.
  int point = 0;       // The number is 0.digits times ten to this power.
};

// Whether the culture puts a group separator before the last `digitsAfter` whole digits.
bool EndsGroup(const Culture& culture, int digitsAfter);
// The whole part of a number without its group separators; none when one stands where it doesn't belong.
std::optional<std::string> WithoutGroups(std::string_view whole, const Culture& culture);

}  // namespace engine
