// Lets a control report an action for which the game has no event.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::Tasks {

class SimpleTaskProgressTrigger : public engine::Component {
 public:
  void TriggerTaskProgressEvent() { TaskProgressTriggered().Raise(taskTypeId); }

  static inline engine::StaticEvent<std::string> TaskProgressTriggered;

  static void Describe(engine::TypeOf<SimpleTaskProgressTrigger>& type);

 private:
  std::string taskTypeId;
};

}  // namespace Game::Tasks
