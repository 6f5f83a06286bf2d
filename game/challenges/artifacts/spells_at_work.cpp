// Casts some spells where the spellbook doesn't stand, and prizes are worth what the mine earns.
#include <vector>

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact.h"

namespace Gameplay::Artifacts {

class SpellsAtWork : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SpellsAtWork>& type) {
    type.Base<engine::Component>().Field("artifacts", &SpellsAtWork::artifacts);
  }

 private:
  void WhenCreated() override {
    for (Artifact& artifact : artifacts) artifact.Initialise();
  }

  std::vector<Artifact> artifacts;
};
static const engine::Registered<SpellsAtWork> registered;

}  // namespace Gameplay::Artifacts
