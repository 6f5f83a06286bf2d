// Keeps the first loading screen up until its time is over, privacy is settled and a new player has given an age.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::Timing {
class SetTimer;
}

namespace Zorv::Lifecycle {

// Only the first of a run waits for its timer.
class LoadingScreenHelper : public engine::Component {
 public:
  static bool HasShownLoadingScreen();
  static bool CanLoadScene();

  void EndLoadingScreen() { endLoadingScreenEvent.Raise(); }
  void DestroyLoadingScreen();

  static void Describe(engine::TypeOf<LoadingScreenHelper>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void OnTimerComplete();
  void PreLoadCheck();

  engine::Ref<Timing::SetTimer> loadingTimer;
  engine::SceneEvent<> endLoadingScreenEvent;
  engine::SceneEvent<bool> waitForNetworkEvent;  // On a first start where consent is needed.
};

}  // namespace Zorv::Lifecycle
