// One spell of the spellbook: what the player has of it.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/scene_event.h"
#include "game/framework/conditions/abstract_conditional_handler.h"
#include "game/save/saved.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Artifacts {

class ArtifactEffectHandler;

// It is bought once, and gains levels. While it is unlocked, its cast handler keeps one number of the floor changed.
class Artifact : public engine::Trackable, public Zorv::Save::ISaveValueVariant {
 public:
  // Loads what the player has, and casts it.
  void Initialise();
  // Milestones that were passed before there were any are never granted or shown. This settles how many, once.
  void DetermineSkippedMilestones();

  const std::string& ArtifactId() const { return artifactId; }
  std::string SaveValueVariant() const override { return artifactId; }
  std::string ArtifactName() const;
  std::shared_ptr<engine::Sprite> IconSprite() const;
  // 0 until it is bought.
  int CurrentLevel() const { return savedCurrentLevel ? savedCurrentLevel->Value() : 0; }
  int MaxLevel() const;
  bool IsMaxLevel() const { return CurrentLevel() >= MaxLevel(); }
  double Value() const;
  int UnlockCost() const;
  int UpgradeCost() const;
  bool ArtifactIsEnabled() const;
  bool ShouldBeHidden() const { return hidden; }
  // Until every further requirement is met, it can't be bought, and counts as locked even if it was.
  bool RequirementsMet() const;
  bool Unlocked() const;
  bool GetArtifactActive() const { return Unlocked(); }
  bool CanBeUpgraded() const;

  // Each does nothing where it isn't allowed. Nothing is paid here: that is the button's business.
  void Unlock();
  void TryLevelUp();
  // For development: no check is made, and locking leaves the effect in place.
  void SetLevel(int level);
  void Lock() { savedCurrentLevel->SetValue(0); }
  // Casts it again with its present value.
  void RefreshEffect() const;

  // Whether the next level pays.
  bool IsBeforeMilestone() const;
  // Puts the rewards of a milestone at exactly the present level into the cache. False when there is none.
  bool CheckMilestoneCrossed();
  // The same for each that was reached while milestones gave no rewards.
  void CacheUnclaimedRewards();
  // Lists are read from there on, so a damaged save must not lead in front of them.
  int SkippedRewardMilestones() const { return std::max(saveSkippedRewardMilestones->Value(), 0); }
  // As it stood when the game started.
  static int GetSkippedMilestones(const std::string& artifactId);
  std::vector<int> FreeRewardTiersClaimed() const { return saveFreeRewardTiersClaimed->Value(); }
  bool HasClaimedFreeReward(int index) const { return Holds(saveFreeRewardTiersClaimed, index); }
  bool HasClaimedPremiumReward(int index) const { return Holds(savePremiumRewardTiersClaimed, index); }
  void RegisterFreeRewardClaimed(int index) { RegisterClaim(saveFreeRewardTiersClaimed, index); }
  void RegisterPremiumRewardClaimed(int index) { RegisterClaim(savePremiumRewardTiersClaimed, index); }

  // With Unlocked: at the start, and whenever that may have changed.
  engine::SceneEvent<bool>& OnUnlockStateChange() { return onUnlockStateChange; }
  void AnnounceUnlockState() const { onUnlockStateChange.Raise(Unlocked()); }
  engine::Event<int> OnArtifactLevelChange;
  engine::Event<> OnRewardClaimed;

  // After any artifact was unlocked or gained a level.
  static inline engine::StaticEvent<> OnArtifactPurchaseMade;
  // Unlocking raises the first for level 1, and then the second.
  static inline engine::StaticEvent<Artifact> ArtifactUpgradedEvent;
  static inline engine::StaticEvent<Artifact> ArtifactUnlockedEvent;

  static void Describe(engine::TypeOf<Artifact>& type);

 private:
  using SavedIndexes = Zorv::Save::Saved<Zorv::Save::SaveValueListInt>;

  static bool Holds(const SavedIndexes& claimed, int index);
  void RegisterClaim(const SavedIndexes& claimed, int index);

  std::string artifactId;
  bool hidden = false;
  engine::Ref<ArtifactEffectHandler> castHandler;  // May be none.
  std::vector<engine::Ref<Zorv::Conditions::AbstractConditionalHandler>> additionalUnlockRequirements;
  engine::SceneEvent<bool> onUnlockStateChange;

  Zorv::Save::Saved<Zorv::Save::SaveValueInt> savedCurrentLevel;
  SavedIndexes saveFreeRewardTiersClaimed;
  SavedIndexes savePremiumRewardTiersClaimed;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> saveSkippedRewardMilestones;
};

}  // namespace Gameplay::Artifacts
