// A station in the editor: the product that is made there, and its one to three places to work at.
#pragma once

#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class LevelEditorProcessor;

// Its places to work at are objects of their own. They come, move and go with it, and each can be moved alone.
class LevelEditorStation : public LevelEditorPlaceable {
 public:
  static constexpr int kMostProcessors = 3;

  std::string_view ObjectTypeId() const override { return ObjectTypes::kStation; }
  int ObjectIndex() const override;
  bool CanBeTurned() const override { return false; }
  // A stage can make each product at one station only.
  bool IsComplete() const override;
  LevelEditorPlaceableData ObjectData() const override;

  // A new one makes the first product that no other station makes, and has as many places to work at as find room.
  void Place(LevelEditorCoordinate cell) override;
  void PostLoad(const LevelEditorPlaceableData& record) override;
  void BeginDrag() override;
  void Drag(LevelEditorCoordinate cell) override;
  void EndDrag(LevelEditorCoordinate cell) override;
  void Delete() override;
  bool IsValid() const override;

  const std::string& ProductId() const { return productId; }
  void SetProduct(std::string id);

  // In the order in which players unlock them.
  const std::vector<std::string>& ProcessorIds() const { return processorIds; }
  std::vector<LevelEditorProcessor*> Processors() const;
  // Close by, where there is room; false when there is none, or no more are allowed.
  bool AddProcessor();
  // The last one. The first can't be removed.
  void RemoveProcessor();
  // Called by a place to work at that is deleted.
  void ForgetProcessor(const std::string& uniqueIdOfProcessor);

  static void Describe(engine::TypeOf<LevelEditorStation>& type);

 private:
  engine::Ref<engine::Object> signHolder;
  std::string productId;
  std::vector<std::string> processorIds;
};

}  // namespace LevelEditor
