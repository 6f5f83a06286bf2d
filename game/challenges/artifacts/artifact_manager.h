// Keeps the spells of the spellbook.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "game/challenges/artifacts/artifact.h"

namespace Gameplay::Artifacts {

// One stands in the interface of the mine. Away from there no spell is found, and none is at work.
class ArtifactManager : public engine::Component {
 public:
  static engine::Ref<ArtifactManager> Instance();
  static std::vector<Artifact*> Artifacts();
  // None for an id that it doesn't hold.
  static Artifact* GetArtifact(std::string_view artifactId);
  static bool HasUnlockedArtifact();
  // Those that are offered, in the order of the book.
  static std::vector<Artifact*> OfferedArtifacts();
  // Of these the first that is still locked; none while that asks for more than gems.
  static Artifact* NextToLearn();
  // Whether a spell has a level left. The castle may ask, too.
  static bool AnyBelowMaxLevel();
  // After the manager has started, in each scene that has one.
  static inline engine::StaticEvent<> OnArtifactManagerInitialized;

  // Whether milestones pay.
  static bool ShouldReward();
  static bool PremiumAvailable() { return true; }

  // For development: every spell counts as unlocked.
  static bool DebugAllArtifactsAvailable() { return Instance() && Instance()->debugAllArtifactsAvailable; }
  void ToggleDebugArtifactsEnabled();

  static void Describe(engine::TypeOf<ArtifactManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void CompileAvailableRewards();
  void RefreshEffects();

  std::vector<Artifact> artifacts;
  bool debugAllArtifactsAvailable = false;
};

}  // namespace Gameplay::Artifacts
