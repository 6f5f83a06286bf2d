// Write a spell's name and description, and show its icon, apart from its card.
#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_display.h"

namespace Gameplay::Artifacts {
namespace {

class ArtifactNameConditionalSetter : public ArtifactConditionalBehaviour {
 public:
  // The text is written once for each call and does not follow later changes by itself; it stays
  // until OnSetArtifact comes again.
  void OnSetArtifact(Artifact& artifact) override { nameText->SetText(artifact.ArtifactName()); }

  static void Describe(engine::TypeOf<ArtifactNameConditionalSetter>& type) {
    type.Base<ArtifactConditionalBehaviour>().Field("nameText", &ArtifactNameConditionalSetter::nameText);
  }

 private:
  engine::Ref<engine::Label> nameText;
};
const engine::Registered<ArtifactNameConditionalSetter> nameSetter;

class ArtifactDescriptionSetter : public ArtifactConditionalBehaviour {
 public:
  void OnSetArtifact(Artifact& artifact) override {
    // The effect text is looked up by id through the accessor, unlike the name, which the artifact
    // gives itself.
    descriptionText->SetText(ArtifactDataAccessor::GetArtifactEffectText(artifact.ArtifactId()));
  }

  static void Describe(engine::TypeOf<ArtifactDescriptionSetter>& type) {
    type.Base<ArtifactConditionalBehaviour>().Field("descriptionText", &ArtifactDescriptionSetter::descriptionText);
  }

 private:
  engine::Ref<engine::Label> descriptionText;
};
const engine::Registered<ArtifactDescriptionSetter> descriptionSetter;

// Unlike the two setters above it is a plain component, so it gets no OnSetArtifact call. The
// scene has to call SetIcon, which is why that is registered as an operation.
class ArtifactIconSetter : public engine::Component {
 public:
  // Needs a real artifact, because it is dereferenced at once. The sprite is passed on through an
  // event, so the scene decides which picture takes it.
  void SetIcon(engine::Ref<Artifact> artifact) { onSetIcon.Raise(artifact->IconSprite()); }

  static void Describe(engine::TypeOf<ArtifactIconSetter>& type) {
    type.Base<engine::Component>()
        .Field("onSetIcon", &ArtifactIconSetter::onSetIcon)
        .Operation("SetIcon", &ArtifactIconSetter::SetIcon);
  }

 private:
  engine::SceneEvent<std::shared_ptr<engine::Sprite>> onSetIcon;
};
const engine::Registered<ArtifactIconSetter> iconSetter;

}  // namespace
}  // namespace Gameplay::Artifacts
