// The text field for a level's name, with a list of the saves that match what is being typed.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_event.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace LevelEditor {

// A save in that list.
class LevelEditorExistingSaveOption : public engine::Component {
 public:
  void Setup(const std::string& saveName, engine::Action<std::string> selectAction);
  void Select() const;
  void SetActive(bool active) { Owner().SetActive(active); }

  static void Describe(engine::TypeOf<LevelEditorExistingSaveOption>& type);

 private:
  engine::Ref<engine::Label> nameText;
  engine::Action<std::string> onSelect;
};

class LevelEditorExistingSaveDropdown : public engine::Component {
 public:
  // Lists the saves with that text somewhere in their names, in any letter case. Without any it closes.
  void SetInputText(std::string_view text, const engine::Action<std::string>& choiceHandler);
  void Close() { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<LevelEditorExistingSaveDropdown>& type);

 private:
  engine::Ref<LevelEditorExistingSaveOption> optionTemplate;
  engine::Ref<engine::Object> holder;

  std::vector<engine::Ref<LevelEditorExistingSaveOption>> options;
};

class LevelEditorSaveInputField : public engine::Component {
 public:
  const std::string& CurrentName() const;
  // The callback hears after each change whether a level can be saved under that name.
  void Setup(const std::string& initialText, engine::Action<bool> onSetInputValid);
  void SelectOption(const std::string& option);

  static void Describe(engine::TypeOf<LevelEditorSaveInputField>& type);

 private:
  void Listen();
  void OnFocusChanged(bool hasFocus);
  void OnTextChanged(const std::string& text);
  void TellWhetherValid();
  engine::Routine CloseDropdownSoon();

  engine::Ref<engine::TextInput> inputField;
  engine::Ref<LevelEditorExistingSaveDropdown> existingSaveDropdown;
  engine::SceneEvent<bool> onNameRefused;  // Whether there is a name, but one that can't be a file's.

  engine::Action<bool> onSetInputValid;
  bool setup = false;
};

}  // namespace LevelEditor
