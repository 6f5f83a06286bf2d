// The full-screen animation of a spell that gains a level.
#pragma once

#include "engine/base/action.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
class SequencePlayer;
class SpriteRenderer;
}  // namespace engine

namespace Gameplay::Artifacts {

class Artifact;

// Its sequence plays sounds of its own, and ends with a call of EndAnimation. Then it is gone: copy it for each play.
class ArtifactUpgradeAnimationHelper : public engine::Component {
 public:
  // From the spell's present level to the next, so begin it before the spell rises.
  void StartAnimation(const engine::Ref<Artifact>& artifact, engine::Action<> whenComplete);
  void EndAnimation();

  static void Describe(engine::TypeOf<ArtifactUpgradeAnimationHelper>& type);

 private:
  engine::Ref<engine::SequencePlayer> upgradeDirector;
  engine::Ref<engine::SpriteRenderer> cardRenderer;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> previousLevelLabel;
  engine::Ref<engine::Label> nextLevelLabel;
  engine::Ref<engine::Label> effectLabel;
  engine::Ref<engine::Label> nextEffectLabel;
  engine::Action<> cachedCallback;
};

}  // namespace Gameplay::Artifacts
