// Rolls the belt of everything that is tagged "Conveyor".
#include "engine/draw/object_renderer.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace {

// The renderers are gathered once, at the start; one that appears or is tagged later does not
// roll.
class ConveyorMotion : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ConveyorMotion>& type) {
    type.Base<engine::Component>()
        .Field("speed", &ConveyorMotion::speed)
        .Field("materialIndex", &ConveyorMotion::materialIndex);
  }

 private:
  void WhenStarted() override {
    for (auto* renderer : engine::Scenes::All<engine::ObjectRenderer>()) {
      if (renderer->Owner().Tag() == "Conveyor") conveyorRenderers.emplace_back(renderer);
    }
  }

  void EachFrame() override {
    for (const auto& renderer : conveyorRenderers) {
      // A renderer may be gone since the start. An index of 1 needs at least two materials; with
      // one, the renderer is skipped.
      if (!renderer || std::ssize(renderer->SharedMaterials()) <= materialIndex) continue;
      const auto belt = renderer->Materials().at(materialIndex);
      // Worked out from the clock, not added up: at speed 0.5 and time 10 the offset is -5.
      if (belt) belt->SetMainTextureOffset({0, -engine::Time::Now() * speed});
    }
  }

  float speed = 0.5f;
  int materialIndex = 1;
  std::vector<engine::Ref<engine::ObjectRenderer>> conveyorRenderers;
};
const engine::Registered<ConveyorMotion> conveyorMotion;

}  // namespace
