// What fills a card's texts and pictures with those of its spell.
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_display.h"

namespace Gameplay::Artifacts {
namespace {

// What a locked spell would do at its first level.
class ArtifactInitialValueConditionalBehaviour : public ArtifactConditionalBehaviour {
 public:
  void OnSetArtifact(Artifact& artifact) override {
    constexpr std::string_view kNewLevelTextTags = "<color=#2DAD00>";
    initialValueText->SetText(std::string(kNewLevelTextTags) +
                              ArtifactDataAccessor::GetArtifactModifierText(artifact.ArtifactId(), 1));
  }

  static void Describe(engine::TypeOf<ArtifactInitialValueConditionalBehaviour>& type) {
    type.Base<ArtifactConditionalBehaviour>().Field("initialValueText",
                                                    &ArtifactInitialValueConditionalBehaviour::initialValueText);
  }

 private:
  engine::Ref<engine::Label> initialValueText;
};
const engine::Registered<ArtifactInitialValueConditionalBehaviour> initialValueSetter;

}  // namespace
}  // namespace Gameplay::Artifacts
