#include "game/challenges/artifacts/new_artifact_display.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact.h"

namespace Gameplay::Stages {

void NewArtifactDisplay::Setup(const Artifacts::Artifact& artifact) {
  Icon->SetSprite(artifact.IconSprite());
  NameLabel->SetText(artifact.ArtifactName());
  Owner().SetActive(true);
}

void NewArtifactDisplay::Describe(engine::TypeOf<NewArtifactDisplay>& type) {
  type.Base<engine::Component>()
      .Field("Icon", &NewArtifactDisplay::Icon)
      .Field("NameLabel", &NewArtifactDisplay::NameLabel);
}
static const engine::Registered<NewArtifactDisplay> registered;

}  // namespace Gameplay::Stages
