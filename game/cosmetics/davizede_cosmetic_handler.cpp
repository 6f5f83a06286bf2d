/*
 * Describes the handler to the engine as a component without fields of its own, and registers it.
 */
#include "game/cosmetics/davizede_cosmetic_handler.h"

#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

void DavizedeCosmeticHandler::Describe(engine::TypeOf<DavizedeCosmeticHandler>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<DavizedeCosmeticHandler> registered;

}  // namespace Gameplay::Cosmetics
