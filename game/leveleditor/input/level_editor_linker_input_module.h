// Places the partner of a portal that was just placed. Escape takes the first one back.
#pragma once

#include "game/leveleditor/input/level_editor_create_input_module.h"
#include "game/leveleditor/input/level_editor_link_preview.h"

namespace LevelEditor {

class LevelEditorLinkerInputModule : public LevelEditorCreateInputModule {
 public:
  LevelEditorInputMode InputMode() const override { return LevelEditorInputMode::Linking; }
  void HandleInput() override;
  void HandleCursor() override;

  void SetLinking(LevelEditorPlaceable& origin);
  void OnObjectPlaced(LevelEditorPlaceable& placed);

  static void Describe(engine::TypeOf<LevelEditorLinkerInputModule>& type);

 private:
  void WhenCreated() override { onPlacedObject += {this, &LevelEditorLinkerInputModule::OnObjectPlaced}; }
  void SetActive(bool active) override;

  engine::Ref<LevelEditorLinkPreview> linkPreview;

  engine::Ref<LevelEditorPlaceable> originObject;
};

}  // namespace LevelEditor
