// Keeps a figure and its camera out of the canvas, which would scale them, and on while its object is.
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Game::UI {

class PreviewStage : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PreviewStage>& type) {
    type.Base<engine::Component>().Field("stage", &PreviewStage::stage);
  }

 private:
  void WhenEnabled() override {
    stage->SetParent(nullptr, engine::Keep::LocalPlacement);
    stage->SetActive(true);
  }
  void WhenDisabled() override {
    if (stage) stage->SetActive(false);
  }
  void WhenDestroyed() override {
    if (stage) stage->Destroy();
  }

  engine::Ref<engine::Object> stage;
};
static const engine::Registered<PreviewStage> registered;

}  // namespace Game::UI
