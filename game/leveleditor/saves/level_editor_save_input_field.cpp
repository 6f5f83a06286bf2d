/*
 * Lets the player type a level's name or pick that of an existing save. Setup puts in the first
 * text and connects the listeners; from then on each change of the text is checked and the result
 * passed to the owner's callback. While the field is being edited, a change also filters the
 * dropdown, whose options lead back to SelectOption. That sets the text, checks it and closes the
 * list. Losing the focus closes the list too, but only after a delay.
 */
#include "game/leveleditor/saves/level_editor_save_input_field.h"

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/text_input.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/saves/save_names.h"

namespace LevelEditor {

using namespace engine;

void LevelEditorExistingSaveOption::Setup(const std::string& saveName, Action<std::string> selectAction) {
  nameText->SetText(saveName);
  onSelect = std::move(selectAction);
}

void LevelEditorExistingSaveOption::Select() const { onSelect(nameText->Text()); }

void LevelEditorExistingSaveOption::Describe(TypeOf<LevelEditorExistingSaveOption>& type) {
  type.Base<Component>()
      .Field("nameText", &LevelEditorExistingSaveOption::nameText)
      .Operation("Select", &LevelEditorExistingSaveOption::Select);
}
static const Registered<LevelEditorExistingSaveOption> option;

void LevelEditorExistingSaveDropdown::SetInputText(std::string_view text, const Action<std::string>& choiceHandler) {
  std::vector<std::string> matches = SaveNames();
  // Both sides are lowered, so "CAS" finds "Old Castle". An empty text is contained in each name
  // and would list them all, which is why it is tested for separately below.
  std::erase_if(matches, [&](const std::string& name) { return !Contains(ToLower(name), ToLower(text)); });
  if (text.empty() || matches.empty()) return Close();

  Owner().SetActive(true);
  // Options are reused and never removed. After five matches and then two, there are still five
  // options: the first two are set up again and the last three switched off.
  while (options.size() < matches.size()) {
    options.emplace_back(optionTemplate->Owner().Copy(holder.Get()).Get<LevelEditorExistingSaveOption>());
  }
  for (std::size_t i = 0; i < options.size(); ++i) {
    options[i]->SetActive(i < matches.size());
    if (i < matches.size()) options[i]->Setup(matches[i], choiceHandler);
  }
}

void LevelEditorExistingSaveDropdown::Describe(TypeOf<LevelEditorExistingSaveDropdown>& type) {
  type.Base<Component>()
      .Field("optionTemplate", &LevelEditorExistingSaveDropdown::optionTemplate)
      .Field("holder", &LevelEditorExistingSaveDropdown::holder);
}
static const Registered<LevelEditorExistingSaveDropdown> dropdown;

const std::string& LevelEditorSaveInputField::CurrentName() const { return inputField->Text(); }

void LevelEditorSaveInputField::Setup(const std::string& initialText, Action<bool> callback) {
  // Setup may be called each time a screen is shown, but the listeners are added only the first
  // time; otherwise each change would be handled several times.
  if (!std::exchange(setup, true)) Listen();
  // Must be stored before SelectOption, which already calls it to report on the initial text.
  onSetInputValid = std::move(callback);
  SelectOption(initialText);
}

void LevelEditorSaveInputField::SelectOption(const std::string& option) {
  // Set silently, so the check that OnTextChanged would make is called here directly.
  inputField->SetTextSilently(option);
  TellWhetherValid();
  existingSaveDropdown->Close();
}

void LevelEditorSaveInputField::Listen() {
  inputField->OnFocusChanged() += {this, &LevelEditorSaveInputField::OnFocusChanged};
  inputField->OnChanged() += {this, &LevelEditorSaveInputField::OnTextChanged};
}

void LevelEditorSaveInputField::OnFocusChanged(bool hasFocus) {
  // Who clicks there means to give a name, not to add to the one that stands for none.
  if (hasFocus && CurrentName() == LevelEditorManager::kUntitled) inputField->SetText("");
  if (!hasFocus) StartRoutine(CloseDropdownSoon());
}

void LevelEditorSaveInputField::OnTextChanged(const std::string& text) {
  if (inputField->IsEditing())
    existingSaveDropdown->SetInputText(text, {this, &LevelEditorSaveInputField::SelectOption});
  TellWhetherValid();
}

void LevelEditorSaveInputField::TellWhetherValid() {
  // The callback gets the plain result, while onNameRefused leaves out the empty field: nothing
  // has been entered yet that could be refused.
  const bool isValid = LevelEditorSaveManager::IsValidName(CurrentName());
  onSetInputValid(isValid);
  onNameRefused.Raise(!isValid && !CurrentName().empty());
}

// The press that takes the focus may be on one of the dropdown's options, which must still be there for the click.
Routine LevelEditorSaveInputField::CloseDropdownSoon() {
  co_await Seconds{0.125};
  co_await Until([] { return !Input::PointerIsHeld(); });
  // Asked again after the waits, because the field may have got the focus back in the meantime,
  // and then the list is still needed.
  if (!inputField->IsEditing()) existingSaveDropdown->Close();
}

void LevelEditorSaveInputField::Describe(TypeOf<LevelEditorSaveInputField>& type) {
  type.Base<Component>()
      .Field("inputField", &LevelEditorSaveInputField::inputField)
      .Field("existingSaveDropdown", &LevelEditorSaveInputField::existingSaveDropdown)
      .Field("onNameRefused", &LevelEditorSaveInputField::onNameRefused);
}
static const Registered<LevelEditorSaveInputField> field;

}  // namespace LevelEditor
