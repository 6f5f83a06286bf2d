// Ways in which a cost, a reward or a duration grows with a level.
#pragma once

#include <functional>

namespace Zorv::Data::Curves::CurveFunctions {

enum class CurveType {
  LinearInfinite,
  Linear,
  Quadratic,
  Cubic,
  ExponentialInfinite,
  Exponential,
  LogInfinite,
  Log,
  Power,
  PowerMultiplicative,
  PowerInterpolated,
  Fibonacci,
  Sigmoid,
  SigmoidCaps,
  SigmoidInfinite,
  Sqrt,
};

// Each curve reads only some of them.
struct ScalingParameters {
  int Min = 0;  // The value at level 1 of a curve that interpolates; otherwise a base or an offset.
  int Max = 0;  // The value at MaxLevel, or a cap.
  int MaxLevel = 0;
  float Steepness = 0;
  float MidPoint = 0;
  float TailGrowth = 0;
  float Power = 0;
  float Factor = 0;
};

// Computes in single precision.
using ScalingFunction = std::function<double(float level, const ScalingParameters& p)>;

// For a value that is no curve, a function whose call is an error.
ScalingFunction GetFunction(CurveType curveType);

}  // namespace Zorv::Data::Curves::CurveFunctions
