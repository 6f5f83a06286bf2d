/*
 * Reads the short form of a size: 120 becomes Fixed with 120 units, "fill" and "fit" set the rule
 * and leave the units at 0, and anything else throws. Auto has no short form.
 */
#include "engine/ui/extent.h"

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

Extent ExtentOf(const Json& json) {
  if (json.IsNumber()) return {Extent::Rule::Fixed, static_cast<float>(json.AsNumber())};
  if (json.IsText() && json.AsText() == "fill") return {Extent::Rule::Fill};
  if (json.IsText() && json.AsText() == "fit") return {Extent::Rule::Fit};
  throw Error("a number, \"fill\" or \"fit\" is expected");
}

}  // namespace

void Extent::Describe(TypeOf<Extent>& type) {
  type.Field("rule", &Extent::rule).Field("units", &Extent::units).ShortForm([](Extent& extent, const Json& json) {
    extent = ExtentOf(json);
  });
}

}  // namespace engine
