// Base of the editor's own screens. While one is open, keys and clicks are none of the grid's business.
#pragma once

#include "game/ui/screens/ui_screen.h"

namespace LevelEditor {

class LevelEditorScreen : public Zorv::UI::UiScreen {
 public:
  void Open() { Display(/*instant=*/false); }
  void Close() { Hide(/*instant=*/false); }

  static void Describe(engine::TypeOf<LevelEditorScreen>& type);

 protected:
  // Overrides call these.
  void OnDisplay() override { SetCounted(true); }
  void OnHide() override { SetCounted(false); }

 private:
  void SetCounted(bool value);

  bool isCounted = false;
};

}  // namespace LevelEditor
