/*
 * Lends out the places around a station, each to one digger at a time, by taking it off the list
 * until it is given back.
 */
#include "app/gallery/crystal_station.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace app {

using namespace engine;

Ref<Object> CrystalStation::TakePlace(Vec3 near) {
  // Farthest first, so the nearest is last and comes off cheaply. The list must not be empty: ask
  // HasFreePlace() before.
  std::ranges::sort(freePlaces, std::greater{},
                    [&](const Ref<Object>& place) { return Distance(place->Position(), near); });
  const Ref<Object> nearest = Last(freePlaces);
  freePlaces.pop_back();
  return nearest;
}

void CrystalStation::Describe(TypeOf<CrystalStation>& type) {
  type.Base<Component>().Field("places", &CrystalStation::freePlaces);
}
static const Registered<CrystalStation> registered;

}  // namespace app
