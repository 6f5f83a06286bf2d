/*
 * Fills in and plays the animation of one upgrade, then removes itself. StartAnimation copies the
 * picture, name, levels and effect texts from the artifact, keeps the caller's callback and starts
 * the sequence. EndAnimation, which Describe offers as an operation by name, calls that callback
 * and destroys the owning object.
 */
#include "game/challenges/artifacts/artifact_upgrade_animation_helper.h"

#include "engine/animation/sequence_player.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"

namespace Gameplay::Artifacts {

void ArtifactUpgradeAnimationHelper::StartAnimation(const engine::Ref<Artifact>& artifact,
                                                    engine::Action<> whenComplete) {
  // Read once, so that all four texts belong to the same step: at level 3 they show "Lv.3" and
  // "Lv.4", with the modifier texts of levels 3 and 4.
  const int level = artifact->CurrentLevel();
  cardRenderer->SetSprite(artifact->IconSprite());
  nameLabel->SetText(artifact->ArtifactName());
  previousLevelLabel->SetText("Lv." + std::to_string(level));
  nextLevelLabel->SetText("Lv." + std::to_string(level + 1));
  effectLabel->SetText(ArtifactDataAccessor::GetArtifactModifierText(artifact->ArtifactId(), level));
  nextEffectLabel->SetText(ArtifactDataAccessor::GetArtifactModifierText(artifact->ArtifactId(), level + 1));
  // Kept before Play, so that the callback is in place however soon the sequence calls
  // EndAnimation.
  cachedCallback = std::move(whenComplete);
  upgradeDirector->Play();
}

void ArtifactUpgradeAnimationHelper::EndAnimation() {
  // Comes before Destroy, while this component and the callback it holds are still there.
  cachedCallback();
  Owner().Destroy();
}

void ArtifactUpgradeAnimationHelper::Describe(engine::TypeOf<ArtifactUpgradeAnimationHelper>& type) {
  using Self = ArtifactUpgradeAnimationHelper;
  type.Base<engine::Component>()
      .Field("upgradeDirector", &Self::upgradeDirector)
      .Field("cardRenderer", &Self::cardRenderer)
      .Field("nameLabel", &Self::nameLabel)
      .Field("previousLevelLabel", &Self::previousLevelLabel)
      .Field("nextLevelLabel", &Self::nextLevelLabel)
      .Field("effectLabel", &Self::effectLabel)
      .Field("nextEffectLabel", &Self::nextEffectLabel)
      .Operation("EndAnimation", &Self::EndAnimation);
}
static const engine::Registered<ArtifactUpgradeAnimationHelper> registered;

}  // namespace Gameplay::Artifacts
