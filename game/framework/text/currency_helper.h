// Amounts as the game writes them everywhere: "999", "1.50k", "12.3m", "123AB".
#pragma once

#include <optional>
#include <string>

namespace Zorv::Helper::CurrencyHelper {

// From 10^249 on there is no suffix left, and it is written with an exponent.
std::string CurrencyToString(double amount);
inline std::string AsCurrency(double amount) { return CurrencyToString(amount); }
// "3/10", "2.5/10", "1.20k/1.50k": the number on the right is spelt as in the task's own text.
std::string ProgressToString(float done, float required);

struct Thousands {
  double quotient = 0;  // Below 1000.
  int divisions = 0;
};

// None when it would take as many divisions as there are suffixes, the empty one included.
std::optional<Thousands> DivideIntoThousands(double amount, int suffixCount);

}  // namespace Zorv::Helper::CurrencyHelper
