// The card that presents an artifact which a stage has brought.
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

// No scene holds it: spells come from the book, and not from stages.
class NewArtifactDisplay : public engine::Component {
 public:
  void Setup(const Artifacts::Artifact& artifact);

  static void Describe(engine::TypeOf<NewArtifactDisplay>& type);

 private:
  engine::Ref<engine::Image> Icon;
  engine::Ref<engine::Label> NameLabel;
};

}  // namespace Gameplay::Stages
