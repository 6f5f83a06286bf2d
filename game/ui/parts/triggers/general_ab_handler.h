// Lets a scene differ between the two groups of an experiment.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/data/remote_config/remote_values.h"

namespace Game::UI {

// Raises one of its events at the start, and again when the remote value changes.
class GeneralABHandler : public engine::Component {
 public:
  void ProcessABEvents() { (abBool.Value() ? AGroupEvent : BGroupEvent).Raise(); }

  engine::SceneEvent<> AGroupEvent;
  engine::SceneEvent<> BGroupEvent;

  static void Describe(engine::TypeOf<GeneralABHandler>& type);

 private:
  void WhenStarted() override;

  Zorv::RemoteConfig::RemoteBool abBool;
};

}  // namespace Game::UI
