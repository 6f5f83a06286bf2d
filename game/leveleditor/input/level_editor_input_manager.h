// Says what the mouse and the keys do in the editor: at any time one mode is current, and one module serves it.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/leveleditor/grid/level_editor_coordinate.h"

namespace LevelEditor {

enum class LevelEditorInputMode {
  Standard,  // Selects, drags, turns and deletes what stands there.
  Create,    // Places new objects.
  Walls,
  Linking,  // Places the partner of a portal.
};

// Stands on a child of the manager.
class LevelEditorBaseInputModule : public engine::Component {
 public:
  virtual LevelEditorInputMode InputMode() const = 0;
  // In frames in which a key or a button went down.
  virtual void HandleInput() = 0;
  virtual void HandleCursor() = 0;

  // Active in its own mode alone; answers whether that is the one.
  bool SetModuleActive(LevelEditorInputMode targetMode);
  bool ModuleActive() const { return moduleActive; }

  // The cell where the pointer meets the floor; (0, 0) where it doesn't.
  static LevelEditorCoordinate GetCoordinateUnderCursor();
  // The middle of that cell; the world's origin where there is none.
  static engine::Vec3 GetGridPosUnderCursor();

  static void Describe(engine::TypeOf<LevelEditorBaseInputModule>& type);

 protected:
  virtual void SetActive(bool active) = 0;

  static bool IsCursorOverUi();
  static bool AnyScreensOpen();

 private:
  bool moduleActive = false;
};

class LevelEditorInputManager : public engine::Component {
 public:
  static LevelEditorInputManager& Instance();

  LevelEditorInputMode CurrentMode() const { return currentMode; }
  // Answers with the module that serves it now, or none.
  LevelEditorBaseInputModule* SetModuleActive(LevelEditorInputMode mode);
  // The module that serves a mode, whether or not that is the current one.
  LevelEditorBaseInputModule* GetModule(LevelEditorInputMode mode) const;
  // The same, if the mode is the current one and served by such a module.
  template <class Module>
  Module* GetModuleActive(LevelEditorInputMode mode) const {
    return mode == currentMode ? dynamic_cast<Module*>(GetModule(mode)) : nullptr;
  }

  // Also when the mode is set that was current already.
  engine::Event<LevelEditorInputMode> onSetMode;

  static void Describe(engine::TypeOf<LevelEditorInputManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;

  std::vector<engine::Ref<LevelEditorBaseInputModule>> inputModules;
  engine::Ref<LevelEditorBaseInputModule> currentModule;  // None where no module serves the mode.
  LevelEditorInputMode currentMode = LevelEditorInputMode::Standard;
};

}  // namespace LevelEditor
