// Keeps amounts finite, so that an overflow never reaches a wallet or a save.
#pragma once

#include <cmath>
#include <limits>

#include "engine/math/scalar.h"

namespace Zorv::Save {
template <class T>
class SaveValueOf;
}

namespace Zorv::Helper::ZorvMath {

// Not-a-number and both infinities become the largest double.
inline double Capped(double value) { return std::isfinite(value) ? value : std::numeric_limits<double>::max(); }
// Halves go to the even number.
inline double RoundAndCap(double value) { return engine::RoundHalfEven(Capped(value)); }
inline double FloorAndCap(double value) { return std::floor(Capped(value)); }

// Writes the capped value back, and gives it.
double CappedValue(Save::SaveValueOf<double>& saveValue);
int CappedValue(Save::SaveValueOf<int>& saveValue);

}  // namespace Zorv::Helper::ZorvMath
