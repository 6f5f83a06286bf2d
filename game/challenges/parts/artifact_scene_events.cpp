// Turn what happens to the spellbook into scene events.
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/artifacts/artifact_tables.h"

namespace Gameplay::Artifacts {
namespace {

// Follows one spell.
class ArtifactUpgradeEventHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ArtifactUpgradeEventHandler>& type) {
    type.Base<engine::Component>()
        .Field("targetArtifactID", &ArtifactUpgradeEventHandler::targetArtifactID)
        .Field("onUnlock", &ArtifactUpgradeEventHandler::onUnlock)
        .Field("onLoadUnlock", &ArtifactUpgradeEventHandler::onLoadUnlock)
        .Field("onUpgrade", &ArtifactUpgradeEventHandler::onUpgrade);
  }

 private:
  // Subscribing at creation and not on enabling lets the handler hear of its spell while it is
  // disabled. Nothing in this class takes the subscriptions back.
  void WhenCreated() override {
    Artifact::ArtifactUnlockedEvent() += {this, &ArtifactUpgradeEventHandler::OnUnlocked};
    Artifact::ArtifactUpgradedEvent() += {this, &ArtifactUpgradeEventHandler::OnUpgraded};
    // The component may be enabled before the spellbook is ready, when Load finds nothing to tell.
    // This runs it again once the manager is initialised.
    ArtifactManager::OnArtifactManagerInitialized() += {this, &ArtifactUpgradeEventHandler::Load};
  }
  void WhenEnabled() override { Load(); }

  // Reports a state, not a change. It runs on every enabling and again on initialisation, so
  // onLoadUnlock can be raised several times for one spell, and what hangs on it must bear
  // repeating.
  void Load() const {
    const Artifact* artifact = ArtifactManager::GetArtifact(targetArtifactID.Value());
    if (artifact && artifact->Unlocked()) onLoadUnlock.Raise();
  }
  // The event is static and tells of every spell, so the id picks out the one that is followed.
  void OnUnlocked(const Artifact& artifact) const {
    if (targetArtifactID == artifact.ArtifactId()) onUnlock.Raise();
  }
  void OnUpgraded(const Artifact& artifact) const {
    if (targetArtifactID == artifact.ArtifactId()) onUpgrade.Raise();
  }

  DropdownArtifactId targetArtifactID;
  engine::SceneEvent<> onUnlock;
  engine::SceneEvent<> onLoadUnlock;  // It is unlocked already.
  engine::SceneEvent<> onUpgrade;
};
const engine::Registered<ArtifactUpgradeEventHandler> artifactUpgradeEvents;

class ArtifactsEnabledHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ArtifactsEnabledHandler>& type) {
    type.Base<engine::Component>()
        .Field("onArtifactsEnabled", &ArtifactsEnabledHandler::onArtifactsEnabled)
        .Field("onArtifactsDisabled", &ArtifactsEnabledHandler::onArtifactsDisabled);
  }

 private:
  void WhenStarted() override {
    // The event tells only of later changes, so the present value has to be read once here, or the
    // scene would wait for the first switch.
    Tell(ArtifactDataAccessor::ArtifactsEnabled());
    ArtifactDataAccessor::ArtifactsEnabledValueChangeAction() += {this, &ArtifactsEnabledHandler::Tell};
  }
  // Both events have the same type, so the choice yields the member itself and not a copy, and
  // Raise reaches the listeners set up in the scene.
  void Tell(bool isEnabled) { (isEnabled ? onArtifactsEnabled : onArtifactsDisabled).Raise(); }

  engine::SceneEvent<> onArtifactsEnabled;
  engine::SceneEvent<> onArtifactsDisabled;
};
const engine::Registered<ArtifactsEnabledHandler> artifactsEnabled;

}  // namespace
}  // namespace Gameplay::Artifacts
