/*
 * Picks the language that the game is shown in, saves it, sets the number format to match and
 * tells listeners. TryInitialize starts it all as a foundation hook: it reads the saved code,
 * swaps it for a supported one where needed, fills the lookup by code and then raises
 * InitializedAction. After that a remote change of the table or of the initial language, or a game
 * reset, can choose again. Those paths meet in SetCurrentLanguage, and the state they share is the
 * cached code. The helpers use the table without a null check, because they run after
 * TryInitialize has found it.
 */
#include "game/localisation/localization_language_manager.h"

#include "engine/loop/foundations.h"
#include "engine/loop/loop.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/platform.h"
#include "engine/text/culture.h"
#include "engine/text/strings.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/localisation/supported_languages.h"
#include "game/save/saved.h"

namespace Zorv::Localization {
namespace {

using Manager = LocalizationLanguageManager;
using Data::DataAccessor;

Save::StaticSaved<Manager, Save::SaveValueString> savedCurrentLanguageCode("CurrentLanguageCode");

// The device's culture is read while this is being built, so AppFacts must be available before the
// state is first used.
struct State {
  bool isInitialized = false;
  bool isNewUserThisSession = false;
  std::string cachedCurrentLanguageCode;
  // Compared with the cached code to tell whether the player has since switched to another
  // language.
  std::string givenLanguageCode;  // Without being asked for.
  engine::OrderedMap<std::string, DataLocalizationSupportedLanguage> supportedLanguageDataLookup;
  RemoteConfig::RemoteString remoteInitialLanguage{"localization_initial_language",
                                                   engine::Platform::Get<engine::AppFacts>().deviceCulture,
                                                   "debug_localization_initial_language"};
};
constinit engine::Static<State> state;

// "en-US" gives "en". A code without a hyphen comes back whole, since substr takes npos as "to the
// end".
std::string_view LanguageOf(std::string_view code) { return code.substr(0, code.find('-')); }

// That code, else the first supported one of its language, else the default.
std::string ClosestSupported(const std::string& code) {
  const DataAssetLocalizationSupportedLanguages& supported = *Manager::SupportedLanguagesDataAsset();
  if (supported.GetInfoFromCode(code)) return code;
  for (const DataLocalizationSupportedLanguage& row : supported.Data()) {
    // The order of the rows decides between regions: "pt-PT" gets "pt-BR" if that is the first
    // Portuguese row.
    if (LanguageOf(engine::Trim(row.languageCode)) == LanguageOf(code)) return row.languageCode;
  }
  return std::string(Manager::DefaultLanguageCode);
}

// As the texts around them; where the phone's region speaks that language too, in the region's way.
void WriteNumbersAsIn(std::string_view code) {
  const std::string_view region = engine::Platform::Get<engine::AppFacts>().deviceCulture;
  // A phone set to "de-AT" keeps Austrian number formats under "de-DE" texts, but under "fr-FR"
  // texts the numbers are French.
  engine::Culture::SetCurrent(LanguageOf(region) == LanguageOf(code) ? region : code);
}

void UseInitialLanguage() {
  // Noted before the switch, so that right afterwards both codes are equal and the player counts
  // as not having chosen.
  state->givenLanguageCode = ClosestSupported(Manager::InitialLanguageCode());
  Manager::SetCurrentLanguage(state->givenLanguageCode);
}

// The first fetch may come after a new player has chosen.
void OnInitialLanguageChanged() {
  const bool hasChosen = state->cachedCurrentLanguageCode != state->givenLanguageCode;
  // Players who came with a saved language keep it, whatever the remote value says.
  if (state->isNewUserThisSession && !hasChosen) UseInitialLanguage();
}

// Runs when the remote table changes. While the current language is still listed nothing happens;
// once it has been dropped, the player gets the initial language, not the closest one.
void ForceRefreshCurrentLanguage() {
  for (const DataLocalizationSupportedLanguage& row : Manager::SupportedLanguagesDataAsset()->Data()) {
    if (engine::Trim(row.languageCode) == state->cachedCurrentLanguageCode) return;
  }
  UseInitialLanguage();
}

// Only a supported language is ever announced: the labels that hear of it look their texts up at once.
void RefreshCurrentLanguage() {
  Manager::SupportedLanguagesDataAsset()->DetectedRemoteDataChangeAction.Resubscribe(&ForceRefreshCurrentLanguage);
  state->remoteInitialLanguage.SubscribeToValueChangeDetection(&OnInitialLanguageChanged);

  if (state->cachedCurrentLanguageCode.empty()) {
    UseInitialLanguage();
    state->isNewUserThisSession = true;
    return;
  }
  const std::string closest = ClosestSupported(state->cachedCurrentLanguageCode);
  // A saved language that is still supported is left alone, so no change is announced for it at
  // start.
  if (closest != state->cachedCurrentLanguageCode) Manager::SetCurrentLanguage(closest);
}

// A loaded save state brings its player's language, and one without any is a new player's.
void OnGameReset() {
  // The cached code still belongs to the state before the reset, which is why the saved value is
  // read afresh and compared with it.
  const std::string saved = savedCurrentLanguageCode->Value().value_or("");
  state->isNewUserThisSession = saved.empty();
  if (saved.empty()) return UseInitialLanguage();
  if (saved != state->cachedCurrentLanguageCode) Manager::SetCurrentLanguage(ClosestSupported(saved));
}

void InitializeDataLookup() {
  for (const DataLocalizationSupportedLanguage& row : Manager::SupportedLanguagesDataAsset()->Data()) {
    // Keys are trimmed, so "en-US" and "en-US " count as the same language and the second one
    // throws. That ends TryInitialize before it marks the manager as initialised.
    if (!state->supportedLanguageDataLookup.try_emplace(engine::Trim(row.languageCode), row).second) {
      throw engine::Error("The language " + row.languageCode + " is supported twice.");
    }
  }
}

// TryInitialize can return with nothing done while the table is absent, so IsInitialized goes
// along to tell whether it succeeded.
const engine::FoundationHook hook(engine::Foundation::Language, &Manager::TryInitialize, &Manager::IsInitialized);

}  // namespace

void LocalizationLanguageManager::TryInitialize() {
  if (!SupportedLanguagesDataAsset()) return;
  state->cachedCurrentLanguageCode = savedCurrentLanguageCode->Value().value_or("");
  RefreshCurrentLanguage();
  // Needed for a supported saved language, which doesn't pass through SetCurrentLanguage at start
  // and would leave the number format unset.
  WriteNumbersAsIn(state->cachedCurrentLanguageCode);
  InitializeDataLookup();
  Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += &OnGameReset;
  state->isInitialized = true;
  InitializedAction().Raise();
}

bool LocalizationLanguageManager::IsInitialized() { return state->isInitialized; }

bool LocalizationLanguageManager::IsNewUserThisSession() { return state->isNewUserThisSession; }

std::string LocalizationLanguageManager::CurrentLanguageCode() {
  return engine::Loop::IsGameRunning() ? state->cachedCurrentLanguageCode : std::string(DefaultLanguageCode);
}

// The cached code, the saved value and the number format are all set before the event, because
// listeners that fetch their texts again read the current language from here.
void LocalizationLanguageManager::SetCurrentLanguage(std::string code) {
  state->cachedCurrentLanguageCode = code;
  savedCurrentLanguageCode->SetValue(code);
  WriteNumbersAsIn(code);
  // A label that fails must not leave the others in the old language.
  LanguageChangedAction().RaiseGuarded(code);
}

std::string LocalizationLanguageManager::InitialLanguageCode() {
  return engine::Trim(state->remoteInitialLanguage.Value());
}

DataAssetLocalizationSupportedLanguages* LocalizationLanguageManager::SupportedLanguagesDataAsset() {
  return DataAccessor::GetData<DataAssetLocalizationSupportedLanguages>();
}

int LocalizationLanguageManager::TotalSupportedLanguages() {
  const DataAssetLocalizationSupportedLanguages* supported = SupportedLanguagesDataAsset();
  return supported ? static_cast<int>(supported->Data().size()) : 0;
}

// Matches the whole code, with no fallback to another region. The pointer leads into the manager's
// own lookup, so the caller doesn't own it.
const DataLocalizationSupportedLanguage* LocalizationLanguageManager::TryGetSupportedLanguageData(
    std::string_view code) {
  const auto found = state->supportedLanguageDataLookup.find(code);
  return found == state->supportedLanguageDataLookup.end() ? nullptr : &found->second;
}

const DataLocalizationSupportedLanguage* LocalizationLanguageManager::TryGetSupportedLanguageData() {
  return TryGetSupportedLanguageData(CurrentLanguageCode());
}

}  // namespace Zorv::Localization
