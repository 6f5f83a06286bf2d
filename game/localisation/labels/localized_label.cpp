/*
 * Finds the label that a component writes on and fits its font and inline sprites to the language.
 * EnsureInitialized settles the label and creates the properties handler, which records the font
 * and switches to the current language; FollowLanguage passes later changes on. The handler must
 * be created while the label still has its designed font, the key for each later lookup.
 */
#include "game/localisation/labels/localized_label.h"

#include "engine/loop/loop.h"
#include "engine/scene/object.h"
#include "engine/ui/label.h"
#include "game/framework/logging/category_log.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/log_categories.h"

namespace Zorv::Localization {

constexpr Debugging::CategoryLog<LocalizationLogs> kLog;

LanguageTextComponentPropertiesHandler::LanguageTextComponentPropertiesHandler(engine::Label& label)
    : textDisplay(&label), defaultFont(label) {
  // currentFontLanguageCode is still empty, which equals no string, so the comparison can't cut
  // this first call short.
  OnLocLanguageChanged(LocalizationLanguageManager::CurrentLanguageCode());
}

void LanguageTextComponentPropertiesHandler::OnLocLanguageChanged(const std::string& languageCode) {
  // Outside a running game the language is the default one, which the label was designed in.
  if (currentFontLanguageCode == languageCode || !textDisplay || !engine::Loop::IsGameRunning()) return;
  engine::Guarded(textDisplay.Get(), [&] {
    LocalizationFontManager::UpdateFont(*textDisplay, defaultFont);
    LocalizationSpriteManager::UpdateSpriteAssetOnLabel(*textDisplay);
    // Set last, so that an error in either update doesn't mark the language as done.
    currentFontLanguageCode = languageCode;
  });
}

// An existing handler means the setup is done. Without a label none is created, so the next call
// searches, and logs, again.
engine::Label* LocalizedLabel::EnsureInitialized(const engine::Object& owner) {
  if (textComponentPropertiesHandler) return textDisplay.Get();
  if (!textDisplay) textDisplay = owner.Get<engine::Label>();
  if (!textDisplay) {
    kLog.Error("Text component is not assigned. " + owner.Path());
    return nullptr;
  }
  textComponentPropertiesHandler.emplace(*textDisplay);
  return textDisplay.Get();
}

void LocalizedLabel::FollowLanguage(const std::string& languageCode) {
  if (textComponentPropertiesHandler) textComponentPropertiesHandler->OnLocLanguageChanged(languageCode);
}

}  // namespace Zorv::Localization
