/*
 * Swaps a label's font, material and sprite sheet for those of a language. Once the language
 * manager reports that it is initialised, two lookups are filled, which lead from a font or sheet
 * to a copy of its row, and the row gives the variant for a language code. Other languages' assets
 * are keys as well as the default ones, so a label that has been switched can still be found. An
 * update that comes too early logs an error and changes nothing.
 */
#include "game/localisation/localization_font_manager.h"

#include <map>

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "engine/ui/label.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/logging/debug_logger.h"
#include "game/localisation/data_localization_fonts.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/log_categories.h"
#include "game/localisation/supported_languages.h"

namespace Zorv::Localization {
namespace {

using Debugging::DebugLogger;
using engine::Format;
using engine::Label;

// The rows are copies: what a fetch brings takes effect at the next start.
template <class Key, class Row>
struct Rows {
  const Row* Find(const Key& key) const {
    const auto found = lookup.find(key);
    return found == lookup.end() ? nullptr : &found->second;
  }

  // Tells that the setup has run, and hasData that it found a table. An update before the setup is
  // an error, while a game without the table carries on silently.
  bool isInitialized = false;
  bool hasData = false;
  std::map<Key, Row> lookup;
};
constinit engine::Static<Rows<FontAssetKey, DataLocalizationFont>> fonts;
constinit engine::Static<Rows<std::shared_ptr<engine::SpriteSheet>, DataLocalizationSpriteAsset>> sheets;

void InitializeFonts() {
  if (const auto* table = Data::DataAccessor::GetData<DataAssetLocalizationFonts>()) {
    for (const DataLocalizationFont& row : table->Data()) {
      if (!row.HasDefaultSetup()) continue;
      // Stops when an earlier row holds this key, whether as its default or as another language's
      // font, because the font would then lead to two rows.
      if (!fonts->lookup.try_emplace(FontAssetKey(*row.DefaultLanguageData()), row).second) {
        throw engine::Error("The default font of " + row.displayName + " belongs to an earlier row.");
      }
      // A font that two rows share for some language stays with the first of them. From such a
      // font the second row can't be found, but it can from the designed font, which UpdateFont is
      // given.
      for (const FontStyleDefinition& definition : row.data) fonts->lookup.try_emplace(FontAssetKey(definition), row);
    }
    fonts->hasData = true;
  }
  // Reached only when no row threw, so after a conflict IsReady keeps reporting the fonts as
  // uninitialised.
  fonts->isInitialized = true;
}

void InitializeSheets() {
  if (const auto* table = Data::DataAccessor::GetData<DataAssetLocalizationSpriteAssets>()) {
    for (const DataLocalizationSpriteAsset& row : table->Data()) {
      if (!row.HasDefaultSetup()) {
        DebugLogger::LogWarning<LocalizationLogs>(
            Format("Unable to set the entry for {0} as it doesn't have a default language setup.", row.displayName),
            typeid(LocalizationSpriteManager));
      } else if (!sheets->lookup.try_emplace(row.DefaultSpriteAsset(), row).second) {
        throw engine::Error("The default sheet of " + row.displayName + " belongs to an earlier row.");
      }
    }
    // The other languages' sheets lead back to their rows too, so that a label follows a second change of language.
    for (const DataLocalizationSpriteAsset& row : table->Data()) {
      // Needs a pass of its own: with the default sheets entered first, a sheet that is one row's
      // default and another row's variant leads to the row where it is the default, whatever their
      // order.
      if (!row.HasDefaultSetup()) continue;
      for (const SpriteAssetDefinition& definition : row.data) sheets->lookup.try_emplace(definition.spriteAsset, row);
    }
    sheets->hasData = true;
  }
  sheets->isInitialized = true;
}

// Only subscribes. The tables are read when the language manager raises its action, as the updates
// need a language to look up.
void WaitForLanguage() {
  LocalizationLanguageManager::InitializedAction() += &InitializeFonts;
  LocalizationLanguageManager::InitializedAction() += &InitializeSheets;
}
const engine::StartupHook hook(&WaitForLanguage, engine::HookPhase::CodeLoaded);

template <class Manager>
bool IsReady() {
  // Both managers share the message below, and the type passed with it tells which one was asked.
  if (Manager::IsInitialized()) return true;
  DebugLogger::LogError<LocalizationLogs>(
      "UpdateFontOnLabel was called before the system was initialised. Wait for the label's start step.",
      typeid(Manager));
  return false;
}

std::string GetLanguageCode(std::string_view overrideCode) {
  return overrideCode.empty() ? LocalizationLanguageManager::CurrentLanguageCode() : std::string(overrideCode);
}

// The key is passed apart from the label because it may name the designed font while the label
// already has another language's.
void SwitchFont(Label& label, const FontAssetKey& key, std::string_view overrideCode, bool warnsOfMissingData) {
  if (!IsReady<LocalizationFontManager>() || !fonts->hasData) return;
  const std::string code = GetLanguageCode(overrideCode);
  if (const FontStyleDefinition* definition = LocalizationFontManager::TryGetFontDataFromFont(key, code)) {
    // Setting a font takes the label's material off, even when it is the same font.
    if (label.Font() != definition->fontAsset) label.SetFont(definition->fontAsset);
    // Without a material in the definition the label keeps what it has: the state that SetFont
    // left, or its present material if the font didn't change.
    if (definition->fontMaterial) label.SetMaterial(definition->fontMaterial);
  } else if (warnsOfMissingData) {
    DebugLogger::LogWarning<LocalizationLogs>(
        Format("No font data found for font {0} for language {1}. Font is found on {2}", key.font->Name(), code,
               label.Owner().Path()),
        typeid(LocalizationFontManager));
  }
}

}  // namespace

FontAssetKey::FontAssetKey(const FontStyleDefinition& definition)
    : FontAssetKey(definition.fontAsset, definition.fontMaterial) {}

FontAssetKey::FontAssetKey(const Label& label) : FontAssetKey(label.Font(), label.FontMaterial()) {
  // The font's own material counts as none, so that a plain label matches a key made from the font
  // alone. The label must have a font, since it is dereferenced here.
  if (material == font->DefaultMaterial()) material = nullptr;
}

bool LocalizationFontManager::IsInitialized() { return fonts->isInitialized; }

bool LocalizationFontManager::HasFontData() { return fonts->hasData; }

const FontStyleDefinition* LocalizationFontManager::TryGetFontDataFromFont(const FontAssetKey& font,
                                                                           std::string_view languageCode) {
  const DataLocalizationFont* row = fonts->Find(font);
  // A row for the exact pair of font and material goes first. A label with an outline material
  // that no row lists is treated as its plain font, and so still changes language.
  if (!row) row = fonts->Find(FontAssetKey(font.font));
  return row ? row->For(languageCode) : nullptr;
}

const FontStyleDefinition* LocalizationFontManager::TryGetFontDataFromLabel(const Label& label,
                                                                            std::string_view languageCode) {
  return TryGetFontDataFromFont(FontAssetKey(label), languageCode);
}

void LocalizationFontManager::UpdateFont(Label& label, const FontAssetKey& designed, std::string_view overrideCode) {
  // With a single supported language there is nothing to switch between, so missing font data is
  // no cause for a warning.
  SwitchFont(label, designed, overrideCode, LocalizationLanguageManager::TotalSupportedLanguages() >= 2);
}

void LocalizationFontManager::UpdateFontOnLabel(Label& label, std::string_view overrideCode) {
  // The key is the font that the label has now, perhaps already a language's variant, so this
  // relies on the variants being keys too.
  SwitchFont(label, FontAssetKey(label), overrideCode, true);
}

void LocalizationFontManager::UpdateLabelToDefaultFont(Label& label, std::string_view overrideCode) {
  if (!IsReady<LocalizationFontManager>()) return;
  const auto* language = LocalizationLanguageManager::TryGetSupportedLanguageData(GetLanguageCode(overrideCode));
  if (!language || !language->MetaData().defaultFontAsset) return;
  if (label.Font() != language->MetaData().defaultFontAsset) label.SetFont(language->MetaData().defaultFontAsset);
  // Looks up the font just set, whose row may bring a material or another font for the language.
  // If no row has it, the default font stays and a warning is logged.
  UpdateFontOnLabel(label, overrideCode);
}

bool LocalizationSpriteManager::IsInitialized() { return sheets->isInitialized; }

bool LocalizationSpriteManager::HasSpriteData() { return sheets->hasData; }

const SpriteAssetDefinition* LocalizationSpriteManager::TryGetSpriteDataFromLabel(const Label& label,
                                                                                  std::string_view languageCode) {
  const std::shared_ptr<engine::SpriteSheet> sheet = label.SpriteSheet();
  if (!sheet) {
    DebugLogger::LogError<LocalizationLogs>("Sprite asset ref is null!", typeid(LocalizationSpriteManager));
    return nullptr;
  }
  const DataLocalizationSpriteAsset* row = sheets->Find(sheet);
  // A sheet that no row lists isn't meant to change, so it passes silently. A listed sheet without
  // this language is an error.
  if (!row) return nullptr;
  if (const SpriteAssetDefinition* definition = row->For(languageCode)) return definition;
  DebugLogger::LogError<LocalizationLogs>(
      Format("No sprite asset found for language {0} on sprite {1}. Font is located on {2}", languageCode,
             sheet->Name(), label.Owner().Path()),
      typeid(LocalizationSpriteManager));
  return nullptr;
}

void LocalizationSpriteManager::UpdateSpriteAssetOnLabel(Label& label, std::string_view overrideCode) {
  // Checks for the sheet beforehand, because a label without inline sprites is normal here, while
  // TryGetSpriteDataFromLabel logs an error for it.
  if (!IsReady<LocalizationSpriteManager>() || !sheets->hasData || !label.SpriteSheet()) return;
  if (const SpriteAssetDefinition* definition = TryGetSpriteDataFromLabel(label, GetLanguageCode(overrideCode))) {
    label.SetSpriteSheet(definition->spriteAsset);
  }
}

}  // namespace Zorv::Localization
