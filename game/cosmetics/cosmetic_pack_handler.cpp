/*
 * Describes CosmeticPackHandler to the engine as a kind of Component and registers it during
 * static initialisation.
 */
#include "game/cosmetics/cosmetic_pack_handler.h"

#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

void CosmeticPackHandler::Describe(engine::TypeOf<CosmeticPackHandler>& type) { type.Base<engine::Component>(); }
static const engine::Registered<CosmeticPackHandler> registered;

}  // namespace Gameplay::Cosmetics
