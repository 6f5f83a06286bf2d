// What the tutorial watches and points at in the spellbook.
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/artifacts/artifact_ui_screen.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Artifacts;
using engine::Ref;
using Zorv::General::FollowTransform;

// On start, moves the tutorial to the step named in the scene, unless spells are disabled or the
// player has already completed that step.
class SpellTutorialReadyListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SpellTutorialReadyListener>& type) {
    type.Base<engine::Component>().Field("spellTutorialStepId", &SpellTutorialReadyListener::spellTutorialStepId);
  }

 private:
  void WhenStarted() override {
    const auto manager = TutorialManager::Instance();
    if (!ArtifactDataAccessor::ArtifactsEnabled() || manager->IsStepComplete(spellTutorialStepId)) return;
    manager->SetCurrentTutorialStep(spellTutorialStepId);
  }

  std::string spellTutorialStepId;
};
const engine::Registered<SpellTutorialReadyListener> spellTutorialReadyListener;

// Points at the first spell until the player owns one.
class UnlockArtifactHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<UnlockArtifactHelper>& type) {
    type.Base<engine::Component>()
        .Field("artifactScreen", &UnlockArtifactHelper::artifactScreen)
        .Field("pointerFollow", &UnlockArtifactHelper::pointerFollow)
        .Field("onArtifactUnlock", &UnlockArtifactHelper::onArtifactUnlock);
  }

 private:
  void WhenStarted() override {
    // A player who already owns a spell gets the event at once. The return leaves the pointer
    // without a target and makes no subscription.
    if (ArtifactManager::HasUnlockedArtifact()) return onArtifactUnlock.Raise();
    // Null when no spell card is active. The pointer then keeps whatever target it had, but the
    // subscription below is still made.
    if (const auto* card = artifactScreen->GetFirstActiveSpellDisplay()) {
      pointerFollow->SetFollowTarget(card->ButtonAnchor());
    }
    // From here on the unlock itself raises the event, whichever spell it is and not just the one
    // pointed at.
    Artifact::ArtifactUnlockedEvent() += {this, &UnlockArtifactHelper::OnUnlocked};
  }

  // Nothing unsubscribes after the first unlock, so a later one raises the event again. What is
  // attached to it in the scene must bear being called more than once.
  void OnUnlocked(const Artifact& /*artifact*/) const { onArtifactUnlock.Raise(); }

  Ref<ArtifactUIScreen> artifactScreen;
  Ref<FollowTransform> pointerFollow;
  engine::SceneEvent<> onArtifactUnlock;
};
const engine::Registered<UnlockArtifactHelper> unlockArtifactHelper;

}  // namespace
}  // namespace Gameplay::Tutorial
