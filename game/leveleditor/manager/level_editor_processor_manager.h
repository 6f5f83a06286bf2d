// The products that a station in the editor can be given.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "game/economy/looks/runtime_item_data.h"

namespace LevelEditor {

class LevelEditorProcessorManager : public engine::Component {
 public:
  static LevelEditorProcessorManager& Instance();

  std::vector<std::string> ItemIds() const;
  int ItemCount() const { return static_cast<int>(ItemIds().size()); }
  // The first; "Undefined" when there are none.
  std::string DefaultId() const;

  // These are none for a product that the game doesn't know.
  const engine::Object* TryGetProcessorSpawnerTemplate(std::string_view itemId) const;
  const engine::Object* TryGetSignTemplate(std::string_view itemId) const;
  std::shared_ptr<engine::Sprite> TryGetItemSprite(std::string_view itemId) const;
  bool TryGetItemName(std::string_view itemId, std::string& name) const;  // "Undefined" for an unknown one.

  static void Describe(engine::TypeOf<LevelEditorProcessorManager>& type);

 private:
  void WhenCreated() override;
  const Gameplay::Economy::ItemData* Find(std::string_view itemId) const;

  std::shared_ptr<Gameplay::Economy::RuntimeItemData> products;
};

}  // namespace LevelEditor
