/*
 * Answers questions about the game's products from a single asset, loaded when the component is
 * created. The lookups for one product share Find, while ItemIds walks the asset's list afresh on
 * each call and DefaultId takes the first of its result. If the asset can't be loaded, an error is
 * logged and the queries answer as if there were no products.
 */
#include "game/leveleditor/manager/level_editor_processor_manager.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/types/describe.h"
#include "game/leveleditor/one_in_scene.h"

namespace LevelEditor {

using Gameplay::Economy::ItemData;

LevelEditorProcessorManager& LevelEditorProcessorManager::Instance() {
  return OneInScene<LevelEditorProcessorManager>();
}

void LevelEditorProcessorManager::WhenCreated() {
  products = engine::Resources::Load<Gameplay::Economy::RuntimeItemData>("Runtime/RuntimeItemData");
  if (!products) engine::Log::Error("Could not retrieve value");
}

std::vector<std::string> LevelEditorProcessorManager::ItemIds() const {
  std::vector<std::string> ids;
  if (!products) return ids;
  for (const ItemData& item : products->Items()) {
    // The first of several items with the same id keeps its place: a, b, a gives a, b.
    if (std::ranges::find(ids, item.itemId) == ids.end()) ids.push_back(item.itemId);
  }
  return ids;
}

std::string LevelEditorProcessorManager::DefaultId() const {
  // The default follows the order of the asset, so another item put first there changes it.
  const std::vector<std::string> ids = ItemIds();
  return ids.empty() ? "Undefined" : ids.front();
}

const ItemData* LevelEditorProcessorManager::Find(std::string_view itemId) const {
  // The single lookups rely on this check: a missing asset and an unknown id both come back as
  // null.
  return products ? products->GetItemData(itemId) : nullptr;
}

const engine::Object* LevelEditorProcessorManager::TryGetProcessorSpawnerTemplate(std::string_view itemId) const {
  const ItemData* item = Find(itemId);
  return item ? item->itemSpawnerTemplate.Get() : nullptr;
}

const engine::Object* LevelEditorProcessorManager::TryGetSignTemplate(std::string_view itemId) const {
  const ItemData* item = Find(itemId);
  return item ? item->itemSignTemplate.Get() : nullptr;
}

std::shared_ptr<engine::Sprite> LevelEditorProcessorManager::TryGetItemSprite(std::string_view itemId) const {
  const ItemData* item = Find(itemId);
  return item ? item->itemSprite : nullptr;
}

bool LevelEditorProcessorManager::TryGetItemName(std::string_view itemId, std::string& name) const {
  const ItemData* item = Find(itemId);
  // Written on a miss as well, so an earlier name doesn't linger in the caller's variable.
  name = item ? item->itemName : "Undefined";
  return item != nullptr;
}

void LevelEditorProcessorManager::Describe(engine::TypeOf<LevelEditorProcessorManager>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<LevelEditorProcessorManager> registered;

}  // namespace LevelEditor
