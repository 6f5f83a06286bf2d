// Base of everything that takes part in a run through the crystal cavern.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Events::CrystalCavern {

enum class CCGameplayStage {
  Inactive,
  Initializing,
  PreGameplay,  // The cave is there, and waits for the first touch.
  ActiveGameplay,
  Paused,
  Concluded,
  Restarting,
  Exit
};

// It hears each change of stage, and asks the CCGameplayManager of its scene for one by raising a request.
class CCGameplayHandler : public engine::Component {
 public:
  static CCGameplayStage CurrentGameplayStage();
  static bool IsGameplayActive() { return CurrentGameplayStage() == CCGameplayStage::ActiveGameplay; }

  engine::Event<> requestEnterGameplay;
  engine::Event<> requestExitGameplay;
  engine::Event<> requestGameplayComplete;
  engine::Event<> requestPauseGameplay;
  engine::Event<> requestResumeGameplay;

  // Before the scene's components have started.
  virtual void Initialize() {}
  virtual void OnEnterPreGameplay() {}
  virtual void OnEnterGameplay() {}
  virtual void OnGameplayPause() {}
  virtual void OnGameplayResume(CCGameplayStage /*resumedFrom*/) {}
  virtual void OnGameplayComplete() {}
  virtual void OnRequestExitGameplay() {}

  static void Describe(engine::TypeOf<CCGameplayHandler>& type);
};

}  // namespace Events::CrystalCavern
