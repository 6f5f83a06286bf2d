// The full-screen animation of a spell that gains a level.
#include "engine/animation/sequence_player.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay::Artifacts {
namespace {

constexpr float kMusicFadeSeconds = 1;

// Its sequence plays sounds of its own, and ends with a call of EndAnimation.
class ArtifactUpgradeAnimationHelper : public engine::Component {
 public:
  void StartAnimation(const engine::Ref<Artifact>& artifact, engine::Action<> whenComplete) {
    const std::string& id = artifact->ArtifactId();
    const int level = artifact->CurrentLevel();
    DressCard(artifact->IconSprite());
    nameLabel->SetText(artifact->ArtifactName());
    previousLevelLabel->SetText("Lv." + std::to_string(level));
    nextLevelLabel->SetText("Lv." + std::to_string(level + 1));
    effectLabel->SetText(ArtifactDataAccessor::GetArtifactModifierText(id, level));
    cachedCallback = std::move(whenComplete);
    LeaveStageToSequence(true);
    upgradeDirector->Play();
  }

  void EndAnimation() {
    LeaveStageToSequence(false);
    if (cachedCallback) cachedCallback();
    Owner().Destroy();
  }

  static void Describe(engine::TypeOf<ArtifactUpgradeAnimationHelper>& type) {
    using Self = ArtifactUpgradeAnimationHelper;
    type.Base<engine::Component>()
        .Field("upgradeDirector", &Self::upgradeDirector)
        .Field("cardRenderer", &Self::cardRenderer)
        .Field("nameLabel", &Self::nameLabel)
        .Field("previousLevelLabel", &Self::previousLevelLabel)
        .Field("nextLevelLabel", &Self::nextLevelLabel)
        .Field("effectLabel", &Self::effectLabel)
        .Operation("StartAnimation",
                   [](Self& self, engine::Ref<Artifact> artifact) { self.StartAnimation(artifact, {}); })
        .Operation("EndAnimation", &Self::EndAnimation);
  }

 private:
  void DressCard(const std::shared_ptr<engine::Sprite>& picture) const {
    const auto material = cardRenderer->Materials().at(0);
    material->SetMainSprite(picture);
    material->SetTexture(engine::PropertyId("_EmissionMap"), picture->Texture());
  }

  static void LeaveStageToSequence(bool leaves) {
    const auto audio = Game::Audio::AudioManager::Instance();
    audio->FadeMusic(!leaves, kMusicFadeSeconds);
    audio->MuteMainSFX(leaves);
  }

  engine::Ref<engine::SequencePlayer> upgradeDirector;
  engine::Ref<engine::MeshRenderer> cardRenderer;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> previousLevelLabel;
  engine::Ref<engine::Label> nextLevelLabel;
  engine::Ref<engine::Label> effectLabel;
  engine::Action<> cachedCallback;
};
const engine::Registered<ArtifactUpgradeAnimationHelper> upgradeAnimation;

}  // namespace
}  // namespace Gameplay::Artifacts
