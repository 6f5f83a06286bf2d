// A place to work at, which belongs to a station.
#pragma once

#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class LevelEditorStation;

class LevelEditorProcessor : public LevelEditorPlaceable {
 public:
  std::string_view ObjectTypeId() const override { return ObjectTypes::kProcessor; }
  // Its number at its station.
  int ObjectIndex() const override;
  bool IncludeInCreateMenu() const override { return false; }
  bool CanBeTurned() const override { return false; }
  bool IsComplete() const override { return Station() != nullptr; }
  // A station's last one takes the station with it.
  void Delete() override;

  // The one that lists it, or none.
  LevelEditorStation* Station() const;
  void ShowProduct(std::string_view productId);

  static void Describe(engine::TypeOf<LevelEditorProcessor>& type);

 private:
  engine::Ref<engine::Object> modelHolder;
};

}  // namespace LevelEditor
