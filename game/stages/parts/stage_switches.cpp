// Let a scene differ with the mine and the stage.
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"

namespace Gameplay::Stages {

// Shows one of its objects, and another in each mine: the first, then from the last backwards.
class ToggleObjectsForMine : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ToggleObjectsForMine>& type) {
    type.Base<engine::Component>().Field("objects", &ToggleObjectsForMine::objects);
  }

 private:
  void WhenStarted() override {
    const int count = static_cast<int>(objects.size());
    for (int i = 0; i < count; ++i) objects[i]->SetActive((StageManager::CurrentMine() + i) % count == 0);
  }

  std::vector<engine::Ref<engine::Object>> objects;
};
static const engine::Registered<ToggleObjectsForMine> registeredToggle;

// Holds an event for scenes; every stage is playable, and nothing raises it.
struct IsCurrentStagePlayableHelper : engine::Component {
  engine::SceneEvent<> onPlayable;

  static void Describe(engine::TypeOf<IsCurrentStagePlayableHelper>& type) {
    type.Base<engine::Component>().Field("onPlayable", &IsCurrentStagePlayableHelper::onPlayable);
  }
};
static const engine::Registered<IsCurrentStagePlayableHelper> registeredPlayable;

}  // namespace Gameplay::Stages
