// The editor's screen for the sheets: it asks for the stage's id, and tells where they lie.
#include "engine/storage/folders.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "game/leveleditor/export/level_editor_data_export_handler.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/menus/level_editor_screen.h"
#include "game/localisation/labels/localization_handler_text.h"

namespace LevelEditor {

using namespace engine;

// CheckId and the export both ask IsValidStageId, so the button can be pressed only for an id that
// the export accepts. The result of the last export is shown until the next one or until the
// screen is displayed again.
class LevelEditorExportMenu : public LevelEditorScreen {
 public:
  void Export() {
    const std::filesystem::path folder = Folders::Root() / "LevelEditor" / "Sheets";
    // The level is saved within the guarded step too, so isWritten covers the saving as well as
    // the sheets.
    const bool isWritten = Guarded(this, [&] {
      LevelEditorDataExportManager::Export(LevelEditorManager::Instance().Save(), folder, stageId->Text());
    });
    // Raised after a success as well, with false, which takes back the word of an earlier failure.
    onSetFailed.Raise(!isWritten);
    writtenTo->Owner().SetActive(isWritten);
    if (isWritten) writtenTo->AssignTextWithParametersOnly({folder.string()});
  }

  static void Describe(TypeOf<LevelEditorExportMenu>& type) {
    type.Base<LevelEditorScreen>()
        .Field("stageId", &LevelEditorExportMenu::stageId)
        .Field("exportButton", &LevelEditorExportMenu::exportButton)
        .Field("writtenTo", &LevelEditorExportMenu::writtenTo)
        .Field("onSetRefused", &LevelEditorExportMenu::onSetRefused)
        .Field("onSetFailed", &LevelEditorExportMenu::onSetFailed)
        .Operation("Export", &LevelEditorExportMenu::Export)
        .Operation("CheckId", &LevelEditorExportMenu::CheckId);
  }

 private:
  void OnDisplay() override {
    LevelEditorScreen::OnDisplay();
    onSetFailed.Raise(false);
    writtenTo->Owner().SetActive(false);
    // The input may still hold an id from before, so the button is set by it now and not only at
    // the next edit.
    CheckId(stageId->Text());
  }

  void CheckId(const std::string& id) {
    const bool isValid = LevelEditorDataExportManager::IsValidStageId(id);
    exportButton->SetInteractable(isValid);
    // An empty input turns the button off but doesn't count as refused, as nothing has been
    // entered yet.
    onSetRefused.Raise(!isValid && !id.empty());
  }

  Ref<TextInput> stageId;
  Ref<Button> exportButton;
  Ref<Zorv::Localization::LocalizationHandlerText> writtenTo;
  SceneEvent<bool> onSetRefused;
  SceneEvent<bool> onSetFailed;
};
static const Registered<LevelEditorExportMenu> registered;

}  // namespace LevelEditor
