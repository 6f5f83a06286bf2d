/*
 * Keeps the player's age in saved values and decides from it what the player may do, while remote
 * values supply the on switch, the slider settings and the minimum age for sats. At startup a hook
 * either initializes at once or waits for the remote fetch to complete, and Initialized is raised
 * once per run. Whoever asks about an age limit goes through IsUserOfAge, which falls back on
 * tutorial progress when no age has been given.
 */
#include "game/sats/agecheck/age_check_handler.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_json.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/save/saved.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Zorv::AgeCheck {
namespace {

using namespace Zorv::RemoteConfig;
using namespace Zorv::Save;

constexpr Debugging::CategoryLog<AgeCheckLogs> kLog;

StaticSaved<AgeCheckHandler, SaveValueBool> saveValueShownAgePanel("ageCheckUserShownPanel", SaveOnChange());
StaticSaved<AgeCheckHandler, SaveValueInt> saveValueUserAge("ageCheckUserAgeValue", SaveOnChange());

struct State {
  RemoteBool UseAgeCheck{"ageCheck_enabled", false};
  RemoteJson<AgeCheckSettings> settings{"ageCheck_settings", AgeCheckSettings()};
  RemoteInt SatoshiEarningsMinUserAge{"ageCheck_minAge_satoshiEarnings", 18};
  bool isInitialized = false;
};
constinit engine::Static<State> state;

void Initialize() {
  RemoteConfigManager::FetchValuesCompleteAction() -= &Initialize;
  // The exchange returns the old flag while setting it, so a second call stops here and listeners
  // hear Initialized only once.
  if (std::exchange(state->isInitialized, true)) return;
  AgeCheckHandler::Initialized().Raise();
  kLog.Info("Initialized (Production)");
}

void AwaitRemoteValues() {
  // The fetch may be over before this hook runs, and a subscription made then would miss it.
  if (RemoteConfigManager::HasFetchedValues()) return Initialize();
  RemoteConfigManager::FetchValuesCompleteAction() += &Initialize;
}
const engine::StartupHook hook(&AwaitRemoteValues, engine::HookPhase::AfterFirstScene);

}  // namespace

void AgeCheckSettings::Describe(engine::TypeOf<AgeCheckSettings>& type) {
  type.Field("defaultMinSliderValue", &AgeCheckSettings::defaultMinSliderValue)
      .Field("defaultMaxSliderValue", &AgeCheckSettings::defaultMaxSliderValue)
      .Field("startingSliderValue", &AgeCheckSettings::startingSliderValue)
      .Field("useStartingSliderValue", &AgeCheckSettings::useStartingSliderValue)
      .Field("setMinAsStartingValue", &AgeCheckSettings::setMinAsStartingValue);
}

bool AgeCheckHandler::IsInitialized() { return state->isInitialized; }
bool AgeCheckHandler::Enabled() { return state->UseAgeCheck.Value(); }
AgeCheckSettings AgeCheckHandler::Settings() { return *state->settings.Value(); }
int AgeCheckHandler::SatoshiEarningsMinAge() { return state->SatoshiEarningsMinUserAge.Value(); }

bool AgeCheckHandler::IsUserOfAge(AgeLimitType limit) {
  if (!Enabled()) return true;
  if (!HasAssignedAge()) {
    const auto tutorial = Gameplay::Tutorial::TutorialManager::Instance();
    // Without the tutorial, an old player can't be told from a new one, so the answer is no for
    // now. CriterionPassedAgeGating tests for this case itself and lets it pass.
    if (!tutorial) return false;
    if (tutorial->IsStepComplete(TargetTutorialStep)) return true;
    if (!saveValueShownAgePanel->Value()) return false;
  }
  // Only the sats limit compares ages, and the minimum itself passes: with a minimum of 18, 17
  // fails and 18 is enough.
  return limit != AgeLimitType::SatoshiEarnings || saveValueUserAge->Value() >= SatoshiEarningsMinAge();
}

// Zero or less counts as no age, and a save that hasn't loaded yet gives the same answer.
bool AgeCheckHandler::HasAssignedAge() { return saveValueUserAge.IsLoaded() && saveValueUserAge->Value() > 0; }

void AgeCheckHandler::AssignUserAge(int age) {
  // Both values are set before Assigned is raised, because its listeners may ask IsUserOfAge
  // straight away.
  saveValueUserAge->SetValue(age);
  saveValueShownAgePanel->SetValue(true);
  Assigned().Raise();
  kLog.Info("Age assigned as: " + std::to_string(age) + ".");
}

}  // namespace Zorv::AgeCheck
