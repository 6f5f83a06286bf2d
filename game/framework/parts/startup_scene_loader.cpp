// Goes from the boot scene straight on to the next. The game's own boot scene leaves that to the StageManager.
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::Lifecycle {

class StartupSceneLoader : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StartupSceneLoader>& type) { type.Base<engine::Component>(); }

 private:
  static constexpr int kLoadingSceneIndex = 1;

  void WhenStarted() override { SceneLoader::LoadScene(kLoadingSceneIndex); }
};
static const engine::Registered<StartupSceneLoader> registered;

}  // namespace Zorv::Lifecycle
