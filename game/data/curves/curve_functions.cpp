/*
 * Turns a level into a value by one of sixteen formulas, which GetFunction picks from a table by
 * the number of the curve type. The formulas keep no state: whatever they need comes in with the
 * level and the parameters. Those that interpolate share the helpers for range, steps and progress
 * and need a MaxLevel above 1, since they divide by a term that is 0 at 1. Levels aren't clamped,
 * so a level above MaxLevel carries on along the curve.
 */
#include "game/data/curves/curve_functions.h"

#include <array>
#include <cmath>
#include <cstdint>
#include <string>
#include <utility>

#include "engine/base/errors.h"

namespace Zorv::Data::Curves::CurveFunctions {
namespace {

using Parameters = const ScalingParameters&;

float Min(Parameters p) { return static_cast<float>(p.Min); }
float Max(Parameters p) { return static_cast<float>(p.Max); }
// Subtracts in 64 bits, because the difference of two ints may not fit an int: from -2000000000 to
// 2000000000 it is 4000000000.
float Range(Parameters p) { return static_cast<float>(std::int64_t{p.Max} - p.Min); }
float Steps(Parameters p) { return static_cast<float>(std::int64_t{p.MaxLevel} - 1); }
float LogOfMaxLevel(Parameters p) { return std::log(static_cast<float>(p.MaxLevel)); }
// From 0 at level 1 to 1 at the top level.
float Progress(float level, Parameters p) { return (level - 1) / Steps(p); }
// Exactly 2 at MidPoint, which puts a sigmoid at half its height there. With a positive Steepness
// it nears 1 far above MidPoint, and the curve nears its cap.
float SigmoidDivisor(float level, Parameters p) { return 1 + std::exp(-p.Steepness * (level - p.MidPoint)); }

double Logarithm(double value, double base) {
  // Base 1 would mean a division by log 1, which is 0. The NaN given instead makes
  // PowerMultiplicative NaN at levels above 1.
  if (base == 1 || (base == 0 && value != 1)) return std::nan("");
  return std::log(value) / std::log(base);
}

float LinearInfinite(float level, Parameters p) { return p.Factor * level + Min(p); }
float Linear(float level, Parameters p) { return (level - 1) * Range(p) / Steps(p) + Min(p); }
float Quadratic(float level, Parameters p) { return level * level * p.Factor + Min(p); }
float Cubic(float level, Parameters p) { return level * level * level * p.Factor + Min(p); }
float ExponentialInfinite(float level, Parameters p) { return std::pow(p.Power, level) * Min(p); }
// Grows by the same ratio at each level, so Min can't be 0. From 10 to 1000 over 3 levels it gives
// 10, 100 and 1000.
float Exponential(float level, Parameters p) { return std::pow(Max(p) / Min(p), Progress(level, p)) * Min(p); }
float LogInfinite(float level, Parameters p) { return std::log(level) * Min(p); }
float Log(float level, Parameters p) { return std::log(level) * Range(p) / LogOfMaxLevel(p) + Min(p); }
float Power(float level, Parameters p) { return p.Factor * std::pow(level, p.Power); }

// Starts at Min, but doesn't end at Max.
float PowerMultiplicative(float level, Parameters p) {
  // With Min 2, Max 8 and MaxLevel 4 the exponent is 3 / ln 4, so level 4 gives e^3 * 2, about
  // 40.17.
  return std::pow(level, static_cast<float>(Logarithm(p.Max, p.Min)) / LogOfMaxLevel(p)) * Min(p);
}

float PowerInterpolated(float level, Parameters p) { return std::pow(Progress(level, p), p.Power) * Range(p) + Min(p); }

float Fibonacci(float level, Parameters p) {
  if (level <= 1) return level;
  double previous = 0;
  double current = 1;
  // Level 7.5 counts as 7: six rounds bring current to 13. The loop ends early once current is
  // infinite, as further rounds couldn't change it.
  for (float n = 2; n <= level && std::isfinite(current); ++n) previous = std::exchange(current, current + previous);
  return p.Factor * static_cast<float>(current);
}

float Sigmoid(float level, Parameters p) { return Max(p) / SigmoidDivisor(level, p); }
float SigmoidCaps(float level, Parameters p) { return Range(p) / SigmoidDivisor(level, p) + Min(p); }
float SigmoidInfinite(float level, Parameters p) { return (level - 1) * p.TailGrowth + SigmoidCaps(level, p); }
float Sqrt(float level, Parameters p) { return std::sqrt(Progress(level, p)) * Range(p) + Min(p); }

// In the order of CurveType.
constexpr std::array kFormulas{&LinearInfinite,
                               &Linear,
                               &Quadratic,
                               &Cubic,
                               &ExponentialInfinite,
                               &Exponential,
                               &LogInfinite,
                               &Log,
                               &Power,
                               &PowerMultiplicative,
                               &PowerInterpolated,
                               &Fibonacci,
                               &Sigmoid,
                               &SigmoidCaps,
                               &SigmoidInfinite,
                               &Sqrt};

}  // namespace

ScalingFunction GetFunction(CurveType curveType) {
  const int number = static_cast<int>(curveType);
  if (number >= 0 && number < std::ssize(kFormulas)) return kFormulas[number];
  // Takes the number by value, because the function outlives this call. The error comes when the
  // curve is used, not when it is chosen.
  return [number](float, Parameters) -> double {
    throw engine::Error("The curve type " + std::to_string(number) + " is out of range.");
  };
}

}  // namespace Zorv::Data::Curves::CurveFunctions
