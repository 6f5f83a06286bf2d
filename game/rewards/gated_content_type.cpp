/*
 * Marks GatedContentType as flags, so that values combine: Spells and Cosmetics give 10.
 */
#include "game/rewards/gated_content_type.h"

#include "engine/types/describe.h"

namespace Gameplay::Castle {

void Describe(engine::TypeOf<GatedContentType>& type) { type.Flags(); }

}  // namespace Gameplay::Castle
