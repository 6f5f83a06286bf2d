// Reads the tables of packs and rarities.
#pragma once

#include <memory>
#include <string>

#include "engine/math/color.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Cosmetics {

struct RarityDefinition {
  std::shared_ptr<engine::Sprite> backgroundSprite;
  engine::Color rarityColor;
};

// TODO(cosmetics): there are no such tables.
class PackDataAccessor {
 public:
  // Of a pack or an egg.
  static std::shared_ptr<engine::Sprite> GetPackIcon(const std::string& /*packId*/) { return nullptr; }
  static const RarityDefinition* TryGetRarityDefinition(const std::string& /*rarity*/) { return nullptr; }
};

}  // namespace Gameplay::Cosmetics
