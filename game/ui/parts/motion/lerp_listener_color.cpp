/*
 * Registers the colour listener with the engine, adding no fields to those of its base.
 */
#include "game/ui/parts/motion/lerp_listener_color.h"

#include "engine/types/describe.h"

namespace Zorv::General {

void LerpListenerColor::Describe(engine::TypeOf<LerpListenerColor>& type) { type.Base<LerpListener>(); }
static const engine::Registered<LerpListenerColor> registered;

}  // namespace Zorv::General
