/*
 * Writes the text that BaseLocalizationHandler builds on a label, and keeps the label's font and
 * sprites in step with the language. WhenCreated may write an early text, and the start step then
 * assigns the real one. Text and colour go through EnsureInitialized, which finds the label and
 * prepares its font handling on first use.
 */
#include "game/localisation/labels/localization_handler_text.h"

#include "engine/types/describe.h"
#include "engine/ui/label.h"

namespace Zorv::Localization {

engine::Label* LocalizationHandlerText::Text() const {
  return textDisplay ? textDisplay.Get() : Owner().Get<engine::Label>();
}

void LocalizationHandlerText::SetColor(engine::Color color) {
  if (engine::Label* label = EnsureInitialized(Owner())) label->SetColor(color);
}

// A screen is drawn once before its start step, and shouldn't be seen without its words.
void LocalizationHandlerText::WhenCreated() {
  // Text() is used instead of EnsureInitialized, so a missing label logs no error yet and this
  // step doesn't set up the font handling.
  if (const std::optional<std::string> text = TextAtStart(); text && Text()) Text()->SetText(*text);
}

void LocalizationHandlerText::WhenStarted() {
  BaseLocalizationHandler::WhenStarted();
  FollowLanguage(LocalizationManager::CurrentLanguageCode());
}

void LocalizationHandlerText::OnAssignLocText(const std::string& text) {
  if (engine::Label* label = EnsureInitialized(Owner())) label->SetText(text);
}

void LocalizationHandlerText::OnLocLanguageChanged(const std::string& languageCode) {
  EnsureInitialized(Owner());
  FollowLanguage(languageCode);
}

void LocalizationHandlerText::Describe(engine::TypeOf<LocalizationHandlerText>& type) {
  // The field belongs to the private base LocalizedLabel, and so does the type of a plain pointer
  // to it. Spelling the type out converts it here, where that base is accessible.
  engine::Ref<engine::Label> LocalizationHandlerText::* const label = &LocalizationHandlerText::textDisplay;
  type.Base<BaseLocalizationHandler>().Field("textDisplay", label);
}
static const engine::Registered<LocalizationHandlerText> registered;

}  // namespace Zorv::Localization
