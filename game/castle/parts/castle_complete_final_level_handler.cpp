// Tells the castle when the player comes to it from the last stage of a mine.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/economy/place/castle_scene_static_value_helper.h"

namespace Gameplay::Castle {

using LeftStage = CastleSceneStaticValueHelper;

class CastleCompleteFinalLevelHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CastleCompleteFinalLevelHandler>& type) {
    type.Base<engine::Component>().Field("onLoadFromFinalLevel",
                                         &CastleCompleteFinalLevelHandler::onLoadFromFinalLevel);
  }

 private:
  void WhenStarted() override {
    if (LeftStage::IsFinalLevel()) onLoadFromFinalLevel.Raise();
  }

  engine::SceneEvent<> onLoadFromFinalLevel;
};
static const engine::Registered<CastleCompleteFinalLevelHandler> finalLevel;

}  // namespace Gameplay::Castle
