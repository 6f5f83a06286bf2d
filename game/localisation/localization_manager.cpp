#include "game/localisation/localization_manager.h"

#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "game/localisation/data_localization.h"
#include "game/localisation/localization_language_manager.h"

namespace Zorv::Localization {
namespace {

// The rows of every category. An id that two of them list names one text.
struct GlobalLookup {
  GlobalLookup() {
    for (const auto& table : engine::Resources::LoadAll<DataAssetLocalization>("localisation")) {
      for (const DataLocalization& row : table->Data()) localizationLookup.try_emplace(row.locID, row);
    }
  }

  engine::OrderedMap<std::string, DataLocalization> localizationLookup;
};
constinit engine::Static<GlobalLookup> globalLookup;

}  // namespace

std::string LocalizationManager::CurrentLanguageCode() { return LocalizationLanguageManager::CurrentLanguageCode(); }

const DataLocalization& LocalizationManager::GetLocData(std::string_view locId) {
  return globalLookup->localizationLookup.at(locId);
}

std::string LocalizationManager::GetText(std::string_view locId, const FormatParams& formatParams) {
  return GetTextForLanguage(locId, CurrentLanguageCode(), formatParams);
}

std::string LocalizationManager::GetTextForLanguage(std::string_view locId, std::string_view languageCode,
                                                    const FormatParams& formatParams) {
  return engine::FormatWith(GetLocData(locId).languageToTextLookup.at(languageCode), formatParams);
}

}  // namespace Zorv::Localization
