// What ties parts of the interface to the editor's input modes.
#include <algorithm>

#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/leveleditor/input/level_editor_input_manager.h"

namespace LevelEditor {

// Shows something in some modes only.
class LevelEditorInputModeHandler : public engine::Component {
 public:
  // Raised at each call, even when the answer stays the same. With Create and Walls in the list,
  // Linking gives false; an empty list gives false for every mode.
  void SetMode(LevelEditorInputMode mode) { onSetModeActive.Raise(std::ranges::count(validModes, mode) > 0); }

  static void Describe(engine::TypeOf<LevelEditorInputModeHandler>& type) {
    type.Base<engine::Component>()
        .Field("validModes", &LevelEditorInputModeHandler::validModes)
        .Field("onSetModeActive", &LevelEditorInputModeHandler::onSetModeActive);
  }

 private:
  void WhenStarted() override {
    LevelEditorInputManager& input = LevelEditorInputManager::Instance();
    // The current mode is applied by hand, since the event tells only of later changes. If the
    // manager starts after this, its own first switch arrives through the subscription.
    SetMode(input.CurrentMode());
    input.onSetMode += {this, &LevelEditorInputModeHandler::SetMode};
  }

  std::vector<LevelEditorInputMode> validModes;
  engine::SceneEvent<bool> onSetModeActive;
};
static const engine::Registered<LevelEditorInputModeHandler> handler;

// For a button that leads into a mode.
class LevelEditorInputModeSwitcher : public engine::Component {
 public:
  // The mode changes even when no module serves it; the module that the manager answers with isn't
  // needed here.
  void SwitchMode() { LevelEditorInputManager::Instance().SetModuleActive(targetMode); }

  static void Describe(engine::TypeOf<LevelEditorInputModeSwitcher>& type) {
    type.Base<engine::Component>()
        .Field("targetMode", &LevelEditorInputModeSwitcher::targetMode)
        .Operation("SwitchMode", &LevelEditorInputModeSwitcher::SwitchMode);
  }

 private:
  // A switcher whose target isn't set leads back to Standard.
  LevelEditorInputMode targetMode = LevelEditorInputMode::Standard;
};
static const engine::Registered<LevelEditorInputModeSwitcher> switcher;

}  // namespace LevelEditor
