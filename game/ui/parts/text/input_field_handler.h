// Cleans what the player types into a text field, and can remember it.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/text/regex.h"

namespace engine {
class TextInput;
}

namespace Zorv::UI {

// The scene wires the field's onChanged to OnInputUpdated, and its onEditingEnded to OnInputComplete.
class InputFieldHandler : public engine::Component {
 public:
  const std::string& CurrentValue() const;
  void SetText(std::string text);
  void Reset() { SetText(""); }

  // With the field's text, after every SetText.
  engine::Event<std::string> inputCompleteAction;

  static void Describe(engine::TypeOf<InputFieldHandler>& type);

 private:
  void WhenEnabled() override;
  void WhenStarted() override;

  engine::Ref<engine::TextInput> inputField;
  bool clearOnEnable = false;
  bool applyRegexToInput = false;
  std::string regexString;  // What it matches is removed.
  bool toUpper = false;
  bool saveValue = false;
  std::string saveKey;  // In the preferences, past the save system.

  std::optional<engine::Regex> regex;
};

}  // namespace Zorv::UI
