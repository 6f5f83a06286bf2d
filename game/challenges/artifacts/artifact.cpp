/*
 * Keeps what the player has of one artifact (level, claimed rewards, skipped milestones) in saved
 * values, and passes the value of that level to its cast handler. Initialise has to run first,
 * since it sets those saved values up. Prices, values and milestones are asked of
 * ArtifactDataAccessor by id and level. A new level is saved first, then cast, then raised as
 * events, so that listeners read the new state. Milestone rewards go to ArtifactRewardCacheHelper,
 * and their index in the accessor's list is noted as claimed.
 */
#include "game/challenges/artifacts/artifact.h"

#include <algorithm>
#include <map>

#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_effect_handler.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/artifacts/artifact_reward_cache_helper.h"
#include "game/challenges/artifacts/artifact_tables.h"
#include "game/economy/place/stage_manager.h"
#include "game/save/save_manager.h"

namespace Gameplay::Artifacts {

using Accessor = ArtifactDataAccessor;
using Zorv::Save::ManagedSaveValueAttribute;

namespace {
// Lets the static GetSkippedMilestones answer for an id without an Artifact at hand. constinit
// demands constant initialisation, so nothing here depends on the order in which other statics are
// constructed.
constinit engine::Static<std::map<std::string, int>> skippedMilestonesLookup;
}

void Artifact::Initialise() {
  Zorv::Save::SaveManager::InitializeVariantSaveValues(*this, engine::TypeFor<Artifact>());
  // Unlocked already counts a default built artifact, so this is right even before its level is
  // set to 1 below.
  AnnounceUnlockState();
  Stages::StageManager::OnStageChanged().Resubscribe({this, &Artifact::AnnounceUnlockState});
  for (const auto& requirement : additionalUnlockRequirements) {
    requirement->ConditionMetChangedAction().Resubscribe({this, &Artifact::AnnounceUnlockState});
  }
  // A level from the save is kept: 4 stays 4, and 0 becomes 1. This bypasses Unlock, so no
  // purchase event is raised. It comes before the cast, which needs the value of level 1.
  if (Accessor::GetArtifactDefaultBuilt(artifactId) && CurrentLevel() == 0) savedCurrentLevel->SetValue(1);
  if (Unlocked() && castHandler) castHandler->Load(Value());
}

void Artifact::DetermineSkippedMilestones() {
  // Once a count is saved, a later call leaves it alone, however far the level has risen. With
  // milestones at 5 and 10 and level 7 it saves 1. The two reward lists are needed for the call
  // and then dropped.
  if (!saveSkippedRewardMilestones->IsPopulated()) {
    Accessor::Rewards free;
    Accessor::Rewards premium;
    saveSkippedRewardMilestones->SetValue(Accessor::GetMilestonesReached(artifactId, CurrentLevel(), free, premium));
  }
  // emplace leaves an existing entry as it is, so a count saved later in the session doesn't show
  // here.
  skippedMilestonesLookup->emplace(artifactId, SkippedRewardMilestones());
}

int Artifact::GetSkippedMilestones(const std::string& artifactId) {
  const auto found = skippedMilestonesLookup->find(artifactId);
  return found == skippedMilestonesLookup->end() ? 0 : found->second;
}

std::string Artifact::ArtifactName() const { return Accessor::GetArtifactNameText(artifactId); }
std::shared_ptr<engine::Sprite> Artifact::IconSprite() const { return Accessor::GetIcon(artifactId); }
int Artifact::MaxLevel() const { return Accessor::GetArtifactMaxLevel(artifactId); }
double Artifact::Value() const { return Accessor::GetArtifactValue(artifactId, CurrentLevel()); }
int Artifact::UnlockCost() const { return Accessor::GetArtifactUnlockCost(artifactId); }
int Artifact::UpgradeCost() const { return Accessor::GetArtifactUpgradeCost(artifactId, CurrentLevel()); }
bool Artifact::ArtifactIsEnabled() const { return Accessor::GetArtifactIsActive(artifactId); }

bool Artifact::RequirementsMet() const {
  return std::ranges::all_of(additionalUnlockRequirements,
                             [](const auto& requirement) { return requirement->ConditionMet(); });
}

bool Artifact::Unlocked() const {
  // An unmet requirement outweighs the rest: even an artifact at level 3 is locked until it is
  // met.
  return RequirementsMet() && (CurrentLevel() > 0 || ArtifactManager::DebugAllArtifactsAvailable() ||
                               Accessor::GetArtifactDefaultBuilt(artifactId));
}

bool Artifact::CanBeUpgraded() const { return Unlocked() && !IsMaxLevel() && ArtifactIsEnabled(); }

void Artifact::Unlock() {
  if (CurrentLevel() > 0) return;
  savedCurrentLevel->SetValue(1);
  // Value is worked out from the saved level, so this must follow SetValue.
  RefreshEffect();
  ArtifactUpgradedEvent().Raise(*this);
  ArtifactUnlockedEvent().Raise(*this);
  OnArtifactLevelChange.Raise(1);
  AnnounceUnlockState();
  OnArtifactPurchaseMade().Raise();
}

void Artifact::TryLevelUp() {
  if (CanBeUpgraded()) SetLevel(CurrentLevel() + 1);
}

void Artifact::SetLevel(int level) {
  savedCurrentLevel->SetValue(level);
  RefreshEffect();
  ArtifactUpgradedEvent().Raise(*this);
  OnArtifactLevelChange.Raise(level);
  AnnounceUnlockState();
  OnArtifactPurchaseMade().Raise();
}

void Artifact::RefreshEffect() const {
  if (castHandler) castHandler->RefreshValue(Value());
}

bool Artifact::IsBeforeMilestone() const {
  const auto milestones = Accessor::GetRewardMilestones(artifactId);
  return ArtifactManager::ShouldReward() &&
         std::ranges::count(milestones, CurrentLevel() + 1, &DataArtifactRewardMilestone::unlockLevel) > 0;
}

bool Artifact::CheckMilestoneCrossed() {
  int index = 0;
  std::optional<Castle::CastleReward> free;
  std::optional<Castle::CastleReward> premium;
  if (!Accessor::GetShouldReward(artifactId, CurrentLevel(), index, free, premium)) return false;
  if (!ArtifactManager::ShouldReward()) {
    saveSkippedRewardMilestones->SetValue(index);
    return false;
  }
  ArtifactRewardCacheHelper::CacheReward(free);
  RegisterFreeRewardClaimed(index);
  ArtifactRewardCacheHelper::CacheReward(premium);
  RegisterPremiumRewardClaimed(index);
  return true;
}

void Artifact::CacheUnclaimedRewards() {
  Accessor::Rewards free;
  Accessor::Rewards premium;
  const int reached = Accessor::GetMilestonesReached(artifactId, CurrentLevel(), free, premium);
  // Both lists have an entry per milestone reached, so index fits either. With 1 skipped and 3
  // reached, indexes 1 and 2 are looked at; if the skipped count is the larger, nothing happens.
  // The claim checks let this run again without granting a reward twice.
  for (int index = SkippedRewardMilestones(); index < reached; ++index) {
    if (!HasClaimedFreeReward(index)) {
      RegisterFreeRewardClaimed(index);
      ArtifactRewardCacheHelper::CacheReward(free[index]);
    }
    if (!HasClaimedPremiumReward(index)) {
      RegisterPremiumRewardClaimed(index);
      ArtifactRewardCacheHelper::CacheReward(premium[index]);
    }
  }
}

bool Artifact::Holds(const SavedIndexes& claimed, int index) {
  return std::ranges::find(claimed->Value(), index) != claimed->Value().end();
}

void Artifact::RegisterClaim(const SavedIndexes& claimed, int index) {
  if (!Holds(claimed, index)) {
    // The saved list is replaced as a whole by a longer copy. An index that is already in it isn't
    // added again, but OnRewardClaimed is still raised.
    std::vector<int> indexes = claimed->Value();
    indexes.push_back(index);
    claimed->SetValue(std::move(indexes));
  }
  OnRewardClaimed.Raise();
}

void Artifact::Describe(engine::TypeOf<Artifact>& type) {
  type.Implements<Zorv::Save::ISaveValueVariant>()
      .Field("artifactId", &Artifact::artifactId)
      .Field("hidden", &Artifact::hidden)
      .Field("castHandler", &Artifact::castHandler)
      .Field("additionalUnlockRequirements", &Artifact::additionalUnlockRequirements)
      .Field("onUnlockStateChange", &Artifact::onUnlockStateChange)
      .Field("savedCurrentLevel", &Artifact::savedCurrentLevel, ManagedSaveValueAttribute("CurrentLevel"))
      .Field("saveFreeRewardTiersClaimed", &Artifact::saveFreeRewardTiersClaimed,
             ManagedSaveValueAttribute("FreeRewardsClaimed"))
      .Field("savePremiumRewardTiersClaimed", &Artifact::savePremiumRewardTiersClaimed,
             ManagedSaveValueAttribute("PremiumRewardsClaimed"))
      .Field("saveSkippedRewardMilestones", &Artifact::saveSkippedRewardMilestones,
             ManagedSaveValueAttribute("RewardMilestonesSkipped"));
}
static const engine::Registered<Artifact> registeredArtifact;

}  // namespace Gameplay::Artifacts
