// Loads the cave while the player is still in the workshop, so that a run begins at once.
#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"
#include "game/data/remote_config/remote_values.h"

namespace Events::CrystalCavern {

// Without it, or while it isn't done, the cave loads when it is entered.
class CCScenePreloader : public engine::Component {
 public:
  // Whether the cave waits to be entered.
  static bool IsLoaded();
  // Whether a run may begin.
  static bool IsReady();
  static inline engine::StaticEvent<bool> OnSetIsReady;

  static void Describe(engine::TypeOf<CCScenePreloader>& type);

 private:
  void WhenCreated() override;
  void WhenDestroyed() override;
  engine::Routine Preload();
  void EnterScene();

  Zorv::RemoteConfig::RemoteBool remotePreLoadScene{"event_preload_scene", true};
  std::shared_ptr<engine::SceneOperation> asyncOperation;
};

}  // namespace Events::CrystalCavern
