// The artifacts of the spellbook.
#pragma once

#include <vector>

#include "game/challenges/artifacts/artifact.h"

namespace Gameplay::Artifacts {

// TODO(challenges): answers as for a new player.
class ArtifactManager {
 public:
  static std::vector<const Artifact*> Artifacts() { return {}; }
  static const Artifact* GetArtifact(const std::string& /*spellId*/) { return nullptr; }
  static bool HasUnlockedArtifact() { return false; }
};

}  // namespace Gameplay::Artifacts
