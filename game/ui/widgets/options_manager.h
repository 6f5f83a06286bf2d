// The switches of the options screen: what they do, and that they are remembered.
#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "game/save/saved.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace Game::UI {

class OptionsScreen : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<OptionsScreen>& type);
};

// It stands above the screen, on an object that is on, so that the switches hold without the screen being opened.
class OptionsManager : public engine::Component {
 public:
  engine::Toggle& SfxToggle() const { return *sfxToggle; }
  engine::Toggle& MusicToggle() const { return *musicToggle; }
  engine::Toggle& HapticToggle() const { return *hapticToggle; }
  engine::Toggle& BatterySaverToggle() const { return *batterySaverToggle; }

  void ToggleSFX(bool on);
  void ToggleMusic(bool on);
  void ToggleHaptics(bool on);
  void ToggleBatterySaver(bool on);

  static void Describe(engine::TypeOf<OptionsManager>& type);

 private:
  // Absent until the first frame: a save before that must not read as "off".
  using SwitchState = Zorv::Save::SaveValueOf<std::optional<bool>>;

  void WhenStarted() override;
  void Restore(engine::Toggle& toggle, SwitchState& state, bool byDefault);

  engine::Ref<engine::Toggle> sfxToggle;
  engine::Ref<engine::Toggle> musicToggle;
  engine::Ref<engine::Toggle> hapticToggle;
  engine::Ref<engine::Toggle> batterySaverToggle;
  engine::Ref<engine::Label> versionLabel;

  Zorv::Save::Saved<SwitchState> sfxToggleState;
  Zorv::Save::Saved<SwitchState> musicToggleState;
  Zorv::Save::Saved<SwitchState> hapticToggleState;
  Zorv::Save::Saved<SwitchState> batterySaverToggleState;
};

}  // namespace Game::UI
