// Reports how many spells a player has, and the level of the extra miner's.
#include <algorithm>

#include "engine/loop/hooks.h"
#include "game/attribution/partners/milestones.h"
#include "game/challenges/artifacts/artifact_manager.h"

namespace Game::Analytics {
namespace {

using Gameplay::Artifacts::Artifact;

constexpr std::string_view kNorbert = "norbert_booster";

void OnArtifactUnlocked(const Artifact& artifact) {
  // Counted when the event arrives, over all spells of the manager: with three unlocked the report
  // is Unlock3Artifacts.
  const auto unlocked = std::ranges::count_if(Gameplay::Artifacts::ArtifactManager::Artifacts(), &Artifact::Unlocked);
  Milestones::Report("Unlock" + std::to_string(unlocked) + "Artifacts");
  if (artifact.ArtifactId() == kNorbert) Milestones::Report("UnlockNorbert", "UnlockNorbert");
}

// Upgrades of other spells are not reported. At level 4 this one gives UpgradeNorbertLvl4.
void OnArtifactUpgraded(const Artifact& artifact) {
  if (artifact.ArtifactId() == kNorbert)
    Milestones::Report("UpgradeNorbertLvl" + std::to_string(artifact.CurrentLevel()));
}

// The events are static, so subscribing once at startup covers the spells of every scene.
const engine::StartupHook hook([] {
  Artifact::ArtifactUnlockedEvent() += &OnArtifactUnlocked;
  Artifact::ArtifactUpgradedEvent() += &OnArtifactUpgraded;
});

}  // namespace
}  // namespace Game::Analytics
