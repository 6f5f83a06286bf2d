// The editor's save screen: it asks for a name, and before it overwrites a save.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/menus/level_editor_confirmation_dialogue.h"
#include "game/leveleditor/saves/level_editor_save_input_field.h"

namespace LevelEditor {

using namespace engine;

class LevelEditorSaveMenu : public LevelEditorScreen {
 public:
  // A new name is saved at once; one that already has a file goes through the dialogue first, and
  // SaveAs runs only when that is confirmed.
  void Save() {
    // A copy, not the reference that CurrentName returns: what is saved later is the name the
    // player was asked about, even if the field's text has changed.
    const std::string name = saveNameInput->CurrentName();
    if (!LevelEditorSaveManager::GetFileExists(name)) return SaveAs(name);
    confirmOverwrite->Open("level_editor_overwrite", {this, [this, name] { SaveAs(name); }});
  }

  static void Describe(TypeOf<LevelEditorSaveMenu>& type) {
    type.Base<LevelEditorScreen>()
        .Field("saveNameInput", &LevelEditorSaveMenu::saveNameInput)
        .Field("saveButton", &LevelEditorSaveMenu::saveButton)
        .Field("confirmOverwrite", &LevelEditorSaveMenu::confirmOverwrite)
        .Field("onSetFailed", &LevelEditorSaveMenu::onSetFailed)
        .Operation("Save", &LevelEditorSaveMenu::Save);
  }

 private:
  void OnDisplay() override {
    LevelEditorScreen::OnDisplay();
    onSetFailed.Raise(false);
    // Setup reports on the initial text before it returns, so the button is already right when
    // nothing has been typed.
    saveNameInput->Setup(LevelEditorManager::Instance().CurrentLevelName(),
                         {this, [this](bool isValid) { saveButton->SetInteractable(isValid); }});
  }

  // It stays open when that fails, so that nobody leaves who thinks the level is safe.
  void SaveAs(const std::string& name) {
    const bool isSaved = LevelEditorSaveManager::Instance().Save(name);
    // Raised after a success as well, with false, which takes back the message of a failed attempt
    // before it.
    onSetFailed.Raise(!isSaved);
    if (isSaved) Close();
  }

  Ref<LevelEditorSaveInputField> saveNameInput;
  Ref<Button> saveButton;
  Ref<LevelEditorConfirmationDialogue> confirmOverwrite;
  SceneEvent<bool> onSetFailed;
};
static const Registered<LevelEditorSaveMenu> registered;

}  // namespace LevelEditor
