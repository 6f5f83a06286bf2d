// One artifact of the spellbook.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/scene_event.h"
#include "game/framework/conditions/abstract_conditional_handler.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Artifacts {

// TODO(challenges): none can be bought or levelled up.
class Artifact : public engine::Trackable {
 public:
  void Initialise();

  const std::string& ArtifactId() const { return artifactId; }
  std::string ArtifactName() const { return artifactId; }
  std::shared_ptr<engine::Sprite> IconSprite() const { return nullptr; }
  int CurrentLevel() const { return 0; }
  // It is bought, and every further requirement is met.
  bool Unlocked() const;
  bool CanBeUpgraded() const { return false; }
  // With Unlocked: at the start, and whenever a requirement changes.
  engine::SceneEvent<bool>& OnUnlockStateChange() { return onUnlockStateChange; }

  // After any artifact was unlocked or gained a level.
  static inline engine::StaticEvent<> OnArtifactPurchaseMade;
  // Unlocking raises the first for level 1, and then the second.
  static inline engine::StaticEvent<Artifact> ArtifactUpgradedEvent;
  static inline engine::StaticEvent<Artifact> ArtifactUnlockedEvent;

  static void Describe(engine::TypeOf<Artifact>& type);

 private:
  void AnnounceUnlockState() const { onUnlockStateChange.Raise(Unlocked()); }

  std::string artifactId;
  std::vector<engine::Ref<Zorv::Conditions::AbstractConditionalHandler>> additionalUnlockRequirements;
  engine::SceneEvent<bool> onUnlockStateChange;
};

}  // namespace Gameplay::Artifacts
