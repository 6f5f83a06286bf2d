/*
 * Passes each text for an input field through one path: remove what the pattern matches, change to
 * upper case, put it into the field, announce it and save it. Typing, finishing, resetting and
 * restoring a saved text all go through SetText. Listeners and the preferences therefore get the
 * text that the field holds after cleaning.
 */
#include "game/ui/parts/text/input_field_handler.h"

#include "engine/storage/preferences.h"
#include "engine/text/culture.h"
#include "engine/types/describe.h"
#include "engine/ui/text_input.h"

namespace Zorv::UI {

const std::string& InputFieldHandler::CurrentValue() const { return inputField->Text(); }

void InputFieldHandler::SetText(std::string text) {
  if (applyRegexToInput) {
    // Built on first use and kept, so a later change of regexString has no effect.
    if (!regex) regex.emplace(regexString);
    text = regex->ReplaceAll(text, "");
  }
  // Comes after the pattern, which so sees the letters as typed. With the pattern [a-z], "aB1"
  // becomes "B1"; in upper case first, nothing would match.
  if (toUpper) text = engine::Culture::Current().ToUpper(text);
  inputField->SetText(std::move(text));
  // Read back from the field, as the local text has been moved away.
  inputCompleteAction.Raise(std::string(CurrentValue()));
  if (saveValue) engine::Preferences::SetString(saveKey, CurrentValue());
}

void InputFieldHandler::WhenEnabled() {
  // Resetting is a full SetText, so it also raises the event and, with saveValue, stores the empty
  // text.
  if (clearOnEnable) Reset();
}

void InputFieldHandler::WhenStarted() {
  const std::string remembered = saveValue ? engine::Preferences::GetString(saveKey) : "";
  // With nothing saved, the field is left alone and no event is raised.
  if (remembered.empty()) return;
  SetText(remembered);
  SetText(CurrentValue());
}

void InputFieldHandler::Describe(engine::TypeOf<InputFieldHandler>& type) {
  type.Base<engine::Component>()
      .Field("inputField", &InputFieldHandler::inputField)
      .Field("clearOnEnable", &InputFieldHandler::clearOnEnable)
      .Field("applyRegexToInput", &InputFieldHandler::applyRegexToInput)
      .Field("regexString", &InputFieldHandler::regexString)
      .Field("toUpper", &InputFieldHandler::toUpper)
      .Field("saveValue", &InputFieldHandler::saveValue)
      .Field("saveKey", &InputFieldHandler::saveKey)
      .Operation("SetText", &InputFieldHandler::SetText)
      .Operation("OnInputUpdated", &InputFieldHandler::SetText)
      .Operation("OnInputComplete", &InputFieldHandler::SetText)
      .Operation("Reset", &InputFieldHandler::Reset);
}
static const engine::Registered<InputFieldHandler> registered;

}  // namespace Zorv::UI
