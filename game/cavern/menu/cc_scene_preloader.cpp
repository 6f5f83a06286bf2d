/*
 * Loads the cave's scene in the background and holds it back until the event manager asks for it.
 * Two static flags tell the rest of the menu how far it is: loaded means that the held scene can
 * be entered, ready means that nobody need wait, which is also so when preloading is off or could
 * not begin. Changes of readiness go through SetReady, which stores the flag and then tells the
 * listeners.
 */
#include "game/cavern/menu/cc_scene_preloader.h"

#include "engine/base/static.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Events::CrystalCavern {
namespace {

struct State {
  bool isLoaded = false;
  bool isReady = false;
};
constinit engine::Static<State> state;

void SetReady(bool isReady) {
  state->isReady = isReady;
  CCScenePreloader::OnSetIsReady().Raise(isReady);
}

}  // namespace

bool CCScenePreloader::IsLoaded() { return state->isLoaded; }
bool CCScenePreloader::IsReady() { return state->isReady; }

void CCScenePreloader::WhenCreated() {
  state->isLoaded = false;
  CCEventManager::OnRequestLoadPreLoadedScene() += {this, &CCScenePreloader::EnterScene};
  // With preloading switched off nothing is awaited, so it is ready at once and no routine starts.
  SetReady(!remotePreLoadScene.Value());
  if (!IsReady()) StartRoutine(Preload());
}

engine::Routine CCScenePreloader::Preload() {
  // The scene loader would count this one as left already.
  asyncOperation = engine::Scenes::LoadAsync(CCEventManager::CCMiniGameSceneName);
  if (!asyncOperation) {
    // Otherwise buttons would wait for a load that never began. isLoaded stays false, so
    // EnterScene does nothing.
    SetReady(true);
    co_return;
  }
  // Lets the scene load without taking the player out of the workshop.
  asyncOperation->mayActivate = false;
  while (asyncOperation->progress < 0.9f) co_await engine::NextFrame();
  // Set before SetReady, so that a listener who asks IsLoaded at once gets true.
  state->isLoaded = true;
  SetReady(true);
}

void CCScenePreloader::EnterScene() {
  if (!IsLoaded() || !asyncOperation) return;
  // The load went past the scene loader, so it has to be told that this scene is about to go,
  // before the cave may take over.
  Zorv::Lifecycle::SceneLoader::OnBeforeSceneUnload(Owner().GetScene());
  asyncOperation->mayActivate = true;
}

void CCScenePreloader::WhenDestroyed() {
  state->isLoaded = false;
  SetReady(false);
}

void CCScenePreloader::Describe(engine::TypeOf<CCScenePreloader>& type) {
  type.Base<engine::Component>().Field("remotePreLoadScene", &CCScenePreloader::remotePreLoadScene);
}
static const engine::Registered<CCScenePreloader> registered;

// Lets a button wait for the cave.
class CCScenePreloaderReadyListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCScenePreloaderReadyListener>& type) {
    type.Base<engine::Component>().Field("onSetIsLoaded", &CCScenePreloaderReadyListener::onSetIsLoaded);
  }

 private:
  void WhenCreated() override {
    // Readiness may have been settled before this listener was created, so it is asked for once
    // and then followed.
    Tell(CCScenePreloader::IsReady());
    CCScenePreloader::OnSetIsReady() += {this, &CCScenePreloaderReadyListener::Tell};
  }
  void Tell(bool isReady) { onSetIsLoaded.Raise(isReady); }

  // Carries IsReady, so it is true as well where nothing was preloaded.
  engine::SceneEvent<bool> onSetIsLoaded;
};
static const engine::Registered<CCScenePreloaderReadyListener> registeredListener;

}  // namespace Events::CrystalCavern
