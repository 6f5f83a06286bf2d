/*
 * Holds the spells of a scene and answers questions about them through one static instance.
 * WhenCreated claims the instance and initialises the spells; WhenStarted then settles their
 * skipped milestones, announces that the manager is ready and listens for reward requests and
 * booster changes. The queries built on Artifacts() find nothing without an instance, while
 * AnyBelowMaxLevel reads the tables and the save instead.
 */
#include "game/challenges/artifacts/artifact_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_tables.h"
#include "game/challenges/artifacts/artifact_ui_screen.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/data/store/rows_of.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Artifacts {
namespace {

constinit engine::Static<engine::Ref<ArtifactManager>> artifactManager;

// For the figures of a run, which may end away from the mine.
constinit engine::Static<int> learntLevels;

// Counts afresh instead of adding, so it may run after any event and as often as needed. Levels of
// 3, 0 and 2 give 5.
void CountLevels() {
  *learntLevels = 0;
  for (const Artifact* artifact : ArtifactManager::Artifacts()) *learntLevels += artifact->CurrentLevel();
}

// The total is taken while the spells can be reached and only read when the figures are collected.
// Counting at that point would give 0 if the manager were gone.
const engine::StartupHook spellFiguresHook([] {
  ArtifactManager::OnArtifactManagerInitialized() += &CountLevels;
  Artifact::OnArtifactPurchaseMade() += &CountLevels;
  engine::RunFigures::Collecting() += [](engine::Json& figures) { figures.Set("spells", *learntLevels); };
});

int OrderOf(const Artifact* artifact) { return ArtifactDataAccessor::GetArtifactOrder(artifact->ArtifactId()); }

}  // namespace

engine::Ref<ArtifactManager> ArtifactManager::Instance() { return *artifactManager; }

// The pointers lead into the manager's own vector. Callers don't own them and mustn't keep them
// beyond the manager's life or a change in the size of that vector.
std::vector<Artifact*> ArtifactManager::Artifacts() {
  std::vector<Artifact*> all;
  if (!Instance()) return all;
  for (Artifact& artifact : Instance()->artifacts) all.push_back(&artifact);
  return all;
}

Artifact* ArtifactManager::GetArtifact(std::string_view artifactId) {
  const std::vector<Artifact*> all = Artifacts();
  const auto found = std::ranges::find(all, artifactId, &Artifact::ArtifactId);
  return found == all.end() ? nullptr : *found;
}

bool ArtifactManager::HasUnlockedArtifact() { return std::ranges::any_of(Artifacts(), &Artifact::Unlocked); }

std::vector<Artifact*> ArtifactManager::OfferedArtifacts() {
  std::vector<Artifact*> offered = Artifacts();
  std::erase_if(offered, [](const Artifact* artifact) { return !artifact->ArtifactIsEnabled(); });
  // The sort is stable, so spells with the same order number keep their places from the manager's
  // list.
  std::ranges::stable_sort(offered, {}, &OrderOf);
  return offered;
}

// Asked with every coin that comes in, so it doesn't sort the whole book.
Artifact* ArtifactManager::NextToLearn() {
  std::vector<Artifact*> unlearnt = Artifacts();
  std::erase_if(unlearnt, [](const Artifact* artifact) {
    return artifact->Unlocked() || !artifact->ArtifactIsEnabled() || artifact->ShouldBeHidden();
  });
  // Only the first spell in order is considered. If those with orders 2 and 5 are left and the
  // first doesn't meet its requirements, the answer is none, even if the other does.
  const auto next = std::ranges::min_element(unlearnt, {}, &OrderOf);
  return next != unlearnt.end() && (*next)->RequirementsMet() ? *next : nullptr;
}

bool ArtifactManager::AnyBelowMaxLevel() {
  using Zorv::Save::SaveValue;
  using Accessor = ArtifactDataAccessor;
  const auto spells = Zorv::Data::RowsOf<DataAssetArtifactControls>();
  return std::ranges::any_of(spells, [](const DataArtifactControl& spell) {
    // The level is looked up by spell id under the type Artifact, with no Artifact object needed.
    // That is why this works in a scene without a manager.
    const auto level = SaveValue::CreateInstanceVariant<Zorv::Save::SaveValueInt>("CurrentLevel", spell.spellID,
                                                                                  engine::TypeFor<Artifact>());
    return Accessor::GetArtifactIsActive(spell.spellID) && !Accessor::IsArtifactMaxLevel(spell.spellID, level->Value());
  });
}

bool ArtifactManager::ShouldReward() {
  return Zorv::Conditions::ConditionManager::IsConditionEnabled("ArtifactsRewardsEnabled");
}

void ArtifactManager::WhenCreated() {
  // A second manager removes its own object and leaves the first one, with its spells, in place.
  if (*artifactManager) return Owner().Destroy();
  *artifactManager = this;
  for (Artifact& artifact : artifacts) artifact.Initialise();
}

void ArtifactManager::WhenStarted() {
  // A manager that was turned away in WhenCreated must not raise the event or subscribe a second
  // time.
  if (Instance().Get() != this) return;
  // Done before the event below, so that listeners already find the skipped milestones settled.
  for (Artifact& artifact : artifacts) artifact.DetermineSkippedMilestones();
  OnArtifactManagerInitialized().Raise();
  ArtifactUIScreen::OnRequestCompileUnclaimedRewards() += {this, &ArtifactManager::CompileAvailableRewards};
  Challenges::ChallengeManager::ActiveBoostersChanged() += {this, &ArtifactManager::RefreshEffects};
}

void ArtifactManager::CompileAvailableRewards() {
  for (Artifact& artifact : artifacts) artifact.CacheUnclaimedRewards();
}

// A challenge's booster may have made them stronger.
void ArtifactManager::RefreshEffects() {
  for (const Artifact& artifact : artifacts) {
    // Locked spells are passed over, so a change of boosters doesn't put an effect on the floor
    // that the player hasn't got.
    if (artifact.Unlocked()) artifact.RefreshEffect();
  }
}

void ArtifactManager::ToggleDebugArtifactsEnabled() {
  debugAllArtifactsAvailable = !debugAllArtifactsAvailable;
  // The flag bears on every spell at once, so each one has to announce its state again.
  for (const Artifact& artifact : artifacts) artifact.AnnounceUnlockState();
}

void ArtifactManager::Describe(engine::TypeOf<ArtifactManager>& type) {
  type.Base<engine::Component>()
      .Field("artifacts", &ArtifactManager::artifacts)
      .Field("debugAllArtifactsAvailable", &ArtifactManager::debugAllArtifactsAvailable)
      .Operation("ToggleDebugArtifactsEnabled", &ArtifactManager::ToggleDebugArtifactsEnabled);
}
static const engine::Registered<ArtifactManager> registeredManager;

}  // namespace Gameplay::Artifacts
