// Loads a second scene beside the one that it stands in, to see the two together.
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace LevelEditor {

class TestLoadSceneAdditive : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TestLoadSceneAdditive>& type) {
    type.Base<engine::Component>().Field("sceneToAdd", &TestLoadSceneAdditive::sceneToAdd);
  }

 private:
  void WhenCreated() override {
    if (!engine::Scenes::ByIndex(sceneToAdd).IsValid()) {
      Zorv::Lifecycle::SceneLoader::LoadScene(sceneToAdd, engine::LoadMode::Additive);
    }
  }

  int sceneToAdd = 1;
};
static const engine::Registered<TestLoadSceneAdditive> testLoadSceneAdditive;

}  // namespace LevelEditor
