// The card that presents an artifact to whoever comes into a new stage.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Artifacts {
class Artifact;
}

namespace Gameplay::Stages {

class NewArtifactDisplay : public engine::Component {
 public:
  void Setup(const Artifacts::Artifact& artifact);

  static void Describe(engine::TypeOf<NewArtifactDisplay>& type);

 private:
  engine::Ref<engine::Image> Icon;
  engine::Ref<engine::Label> NameLabel;
};

}  // namespace Gameplay::Stages
