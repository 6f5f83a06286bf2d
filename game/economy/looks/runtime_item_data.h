// The twelve looks that a product can have.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"

namespace Gameplay::Economy {

struct ItemData {
  std::string itemId;    // A visual id, such as "product07".
  std::string itemName;  // For tools: the player reads CurrentLevelPropertiesAccessor::GetProductName.
  std::shared_ptr<engine::Sprite> itemSprite;
  engine::Ref<engine::Object> itemModelTemplate;
  engine::Ref<engine::Object> itemSpawnerTemplate;
  engine::Ref<engine::Object> itemSignTemplate;
  bool spawnerShouldFaceInteractPoint = false;

  static void Describe(engine::TypeOf<ItemData>& type);
};

// "Runtime/RuntimeItemData". A field of an id that has no entry is empty, with an error in the log.
class RuntimeItemData : public engine::Asset {
 public:
  using Template = engine::Ref<engine::Object>;

  const std::vector<ItemData>& Items() const { return items; }
  void SetItems(std::vector<ItemData> value) { items = std::move(value); }
  // The first with that id, or none.
  const ItemData* GetItemData(std::string_view itemId) const;

  const std::string& GetItemName(std::string_view itemId) const { return Expected(itemId).itemName; }
  std::shared_ptr<engine::Sprite> GetItemSprite(std::string_view itemId) const { return Expected(itemId).itemSprite; }
  Template GetItemModelTemplate(std::string_view itemId) const { return Expected(itemId).itemModelTemplate; }
  Template GetItemSpawnerTemplate(std::string_view itemId) const { return Expected(itemId).itemSpawnerTemplate; }
  Template GetItemSignTemplate(std::string_view itemId) const { return Expected(itemId).itemSignTemplate; }
  bool GetItemSpawnerShouldRotate(std::string_view itemId) const {
    return Expected(itemId).spawnerShouldFaceInteractPoint;
  }

  static void Describe(engine::TypeOf<RuntimeItemData>& type);

 private:
  const ItemData& Expected(std::string_view itemId) const;

  std::vector<ItemData> items;
  ItemData noItem;
};

}  // namespace Gameplay::Economy
