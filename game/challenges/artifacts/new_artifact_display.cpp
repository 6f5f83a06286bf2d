// The card that presents an artifact to whoever comes into a new stage.
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Stages {

class NewArtifactDisplay : public engine::Component {
 public:
  void Setup(const Artifacts::Artifact& artifact) {
    Icon->SetSprite(artifact.IconSprite());
    NameLabel->SetText(artifact.ArtifactName());
    Owner().SetActive(true);
  }

  static void Describe(engine::TypeOf<NewArtifactDisplay>& type) {
    type.Base<engine::Component>()
        .Field("Icon", &NewArtifactDisplay::Icon)
        .Field("NameLabel", &NewArtifactDisplay::NameLabel);
  }

 private:
  engine::Ref<engine::Image> Icon;
  engine::Ref<engine::Label> NameLabel;
};
static const engine::Registered<NewArtifactDisplay> registered;

// A finished stage pays gems: presents the spell that they can buy, if there is one. The first of all is a gift.
class ArtifactWithinReach : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ArtifactWithinReach>& type) {
    type.Base<engine::Component>().Field("card", &ArtifactWithinReach::card);
  }

 private:
  void WhenEnabled() override {
    if (!Zorv::Conditions::ConditionManager::IsConditionEnabled("ArtifactsEnabled")) return;
    if (!Artifacts::ArtifactManager::HasUnlockedArtifact()) return;
    const Artifacts::Artifact* next = Artifacts::ArtifactManager::NextToLearn();
    if (next && next->UnlockCost() <= Economy::CurrencyWallet::Gems().CurrentAmount()) card->Setup(*next);
  }

  engine::Ref<NewArtifactDisplay> card;
};
static const engine::Registered<ArtifactWithinReach> withinReach;

}  // namespace Gameplay::Stages
