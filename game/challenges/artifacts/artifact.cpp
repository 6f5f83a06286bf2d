#include "game/challenges/artifacts/artifact.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Gameplay::Artifacts {

void Artifact::Initialise() {
  AnnounceUnlockState();
  for (const auto& requirement : additionalUnlockRequirements) {
    requirement->ConditionMetChangedAction() += {this, &Artifact::AnnounceUnlockState};
  }
}

bool Artifact::Unlocked() const {
  const auto isMet = [](const auto& requirement) { return requirement->ConditionMet(); };
  return std::ranges::all_of(additionalUnlockRequirements, isMet) && CurrentLevel() > 0;
}

void Artifact::Describe(engine::TypeOf<Artifact>& type) {
  type.Field("artifactId", &Artifact::artifactId)
      .Field("additionalUnlockRequirements", &Artifact::additionalUnlockRequirements)
      .Field("onUnlockStateChange", &Artifact::onUnlockStateChange);
}

}  // namespace Gameplay::Artifacts
