// Sprites that a text can show between its letters, by number or by name.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/draw/sprite.h"

namespace engine {

class SpriteSheet : public Asset {
 public:
  // None when there is no such sprite.
  std::shared_ptr<Sprite> At(int index) const;
  // By the sprite's own name, without its folders.
  std::shared_ptr<Sprite> Find(std::string_view spriteName) const;

  static void Describe(TypeOf<SpriteSheet>& type);

  std::vector<std::shared_ptr<Sprite>> sprites;
};

}  // namespace engine
