// The editor's load screen: a slot for each save, which is loaded or deleted once that was confirmed.
#include "engine/scene/object.h"
#include "engine/text/long_date.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/leveleditor/menus/level_editor_confirmation_dialogue.h"
#include "game/leveleditor/saves/save_names.h"
#include "game/ui/widgets/rows.h"

namespace LevelEditor {

using namespace engine;

// One row of the load screen. It keeps no copy of the save's name beside the label: the label's
// text is what both buttons hand on.
class LevelEditorSaveSlot : public Component {
 public:
  void Setup(const std::string& name, DateTime saveTime, const Action<std::string>& selectAction,
             const Action<std::string>& deleteAction) {
    saveName->SetText(name);
    dateText->SetText(FormatDateAndTime(saveTime.ToLocalTime(), Culture::Current()));
    Connect(*selectButton, selectAction);
    Connect(*deleteButton, deleteAction);
  }

  static void Describe(TypeOf<LevelEditorSaveSlot>& type) {
    type.Base<Component>()
        .Field("selectButton", &LevelEditorSaveSlot::selectButton)
        .Field("deleteButton", &LevelEditorSaveSlot::deleteButton)
        .Field("saveName", &LevelEditorSaveSlot::saveName)
        .Field("dateText", &LevelEditorSaveSlot::dateText);
  }

 private:
  void Connect(Button& button, const Action<std::string>& action) const {
    // Setup can run again on the same slot. Without this, one click would then run an action for
    // each earlier Setup as well.
    button.OnClick().RemoveAllListeners();
    // The action is captured by copy, because the reference may be gone by the time of the click.
    // The name is read only then, so it is the one the slot shows.
    button.OnClick() += {this, [this, action] { action(saveName->Text()); }};
  }

  Ref<Button> selectButton;
  Ref<Button> deleteButton;
  Ref<Label> saveName;
  Ref<Label> dateText;
};
static const Registered<LevelEditorSaveSlot> slot;

class LevelEditorLoadMenu : public LevelEditorScreen {
 public:
  // Reads the list of saves anew each time, so it has to run again after any change to the files.
  // With no saves the event is raised with true, otherwise with false.
  void SetupSlots() {
    const std::vector<std::string> names = SaveNames();
    Game::UI::FillRows(currentSlots, saveSlotTemplate, *slotHolder, names, [this](auto& row, const std::string& name) {
      row.Setup(name, LevelEditorSaveManager::GetFileTime(name), {this, &LevelEditorLoadMenu::Select},
                {this, &LevelEditorLoadMenu::Delete});
    });
    onSetEmpty.Raise(names.empty());
  }

  void Select(const std::string& name) {
    // The name is captured by copy, since the dialogue runs this only later, when the caller's
    // string may no longer exist.
    confirmLoadDialogue->Open("level_editor_load", {this, [this, name] { Load(name); }});
  }

  void Delete(const std::string& name) {
    confirmDeleteDialogue->Open("level_editor_delete", {this, [this, name] {
                                                          LevelEditorSaveManager::DeleteSave(name);
                                                          // Filled again after the deletion, not before, so
                                                          // that the deleted save is no longer listed. When it
                                                          // was the last one, this also raises onSetEmpty with
                                                          // true.
                                                          SetupSlots();
                                                        }});
  }

  static void Describe(TypeOf<LevelEditorLoadMenu>& type) {
    type.Base<LevelEditorScreen>()
        .Field("saveSlotTemplate", &LevelEditorLoadMenu::saveSlotTemplate)
        .Field("slotHolder", &LevelEditorLoadMenu::slotHolder)
        .Field("confirmLoadDialogue", &LevelEditorLoadMenu::confirmLoadDialogue)
        .Field("confirmDeleteDialogue", &LevelEditorLoadMenu::confirmDeleteDialogue)
        .Field("onSetEmpty", &LevelEditorLoadMenu::onSetEmpty)
        .Field("onSetFailed", &LevelEditorLoadMenu::onSetFailed)
        .Field("onSetTooLarge", &LevelEditorLoadMenu::onSetTooLarge);
  }

 private:
  // Takes back the messages of an earlier attempt, which would otherwise still stand when the
  // screen is opened again.
  void OnDisplay() override {
    LevelEditorScreen::OnDisplay();
    onSetFailed.Raise(false);
    onSetTooLarge.Raise(false);
    SetupSlots();
  }

  // A file that can't be read leaves the drawing as it is, and the screen open to say so.
  void Load(const std::string& name) {
    LevelEditorSaveManager& saves = LevelEditorSaveManager::Instance();
    const bool isLoaded = saves.Load(name);
    // WasTooLarge is asked only after Load. At most one of the two messages shows: for a file that
    // is too large, onSetFailed gets false and onSetTooLarge true; for another failure it is the
    // other way round. After a success both get false.
    onSetFailed.Raise(!isLoaded && !saves.WasTooLarge());
    onSetTooLarge.Raise(!isLoaded && saves.WasTooLarge());
    if (isLoaded) Close();
  }

  Ref<LevelEditorSaveSlot> saveSlotTemplate;
  Ref<Object> slotHolder;
  Ref<LevelEditorConfirmationDialogue> confirmLoadDialogue;
  Ref<LevelEditorConfirmationDialogue> confirmDeleteDialogue;
  SceneEvent<bool> onSetEmpty;
  SceneEvent<bool> onSetFailed;
  SceneEvent<bool> onSetTooLarge;

  // Kept from one SetupSlots to the next, so that FillRows is given the same rows again.
  std::vector<Ref<LevelEditorSaveSlot>> currentSlots;
};
static const Registered<LevelEditorLoadMenu> menu;

}  // namespace LevelEditor
