/*
 * Lists the fields of a floor box and of a floor by name for their type descriptions; a new field
 * has to be added here too.
 */
#include "engine/navigation/floor_data.h"

#include "engine/types/describe.h"

namespace engine {

void FloorBox::Describe(TypeOf<FloorBox>& type) {
  type.Field("center", &FloorBox::center).Field("size", &FloorBox::size).Field("area", &FloorBox::area);
}

void FloorData::Describe(TypeOf<FloorData>& type) {
  type.Field("boxes", &FloorData::boxes)
      .Field("cellSize", &FloorData::cellSize)
      .Field("clearance", &FloorData::clearance);
}

}  // namespace engine
