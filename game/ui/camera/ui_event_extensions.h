// Asks what of the interface lies under the pointer.
#pragma once

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/layer_mask.h"
#include "engine/scene/object.h"
#include "engine/ui/ui_hits.h"

namespace UiEventExtensions {

inline bool IsPointerOverObjectInLayers(engine::LayerMask mask) {
  return std::ranges::any_of(engine::UiHitsAt(engine::Input::PointerPosition()),
                             [mask](const engine::Object* hit) { return mask.Contains(hit->Layer()); });
}

}  // namespace UiEventExtensions
