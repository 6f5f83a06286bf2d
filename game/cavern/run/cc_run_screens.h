// The small screens of a run. They only tell what the player chose: the run's handlers act on it.
#pragma once

#include "game/ui/widgets/options_manager.h"

namespace engine {
class SequencePlayer;
class Sequence;
}  // namespace engine
namespace Gameplay::Economy {
class CurrencyDependentButton;
}

namespace Events::CrystalCavern {

class CCPauseButton : public engine::Component {
 public:
  void Display();
  void Hide();
  void Press() { buttonPressedAction.Raise(); }

  engine::Event<> buttonPressedAction;

  static void Describe(engine::TypeOf<CCPauseButton>& type);
};

class CCPauseScreen : public Game::UI::OptionsScreen {
 public:
  void Resume();
  void ReturnToMenu() { requestReturnToMenuAction.Raise(); }

  engine::Event<> requestResumeAction;
  engine::Event<> requestReturnToMenuAction;

  static void Describe(engine::TypeOf<CCPauseScreen>& type);
};

class CCConfirmQuitScreen : public Zorv::UI::UiScreen {
 public:
  void Resume();
  void Quit() { requestReturnToMenuAction.Raise(); }

  engine::Event<> requestResumeAction;
  engine::Event<> requestReturnToMenuAction;

  static void Describe(engine::TypeOf<CCConfirmQuitScreen>& type);
};

class CCShortcutUnlockScreen : public Zorv::UI::UiScreen {
 public:
  void ClickedReturnToGameplay() { ReturnToGameplayClicked(); }

  // Both belong to the gate that is on offer.
  engine::Action<> PurchaseShortcutClicked;
  engine::Action<> ReturnToGameplayClicked;

  static void Describe(engine::TypeOf<CCShortcutUnlockScreen>& type);

 private:
  void WhenCreated() override;
  void OnDisplay() override;

  engine::Ref<Gameplay::Economy::CurrencyDependentButton> unlockButton;
};

}  // namespace Events::CrystalCavern
