// The cards of one pack.
#pragma once

#include <memory>
#include <string>

#include "game/cosmetics/data/cosmetic_pack_set.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Packs {

// One item of a pack, however many copies of it there are.
struct CardData {
  std::shared_ptr<engine::Sprite> Icon() const;
  std::string Rarity() const;
  std::string Name() const;

  std::string id;
  int count = 0;
  Cosmetics::CosmeticPackSet set{};

  static void Describe(engine::TypeOf<CardData>& type);
};

struct PackContents {
  // A further card of an item adds to that item's count.
  void AddCard(const std::string& id, int count, Cosmetics::CosmeticPackSet set);
  // Counts different items, not their copies.
  int Count() const { return contents.Count(); }

  Zorv::Serialization::SerializableDictionary<std::string, CardData> contents;

  static void Describe(engine::TypeOf<PackContents>& type);
};

}  // namespace Gameplay::Packs

namespace Gameplay::Cosmetics {

using Packs::CardData;
using Packs::PackContents;

}  // namespace Gameplay::Cosmetics
