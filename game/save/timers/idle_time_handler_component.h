// Gives an object an idle-time handler of its own. The time for which the object doesn't exist counts as time away too.
#pragma once

#include <optional>

#include "game/save/timers/idle_time_handler.h"

namespace Zorv::Timing {

class IdleTimeHandlerComponent : public engine::Component {
 public:
  // As if the player left now. Before the component has started there is nothing to record.
  void RecordIdleTime();

  static void Describe(engine::TypeOf<IdleTimeHandlerComponent>& type);

  engine::SceneEvent<int> idleDetectedEvent;

 private:
  void WhenStarted() override;
  void WhenDestroyed() override;

  std::optional<IdleTimeHandler> idleTimeHandler;
  IdleTimeProcessOptions processOptions;
  std::string saveVariant;
};

}  // namespace Zorv::Timing
