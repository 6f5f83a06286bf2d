/*
 * Describes the section's state and anchor to the engine by name, and registers the type while
 * static objects are being constructed.
 */
#include "game/rewards/castle/castle_section.h"

#include "engine/types/describe.h"

namespace Gameplay::Castle {

void CastleSection::Describe(engine::TypeOf<CastleSection>& type) {
  type.Base<engine::Component>()
      .Field("currentState", &CastleSection::currentState)
      .Field("displayAnchor", &CastleSection::displayAnchor);
}
static const engine::Registered<CastleSection> castleSection;

}  // namespace Gameplay::Castle
