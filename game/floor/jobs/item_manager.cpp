/*
 * Makes ItemManager known to the engine's type system, with no fields to fill.
 */
#include "game/floor/jobs/item_manager.h"

#include "engine/types/describe.h"

namespace Gameplay {

void ItemManager::Describe(engine::TypeOf<ItemManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<ItemManager> registered;

}  // namespace Gameplay
