// Remembers which cosmetics an event's ladder has named as prizes, so that they stay what they were shown as.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/save/values/save_value_dictionary.h"

namespace Gameplay::Events::LadderCosmetics {

// By rarity, in the order of their offsets. An empty text is a free place.
using Saved = Zorv::Save::SaveValueDictionary<std::string, std::vector<std::string>>;

std::optional<std::string> TryGetItem(Saved& items, const std::string& rarity, int offset);
void RegisterItem(Saved& items, const std::string& rarity, int offset, const std::string& cosmeticId);

}  // namespace Gameplay::Events::LadderCosmetics
