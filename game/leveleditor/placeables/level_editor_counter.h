// A serving counter in the editor.
#pragma once

#include "game/leveleditor/placeables/level_editor_placeable.h"

namespace LevelEditor {

class LevelEditorCounter : public LevelEditorPlaceable {
 public:
  std::string_view ObjectTypeId() const override { return ObjectTypes::kCounter; }
  int ObjectIndex() const override;
  bool CanBeTurned() const override { return false; }
  LevelEditorPlaceableData ObjectData() const override;
  void Load(const LevelEditorPlaceableData& record) override;

  // Whether it stands from the beginning of the stage.
  bool DefaultBuilt() const { return defaultBuilt; }
  void SetDefaultBuilt(bool value);

  static void Describe(engine::TypeOf<LevelEditorCounter>& type);

 protected:
  void Initialise() override;

 private:
  engine::SceneEvent<bool> onSetDefaultBuilt;
  engine::SceneEvent<std::string> onSetIndex;
  bool defaultBuilt = false;
};

}  // namespace LevelEditor
