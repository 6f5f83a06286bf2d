/*
 * Checks the curve formulas against fixed numbers, and then how a curve object takes over its
 * fields. The formulas are reached through GetFunction, so a table entry out of step with the enum
 * shows up as a wrong value.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <limits>

#include "engine/base/errors.h"
#include "game/data/curves/data_curve_type.h"

namespace Zorv::Data::Curves {
namespace {

using CurveFunctions::CurveType;
using CurveFunctions::GetFunction;
using enum CurveType;

TEST(CurveFunctionsTest, EachCurveFollowsItsFormula) {
  // Unnamed parameters stand in the order Min, Max, MaxLevel. For example, Linear with 10, 100, 10
  // at level 5 gives 4 * 90 / 9 + 10 = 50.
  const struct {
    CurveType curve;
    CurveFunctions::ScalingParameters parameters;
    float level;
    double value;
  } cases[] = {
      {LinearInfinite, {.Min = 5, .Factor = 2}, 4, 13},
      {Linear, {10, 100, 10}, 5, 50},
      {Quadratic, {.Min = 1, .Factor = 2}, 3, 19},
      {Cubic, {.Min = 1, .Factor = 2}, 3, 55},
      {ExponentialInfinite, {.Min = 3, .Power = 2}, 4, 48},
      {Exponential, {3, 100, 2}, 2, 100},
      {LogInfinite, {.Min = 10}, 2, 6.93},
      {Log, {0, 100, 100}, 10, 50},
      {Power, {.Power = 3, .Factor = 5}, 2, 40},
      {PowerMultiplicative, {2, 8, 4}, 4, 40.17},
      {PowerInterpolated, {.Max = 100, .MaxLevel = 11, .Power = 2}, 6, 25},
      {Fibonacci, {.Factor = 2}, 1, 1},
      {Fibonacci, {.Factor = 2}, 1.5, 2},
      {Fibonacci, {.Factor = 2}, 2, 2},
      {Fibonacci, {.Factor = 2}, 7.5, 26},
      {Sigmoid, {.Min = 20, .Max = 100, .Steepness = 1, .MidPoint = 5}, 6, 73.11},
      {SigmoidCaps, {.Min = 20, .Max = 100, .Steepness = 1, .MidPoint = 5}, 5, 60},
      {SigmoidInfinite, {.Min = 20, .Max = 100, .Steepness = 1, .MidPoint = 5, .TailGrowth = 3}, 5, 72},
      {Sqrt, {0, 100, 5}, 2, 50},
  };
  for (const auto& [curve, parameters, level, value] : cases) {
    // The tolerance covers both single precision and expected values that are rounded to two
    // decimals. The curve's number tells which row failed.
    EXPECT_NEAR(GetFunction(curve)(level, parameters), value, 0.01) << "curve " << static_cast<int>(curve);
  }
  // NaN equals nothing, itself included, so this case can't be a row of the table.
  EXPECT_TRUE(std::isnan(GetFunction(PowerMultiplicative)(2, {1, 8, 4})));
  // The last curve, Sqrt, is number 15, so 16 is the first number past the table.
  const auto noCurve = GetFunction(static_cast<CurveType>(16));
  EXPECT_THAT([&] { noCurve(1, {}); }, testing::ThrowsMessage<engine::Error>(testing::HasSubstr("16")));
}

TEST(CurveFunctionsTest, FieldsTakeEffectThroughSetFunction) {
  DataCurveType curve;
  curve.Factor = 2;
  EXPECT_EQ(curve.GetValue(3), std::numeric_limits<double>::max());
  curve.SetFunction();
  // Without another SetFunction the old factor stays in force: 2 * 3 + 0 = 6, not 15.
  curve.Factor = 5;
  EXPECT_EQ(curve.GetValue(3), 6);
}

}  // namespace
}  // namespace Zorv::Data::Curves
