/*
 * Registers the pointer component with the engine, describing no fields or operations of its own.
 */
#include "game/ui/parts/triggers/custom_pointer_input.h"

#include "engine/types/describe.h"

namespace Game::UI {

void CustomPointerInput::Describe(engine::TypeOf<CustomPointerInput>& type) { type.Base<engine::Component>(); }
static const engine::Registered<CustomPointerInput> registered;

}  // namespace Game::UI
