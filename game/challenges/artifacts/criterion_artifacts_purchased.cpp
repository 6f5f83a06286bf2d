// The criterion on a recent purchase in the spellbook.
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/framework/conditions/criterion.h"
#include "game/ui/services/ui_focus_behaviour.h"

namespace Zorv::Conditions {

namespace {

using Game::UI::UIFocusBehaviour;

// From an artifact's unlock or level-up until the artifacts' screen next opens.
class CriterionArtifactsPurchased : public Criterion {
 public:
  bool IsEnabled() const override { return hasPurchased; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Gameplay::Artifacts::Artifact::OnArtifactPurchaseMade() += {this, &CriterionArtifactsPurchased::OnPurchaseMade};
    UIFocusBehaviour::OnHandleOpen() += {this, &CriterionArtifactsPurchased::OnScreenOpened};
  }

  void OnPurchaseMade() {
    hasPurchased = true;
    OnRefreshState();
  }

  void OnScreenOpened(const UIFocusBehaviour& screen) {
    if (screen.ScreenId() != "ArtifactsScreen") return;
    hasPurchased = false;
    OnRefreshState();
  }

  bool hasPurchased = false;
};
const engine::Registered<CriterionArtifactsPurchased> artifactsPurchased;

}  // namespace

}  // namespace Zorv::Conditions
