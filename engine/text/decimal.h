// An exact decimal number for real money: 96 bits of digits, a sign, and up to 28 places after the point.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// It remembers its places (1.50 is written so) but compares by value (1.50 equals 1.5).
class Decimal {
 public:
  Decimal() = default;
  explicit Decimal(std::int64_t whole);

  // Reads plain invariant text, "-12.50"; for prices see ParseMoney. Places that don't fit are rounded off.
  // None when the text is no number or the number is too large.
  static std::optional<Decimal> Parse(std::string_view text);

  // To as many places as fit. Dividing by zero is an engine::Error.
  Decimal operator/(int divisor) const;
  // Halves go to the even neighbour.
  Decimal Round(int decimals) const;

  // Plain invariant text; FormatNumber and FormatMoney write it for the player.
  std::string ToString() const;

  std::weak_ordering operator<=>(const Decimal& other) const;
  bool operator==(const Decimal& other) const { return *this <=> other == 0; }

 private:
  using Units = unsigned __int128;

  Decimal(Units units, int places, bool negative) : units(units), places(places), negative(negative && units != 0) {}

  Units units = 0;  // Of the last place.
  int places = 0;
  bool negative = false;
};

}  // namespace engine
