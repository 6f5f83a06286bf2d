/*
 * Joins the four switches of the options to their saved states and to the managers that carry out
 * the choice. At the start each toggle takes its saved value, or a default, and is wired so that a
 * change saves the state. Then the choices are passed on to the managers. The same four Toggle
 * methods are registered as operations, so that they can also be called by name.
 */
#include "game/ui/widgets/options_manager.h"

#include "engine/platform/app_facts.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/framework/lifecycle/battery_saver_manager.h"
#include "game/save/states/cloud_save_state.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::UI {

using Audio::AudioManager;
using Zorv::Lifecycle::BatterySaverManager;
using Zorv::Save::ManagedSaveValueAttribute;

void OptionsScreen::Describe(engine::TypeOf<OptionsScreen>& type) { type.Base<UiScreen>(); }
static const engine::Registered<OptionsScreen> optionsScreen;

void OptionsManager::WhenStarted() {
  versionLabel->SetText("Ver " + engine::Platform::Get<engine::AppFacts>().appVersion);
  // Read before Restore, which lets the state take its value from the toggle; after that, a value
  // no longer shows that the player has chosen.
  const bool hasChosenBatteryMode = batterySaverToggleState->Value().has_value();
  Restore(*sfxToggle, *sfxToggleState, sfxToggle->IsOn());
  Restore(*musicToggle, *musicToggleState, musicToggle->IsOn());
  Restore(*hapticToggle, *hapticToggleState, hapticToggle->IsOn());
  Restore(*batterySaverToggle, *batterySaverToggleState, BatterySaverManager::Enabled());

  // Also for a switch that hasn't moved: after a game reset, the managers still hold the last game's choices.
  ToggleSFX(sfxToggle->IsOn());
  ToggleMusic(musicToggle->IsOn());
  ToggleHaptics(hapticToggle->IsOn());
  // Without a saved choice the manager keeps its own mode, and the toggle merely shows it.
  if (hasChosenBatteryMode) ToggleBatterySaver(batterySaverToggle->IsOn());
}

void OptionsManager::Restore(engine::Toggle& toggle, SwitchState& state, bool byDefault) {
  // A saved false counts as a choice: value_or falls back only when nothing is saved. The position
  // is set before the handler below is added, so restoring doesn't set off that save.
  toggle.SetIsOn(state.Value().value_or(byDefault));
  state.SetGrabSaveValueFunction({&toggle, [&toggle] { return std::optional(toggle.IsOn()); }});
  toggle.OnChanged() += {&state, [&state](bool) { state.Save(); }};
}

void OptionsManager::ToggleSFX(bool on) { AudioManager::Instance()->ToggleSfx(on); }

void OptionsManager::ToggleMusic(bool on) { AudioManager::Instance()->ToggleMusic(on); }

void OptionsManager::ToggleHaptics(bool on) { Zorv::Haptic::HapticManager::SetHapticEnabled(on); }

void OptionsManager::ToggleBatterySaver(bool on) { BatterySaverManager::SetBatterySaverMode(on); }

void OptionsManager::Describe(engine::TypeOf<OptionsManager>& type) {
  // Given to all four states, so that these choices are left out of the cloud save.
  const Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute staysOnThisPhone;
  type.Base<engine::Component>()
      .Field("sfxToggle", &OptionsManager::sfxToggle)
      .Field("musicToggle", &OptionsManager::musicToggle)
      .Field("hapticToggle", &OptionsManager::hapticToggle)
      .Field("batterySaverToggle", &OptionsManager::batterySaverToggle)
      .Field("versionLabel", &OptionsManager::versionLabel)
      .Field("sfxToggleState", &OptionsManager::sfxToggleState, ManagedSaveValueAttribute("SFX On"), staysOnThisPhone)
      .Field("musicToggleState", &OptionsManager::musicToggleState, ManagedSaveValueAttribute("Music On"),
             staysOnThisPhone)
      .Field("hapticToggleState", &OptionsManager::hapticToggleState, ManagedSaveValueAttribute("Haptics On"),
             staysOnThisPhone)
      .Field("batterySaverToggleState", &OptionsManager::batterySaverToggleState,
             ManagedSaveValueAttribute("Battery Saver On"), staysOnThisPhone)
      .Operation("ToggleSFX", &OptionsManager::ToggleSFX)
      .Operation("ToggleMusic", &OptionsManager::ToggleMusic)
      .Operation("ToggleHaptics", &OptionsManager::ToggleHaptics)
      .Operation("ToggleBatterySaver", &OptionsManager::ToggleBatterySaver);
}
static const engine::Registered<OptionsManager> optionsManager;

}  // namespace Game::UI
