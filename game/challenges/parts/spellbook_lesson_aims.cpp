// Lead a lesson's pointer to a card of the spellbook.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_display.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Artifacts;
using engine::Object;
using engine::Ref;
using Zorv::General::FollowTransform;

// Goes through the direct children in their order and gives the first card that suits, or null.
// Children without an ArtifactDisplay are passed over before suits is asked, so the test may rely
// on a real card.
ArtifactDisplay* FirstCard(const Object& grid, auto suits) {
  for (const Object* child : grid.Children()) {
    if (auto* card = child->Get<ArtifactDisplay>(); card && suits(*card)) return card;
  }
  return nullptr;
}

// Points at the first card that is switched on, and moves the lesson along when that card's button
// is clicked. The choice is made on enabling and isn't revised while the component stays enabled.
class FindFirstArtifactButtonAndSetFollow : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FindFirstArtifactButtonAndSetFollow>& type) {
    type.Base<engine::Component>()
        .Field("spellbookGridView", &FindFirstArtifactButtonAndSetFollow::spellbookGridView)
        .Field("follower", &FindFirstArtifactButtonAndSetFollow::follower)
        .Field("tutorialStepID", &FindFirstArtifactButtonAndSetFollow::tutorialStepID)
        .Field("setTutorialStepInsteadOfForce", &FindFirstArtifactButtonAndSetFollow::setTutorialStepInsteadOfForce);
  }

 private:
  void WhenEnabled() override {
    const auto* card =
        FirstCard(*spellbookGridView, [](const ArtifactDisplay& shown) { return shown.Owner().IsActiveSelf(); });
    if (!card) return;
    // The button is kept so that WhenDisabled takes the handler off the same one, even if another
    // card has become the first by then.
    button = card->GetButton();
    follower->SetFollowTarget(&button->Owner());
    button->OnClick() += {this, &FindFirstArtifactButtonAndSetFollow::OnClick};
  }

  void WhenDisabled() override {
    // There is no button if no card was ever found, and then there is nothing to undo.
    if (button) button->OnClick() -= {this, &FindFirstArtifactButtonAndSetFollow::OnClick};
  }

  // The same step id is used in two ways: with the flag set it becomes the current step, otherwise
  // it is forced to count as completed.
  void OnClick() {
    if (setTutorialStepInsteadOfForce) return TutorialManager::Instance()->SetCurrentTutorialStep(tutorialStepID);
    TutorialManager::Instance()->ForceTutorialStepCompleted(tutorialStepID);
  }

  Ref<Object> spellbookGridView;
  Ref<FollowTransform> follower;
  std::string tutorialStepID;
  bool setTutorialStepInsteadOfForce = false;
  Ref<engine::Button> button;
};
const engine::Registered<FindFirstArtifactButtonAndSetFollow> findFirstArtifactButtonAndSetFollow;

// Points at the icon of the first spell that can be upgraded. Unlike the one above it doesn't
// listen for the click; it shows or hides the pointer instead.
class FindFirstUpgradableArtifactAndSetFollower : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FindFirstUpgradableArtifactAndSetFollower>& type) {
    type.Base<engine::Component>()
        .Field("spellbookGridView", &FindFirstUpgradableArtifactAndSetFollower::spellbookGridView)
        .Field("follower", &FindFirstUpgradableArtifactAndSetFollower::follower);
  }

 private:
  void WhenEnabled() override {
    const auto* card = FirstCard(*spellbookGridView, [](const ArtifactDisplay& shown) {
      // A card may have no artifact yet, so that is checked before asking about the upgrade.
      return shown.GetArtifactInfo() && shown.GetArtifactInfo()->CanBeUpgraded();
    });
    if (!card) return;
    target = card->GetArtifactIcon();
    follower->SetFollowTarget(target);
  }

  // Here the parents count as well: closing a panel around the icon hides the pointer, and opening
  // it brings the pointer back. With no target the pointer stays hidden.
  void EachFrame() override { follower->Owner().SetActive(target && target->IsActiveInHierarchy()); }

  Ref<Object> spellbookGridView;
  Ref<FollowTransform> follower;
  Ref<Object> target;
};
const engine::Registered<FindFirstUpgradableArtifactAndSetFollower> findFirstUpgradableArtifactAndSetFollower;

// Marks the step in which the player saves up for a spell; it does nothing.
class TutorialWaitForSpellShards : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TutorialWaitForSpellShards>& type) {
    type.Base<engine::Component>().Field("artifactManager", &TutorialWaitForSpellShards::artifactManager);
  }

 private:
  Ref<Object> artifactManager;
};
const engine::Registered<TutorialWaitForSpellShards> tutorialWaitForSpellShards;

}  // namespace
}  // namespace Gameplay::Tutorial
