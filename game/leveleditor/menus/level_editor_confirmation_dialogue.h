// Asks the designer before something is lost.
#pragma once

#include "game/leveleditor/menus/level_editor_screen.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace LevelEditor {

class LevelEditorConfirmationDialogue : public LevelEditorScreen {
 public:
  using LevelEditorScreen::Open;
  // It closes before either action runs. The texts are ids.
  void Open(std::string_view confirmText, const engine::Action<>& onConfirm, std::string_view cancelText = kCancel,
            const engine::Action<>& onCancel = {});

  static constexpr std::string_view kCancel = "level_editor_cancel";

  static void Describe(engine::TypeOf<LevelEditorConfirmationDialogue>& type);

 private:
  void SetUp(engine::Button& button, engine::Label& label, std::string_view text, const engine::Action<>& action);

  engine::Ref<engine::Button> confirmButton;
  engine::Ref<engine::Button> cancelButton;
  engine::Ref<engine::Label> confirmDisplayText;
  engine::Ref<engine::Label> cancelDisplayText;
};

}  // namespace LevelEditor
