/*
 * Puts a question with two buttons to the designer, where each button closes the dialogue and then
 * runs the action it was given. Open gives both buttons their text and action before it shows the
 * screen, and replaces those of the previous use, so one dialogue can serve many prompts.
 * LevelEditorConfirmationPrompt is the way in from a scene: it passes on its text ids and turns
 * the answer into one of its two events.
 */
#include "game/leveleditor/menus/level_editor_confirmation_dialogue.h"

#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_manager.h"

namespace LevelEditor {

using namespace engine;
using Zorv::Localization::SearchLocalizationLocId;

void LevelEditorConfirmationDialogue::Open(std::string_view confirmText, const Action<>& onConfirm,
                                           std::string_view cancelText, const Action<>& onCancel) {
  SetUp(*confirmButton, *confirmDisplayText, confirmText, onConfirm);
  SetUp(*cancelButton, *cancelDisplayText, cancelText, onCancel);
  // The inherited Open, which shows the screen. It comes last so that the buttons are ready by
  // then.
  Open();
}

void LevelEditorConfirmationDialogue::SetUp(Button& button, Label& label, std::string_view text,
                                            const Action<>& action) {
  label.SetText(Zorv::Localization::LocalizationManager::GetText(text));
  // The buttons are reused each time, and without this the actions of earlier questions would run
  // along with the new one. It also drops listeners added from elsewhere, so don't hang any on
  // these buttons.
  button.OnClick().RemoveAllListeners();
  // The action is captured by value, since the reference may be to a temporary, as in Prompt, that
  // is gone when the click comes.
  button.OnClick() += {this, [this, action] {
                         Close();
                         action();
                       }};
}

void LevelEditorConfirmationDialogue::Describe(TypeOf<LevelEditorConfirmationDialogue>& type) {
  type.Base<LevelEditorScreen>()
      .Field("confirmButton", &LevelEditorConfirmationDialogue::confirmButton)
      .Field("cancelButton", &LevelEditorConfirmationDialogue::cancelButton)
      .Field("confirmDisplayText", &LevelEditorConfirmationDialogue::confirmDisplayText)
      .Field("cancelDisplayText", &LevelEditorConfirmationDialogue::cancelDisplayText);
}
static const Registered<LevelEditorConfirmationDialogue> dialogue;

// Stands on a button whose work must be confirmed.
class LevelEditorConfirmationPrompt : public Component {
 public:
  void Prompt() {
    // The events are raised when a button is clicked, not now, so Prompt returns before there is
    // an answer.
    confirmationDialogue->Open(confirmText, {this, [this] { onConfirm.Raise(); }}, cancelText,
                               {this, [this] { onCancel.Raise(); }});
  }

  static void Describe(TypeOf<LevelEditorConfirmationPrompt>& type) {
    type.Base<Component>()
        .Field("confirmationDialogue", &LevelEditorConfirmationPrompt::confirmationDialogue)
        .Field("confirmText", &LevelEditorConfirmationPrompt::confirmText, SearchLocalizationLocId())
        .Field("onConfirm", &LevelEditorConfirmationPrompt::onConfirm)
        .Field("cancelText", &LevelEditorConfirmationPrompt::cancelText, SearchLocalizationLocId())
        .Field("onCancel", &LevelEditorConfirmationPrompt::onCancel)
        .Operation("Prompt", &LevelEditorConfirmationPrompt::Prompt);
  }

 private:
  Ref<LevelEditorConfirmationDialogue> confirmationDialogue;
  // An id to look up, not the text itself; SetUp fetches the text each time the dialogue opens.
  std::string confirmText = "level_editor_confirm";
  SceneEvent<> onConfirm;
  // In braces because a std::string isn't made from a string_view implicitly.
  std::string cancelText{LevelEditorConfirmationDialogue::kCancel};
  SceneEvent<> onCancel;
};
static const Registered<LevelEditorConfirmationPrompt> prompt;

}  // namespace LevelEditor
