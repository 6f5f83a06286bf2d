/*
 * Evaluates a curve from a copy of its parameters. SetFunction takes that copy and picks the
 * formula, and GetValue uses only these two, so a field changed later has no effect until
 * SetFunction runs again.
 */
#include "game/data/curves/data_curve_type.h"

#include <limits>

#include "engine/types/describe.h"

namespace Zorv::Data::Curves {

void DataCurveType::SetFunction() {
  // Filled by position, so the order must match ScalingParameters; two swapped ints would still
  // compile.
  p = {Min, Max, MaxLevel, Steepness, MidPoint, TailGrowth, Power, Factor};
  getValue = CurveFunctions::GetFunction(curve);
}

double DataCurveType::GetValue(float level) const {
  return getValue ? getValue(level, p) : std::numeric_limits<double>::max();
}

void DataCurveType::Describe(engine::TypeOf<DataCurveType>& type) {
  type.Field("curve", &DataCurveType::curve)
      .Field("Min", &DataCurveType::Min)
      .Field("Max", &DataCurveType::Max)
      .Field("MaxLevel", &DataCurveType::MaxLevel)
      .Field("Steepness", &DataCurveType::Steepness)
      .Field("MidPoint", &DataCurveType::MidPoint)
      .Field("TailGrowth", &DataCurveType::TailGrowth)
      .Field("Power", &DataCurveType::Power)
      .Field("Factor", &DataCurveType::Factor)
      .AfterRead(&DataCurveType::SetFunction);
}

}  // namespace Zorv::Data::Curves
