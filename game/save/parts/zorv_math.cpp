#include "game/save/parts/zorv_math.h"

#include "game/save/values/save_value_of.h"

namespace Zorv::Helper::ZorvMath {

double CappedValue(Save::SaveValueOf<double>& saveValue) {
  const double capped = Capped(saveValue.Value());
  saveValue.SetValue(capped);
  return capped;
}

int CappedValue(Save::SaveValueOf<int>& saveValue) {
  saveValue.SetValue(saveValue.Value());  // No int is too large, but the assignment marks it as populated.
  return saveValue.Value();
}

}  // namespace Zorv::Helper::ZorvMath
