// What counts for the tasks of artifacts. Unlocking one raises the same event as a level does.
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using namespace Gameplay::Artifacts;
using Icon = std::shared_ptr<engine::Sprite>;
using Zorv::TaskSystem::TaskProgressListenerFor;

// Adds to the progress of that artifact at each event. Unlocking a spell and buying two levels
// raises three events, so it counts three. The lambda holds a bare this, so the listener must live
// as long as the event can be raised.
struct TaskProgressListenerUpgradeArtifact : TaskProgressListenerFor<TaskTypeId::upgrade_artifact> {
  void Initialise() override {
    Artifact::ArtifactUpgradedEvent() += [this](const Artifact& artifact) { IncrementProgress(artifact.ArtifactId()); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return ArtifactDataAccessor::GetIcon(id); }
};
static const engine::Registered<TaskProgressListenerUpgradeArtifact> upgradeArtifact;

// Sets the progress to 1 where the listener above adds, so further levels of the same spell do not
// raise it.
struct TaskProgressListenerUnlockArtifact : TaskProgressListenerFor<TaskTypeId::unlock_artifact> {
  void Initialise() override {
    Artifact::ArtifactUpgradedEvent() += [this](const Artifact& artifact) { SetProgress(1, artifact.ArtifactId()); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return ArtifactDataAccessor::GetIcon(id); }
};
static const engine::Registered<TaskProgressListenerUnlockArtifact> unlockArtifact;

// Reacts to a single spell and reports its progress without an artifact id, so it has no variant
// icon either.
struct TaskProgressListenerUnlockNorbert : TaskProgressListenerFor<TaskTypeId::unlock_norbert> {
  void Initialise() override {
    Artifact::ArtifactUpgradedEvent() += [this](const Artifact& artifact) {
      if (artifact.ArtifactId() == "norbert_booster") SetProgress(1);
    };
  }
};
static const engine::Registered<TaskProgressListenerUnlockNorbert> unlockNorbert;

}  // namespace Game::Tasks
