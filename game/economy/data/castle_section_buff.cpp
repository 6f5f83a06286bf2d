/*
 * Names the two fields of a section buff so that the type system can reach them.
 */
#include "game/economy/data/castle_section_buff.h"

#include "engine/types/describe.h"

namespace Gameplay::Castle {

void CastleSectionBuff::Describe(engine::TypeOf<CastleSectionBuff>& type) {
  type.Field("buffId", &CastleSectionBuff::buffId).Field("magnitude", &CastleSectionBuff::magnitude);
}

}  // namespace Gameplay::Castle
