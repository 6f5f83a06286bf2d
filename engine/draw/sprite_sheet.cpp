#include "engine/draw/sprite_sheet.h"

namespace engine {

std::shared_ptr<Sprite> SpriteSheet::At(int index) const {
  return index >= 0 && index < std::ssize(sprites) ? sprites[index] : nullptr;
}

std::shared_ptr<Sprite> SpriteSheet::Find(std::string_view spriteName) const {
  for (const auto& sprite : sprites) {
    if (sprite && sprite->name == spriteName) return sprite;
  }
  return nullptr;
}

}  // namespace engine
