// Reads the tables of the spellbook.
#pragma once

#include "game/economy/current_level_properties_accessor.h"

namespace Gameplay::Artifacts {

// TODO(challenges): it has no artifacts or spells.
class ArtifactDataAccessor {
 public:
  static bool ArtifactsEnabled() { return true; }
  static std::shared_ptr<engine::Sprite> GetIcon(const std::string& /*artifactId*/) { return nullptr; }
  // In seconds of income.
  static float GetBaseTipValue() { return Economy::CurrentLevelPropertiesAccessor::Globals().baseTipValue; }
};

}  // namespace Gameplay::Artifacts
