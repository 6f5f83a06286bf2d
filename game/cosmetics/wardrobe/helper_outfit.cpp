/*
 * Holds one source for the whole program and passes each question on to it; without one, slots
 * count as empty.
 */
#include "game/cosmetics/wardrobe/helper_outfit.h"

namespace Gameplay::Cosmetics {

static constinit engine::Static<HelperOutfit::Source> outfit;

std::optional<HelperOutfit::Item> HelperOutfit::ItemIn(std::string_view slotId) {
  return *outfit ? (*outfit)(slotId) : std::nullopt;
}

void HelperOutfit::SetSource(Source source) { *outfit = std::move(source); }

}  // namespace Gameplay::Cosmetics
