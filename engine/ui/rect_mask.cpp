/*
 * Registers the type with its base alone, without fields or operations.
 */
#include "engine/ui/rect_mask.h"

#include "engine/types/describe.h"

namespace engine {

void RectMask::Describe(TypeOf<RectMask>& type) { type.Base<UiComponent>(); }
static const Registered<RectMask> registered;

}  // namespace engine
