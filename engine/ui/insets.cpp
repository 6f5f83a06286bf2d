/*
 * Describes the four sides as fields, and adds a short form that reads them from one number or a
 * list.
 */
#include "engine/ui/insets.h"

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

void ReadShortForm(Insets& insets, const Json& json) {
  const Json::List sides = json.IsList() ? json.Items() : Json::List{json};
  if (sides.size() != 1 && sides.size() != 2 && sides.size() != 4) throw Error("1, 2 or 4 numbers are expected");
  // The index wraps around: [8] gives 8 four times, [8, 4] gives 8, 4, 8, 4. Three numbers are
  // refused above, as the bottom would repeat the left.
  const auto side = [&](size_t index) { return static_cast<float>(sides[index % sides.size()].AsNumber()); };
  insets = {side(0), side(1), side(2), side(3)};
}

}  // namespace

void Insets::Describe(TypeOf<Insets>& type) {
  type.Field("left", &Insets::left)
      .Field("top", &Insets::top)
      .Field("right", &Insets::right)
      .Field("bottom", &Insets::bottom)
      .ShortForm(&ReadShortForm);
}

}  // namespace engine
