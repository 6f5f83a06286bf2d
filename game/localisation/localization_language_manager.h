// The language that the game is shown in.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"

namespace Zorv::Localization {

class DataAssetLocalizationSupportedLanguages;
struct DataLocalizationSupportedLanguage;

// Chooses the language once the tables and the saved values are there: the saved one, or for a new player the
// supported one that is closest to the initial language.
class LocalizationLanguageManager {
 public:
  static constexpr std::string_view DefaultLanguageCode = "en-US";

  // The default language while the game isn't running, and empty until the first choice.
  static std::string CurrentLanguageCode();
  // Takes the code as it is: no text can be found in a language that isn't supported.
  static void SetCurrentLanguage(std::string code);
  // The device's, unless remote configuration names another.
  static std::string InitialLanguageCode();

  static DataAssetLocalizationSupportedLanguages* SupportedLanguagesDataAsset();
  static int TotalSupportedLanguages();
  // None for a language that isn't supported, and until the manager is initialised.
  static const DataLocalizationSupportedLanguage* TryGetSupportedLanguageData(std::string_view code);
  static const DataLocalizationSupportedLanguage* TryGetSupportedLanguageData();

  static void TryInitialize();
  static bool IsInitialized();
  // Whether this run found no saved language.
  static bool IsNewUserThisSession();

  static inline engine::StaticEvent<> InitializedAction;
  static inline engine::StaticEvent<std::string> LanguageChangedAction;
};

}  // namespace Zorv::Localization
