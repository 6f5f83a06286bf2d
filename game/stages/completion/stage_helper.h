// The way out of a completed stage.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Gameplay::Stages {

class StageHelper : public engine::Component {
 public:
  void CompleteStage();
  // The player has chosen to go on; the fade to the map follows.
  static inline engine::StaticEvent<> StageCompletedAction;

  static void Describe(engine::TypeOf<StageHelper>& type);
};

}  // namespace Gameplay::Stages
