// The pause of a run, and the way out of it.
#pragma once

#include "game/cavern/run/cc_gameplay_handler.h"

namespace engine {
class Label;
}

namespace Events::CrystalCavern {

class CCConfirmQuitScreen;
class CCPauseButton;
class CCPauseScreen;

// Reaches the manager only through the request events it inherits, so it can ask for a stage but
// never set one.
class CCGameplayHandlerPause : public CCGameplayHandler {
 public:
  void OnPauseButtonPressed();
  void RequestPause() { requestPauseGameplay.Raise(); }
  void RequestResume() { requestResumeGameplay.Raise(); }
  void ConfirmExit();
  void OnRequestExit() { requestExitGameplay.Raise(); }

  void Initialize() override;
  void OnEnterGameplay() override;
  void OnGameplayPause() override;
  // Runs after each resume the manager grants, also when no pause screen was open.
  void OnGameplayResume(CCGameplayStage resumedFrom) override;
  void OnGameplayComplete() override;

  static void Describe(engine::TypeOf<CCGameplayHandlerPause>& type);

 private:
  void ShowTimer() const;
  // In the timer's place.
  void ShowText(std::string_view locId) const;

  // These are used without a null check, so the scene has to fill in all five.
  engine::Ref<CCPauseButton> pauseButton;
  engine::Ref<CCPauseScreen> pauseScreen;
  engine::Ref<CCConfirmQuitScreen> confirmQuitScreen;
  // Shares its place with pauseDisplayText, which carries both the pause text and the text for an
  // empty tank.
  engine::Ref<engine::Label> timerDisplayText;
  engine::Ref<engine::Label> pauseDisplayText;
};

}  // namespace Events::CrystalCavern
