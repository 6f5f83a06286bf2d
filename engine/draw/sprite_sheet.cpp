/*
 * Looks sprites up in a list by index or by name, and answers null rather than throwing when there
 * is none.
 */
#include "engine/draw/sprite_sheet.h"

#include "engine/types/describe.h"

namespace engine {

std::shared_ptr<Sprite> SpriteSheet::At(int index) const {
  return index >= 0 && index < std::ssize(sprites) ? sprites[index] : nullptr;
}

std::shared_ptr<Sprite> SpriteSheet::Find(std::string_view spriteName) const {
  for (const auto& sprite : sprites) {
    // Entries of the list may be empty, so each is tested before its name is read. Of two sprites
    // with the same name the first is found.
    if (sprite && sprite->Name() == spriteName) return sprite;
  }
  return nullptr;
}

void SpriteSheet::Describe(TypeOf<SpriteSheet>& type) { type.Base<Asset>().Field("sprites", &SpriteSheet::sprites); }
static const Registered<SpriteSheet> registered;

}  // namespace engine
