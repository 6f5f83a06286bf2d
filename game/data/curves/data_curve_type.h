// A curve as tables write it:  { curve: "Exponential", Min: 10, Max: 1000, MaxLevel: 25 }
#pragma once

#include "engine/types/type_of.h"
#include "game/data/curves/curve_functions.h"

namespace Zorv::Data::Curves {

// The fields take effect through SetFunction, which runs by itself when the curve is read from a file or a remote text.
class DataCurveType {
 public:
  void SetFunction();
  // Before any SetFunction, the largest number.
  double GetValue(float level) const;
  double GetValue(int level) const { return GetValue(static_cast<float>(level)); }

  static void Describe(engine::TypeOf<DataCurveType>& type);

  CurveFunctions::CurveType curve = CurveFunctions::CurveType::LinearInfinite;
  int Min = 0;
  int Max = 0;
  int MaxLevel = 0;
  float Steepness = 0;
  float MidPoint = 0;
  float TailGrowth = 0;
  float Power = 0;
  float Factor = 0;

 private:
  CurveFunctions::ScalingParameters p;
  CurveFunctions::ScalingFunction getValue;
};

}  // namespace Zorv::Data::Curves
