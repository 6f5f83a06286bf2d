/*
 * Describes a layer mask to the type system, with a short form that sets one bit for each listed
 * layer: [0, 5] gives 1 + 32 = 33.
 */
#include "engine/scene/layer_mask.h"

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace engine {

void LayerMask::Describe(TypeOf<LayerMask>& type) {
  type.Field("bits", &LayerMask::bits).ShortForm([](LayerMask& mask, const Json& json) {
    const bool isEverything = json.IsText() && json.AsText() == "Everything";
    mask = isEverything ? Everything() : LayerMask();
    if (isEverything) return;
    for (const Json& layer : json.Items()) {
      // Of() wraps its argument, so unchecked a 32 would quietly become layer 0.
      if (!layer.IsInteger() || layer.AsNumber() < 0 || layer.AsNumber() > 31) throw Error("layers run from 0 to 31");
      mask.bits |= Of(static_cast<int>(layer.AsNumber())).bits;
    }
  });
}

}  // namespace engine
