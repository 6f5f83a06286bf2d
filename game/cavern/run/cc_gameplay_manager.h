// The course of a run: from the first touch, through pauses and refills, to the way out.
#pragma once

#include <vector>

#include "game/cavern/run/cc_gameplay_handler.h"

namespace Events::CrystalCavern {

// One to a scene. A request that doesn't fit the stage is ignored.
class CCGameplayManager : public engine::Component {
 public:
  static CCGameplayStage CurrentGameplayStage();
  // Once a run's time has been up; kept until the game is restarted.
  static bool HasCompletedGameplayThisSession();
  // Whether the last run was left from its pause, which pays nothing.
  static bool DidExitWithoutCompletingGameplay();

  static inline engine::StaticEvent<> GameplayEnterAction;
  static inline engine::StaticEvent<> GameplayExitAction;
  static inline engine::StaticEvent<> GameplayCompleteAction;
  static inline engine::StaticEvent<> GameplayPauseAction;
  static inline engine::StaticEvent<> GameplayResumeAction;

  static void Describe(engine::TypeOf<CCGameplayManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;

  void EnterGameplay();
  void ExitGameplay();
  void CompleteGameplay();
  void PauseGameplay();
  void ResumeGameplay();

  template <class... Parameters, class... Arguments>
  void TellHandlers(void (CCGameplayHandler::*step)(Parameters...), Arguments... arguments) const;

  std::vector<engine::Ref<CCGameplayHandler>> gameplayHandlers;
};

}  // namespace Events::CrystalCavern
