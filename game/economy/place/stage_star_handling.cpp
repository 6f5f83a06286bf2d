/*
 * Counts the stars that the current stage has earned, from its built products, level rewards and
 * unlocks. Each upgrade, unlock or stage load makes CalculateCurrentStars rebuild the list of star
 * ids from the managers, save it and raise the events. A second saved list remembers which stars
 * were already told of, so a recount announces only new ones, and a third remembers which stars of
 * a challenge have paid. The total to reach comes from the stage's data, a running challenge or a
 * debug value.
 */
#include "game/economy/place/stage_star_handling.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/challenge_id_helper.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"

namespace Gameplay::Stages {
namespace {

using Economy::UnlockManager;
using Economy::UpgradeManager;
using Stage = Economy::CurrentLevelPropertiesAccessor;
using StarIds = std::vector<std::string>;

using namespace Zorv::Save;

// The list has a separate value for each variant: Value() is that of the current one, while a
// challenge's can be read by its variant at any time.
StaticSaved<StageStarHandling, MultiSaveValueOf<SaveValueListString>> savedCollectedStarIds(
    "CollectedStars", MultiSaveGroup::GameplayTypeRetryPersist);

StaticSaved<StageStarHandling, MultiSaveValueOf<SaveValueListString>> savedPaidStarIds(
    "StarsThatPaid", MultiSaveGroup::GameplayTypeRetryPersist);

// What OnStarsGained has told of. The stars of a challenge's earlier tries stay in it.
StaticSaved<StageStarHandling, MultiSaveValueOf<SaveValueListString>> savedToldStarIds(
    "StarsTold", MultiSaveGroup::GameplayTypeRetryPersist);

struct State {
  int currentStars = 0;
  int totalStarsRequired = 0;
  // Zero or less means that no debug value is set.
  int debugTotalStarsRequired = 0;
};
constinit engine::Static<State> state;

constexpr std::string_view kProduct = "productUnlock_";

StarIds EarnedStarIds() {
  StarIds ids;
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    // A product at level 2 with one reward unlocked gives two stars: one for being built and one
    // for the reward.
    const int level = UpgradeManager::GetProductUpgradeLevel(product);
    if (level > 0) ids.push_back(StageStar::OfProduct(product).Id());
    const int rewards = Stage::GetUnlockedLevelRewardCount(product, level);
    for (int tier = 0; tier < rewards; ++tier) ids.push_back(StageStar::OfLevelReward(product, tier).Id());
  }
  for (const int unlock : UnlockManager::AllCollectedUnlocks()) {
    std::string id = StageStar::OfUnlock(unlock).Id();
    // An unlock that is listed twice still gives one star, as the length of this list is the
    // count.
    if (std::ranges::find(ids, id) == ids.end()) ids.push_back(std::move(id));
  }
  return ids;
}

// What a stage opens with is no gain.
bool IsBuiltFromTheStart(const std::string& starId) {
  // Ids of other kinds, and those without a readable number, give none here and so count as gains.
  const auto product = starId.starts_with(kProduct) ? engine::ParseInt(starId.substr(kProduct.size())) : std::nullopt;
  return product && Stage::GetProductDefaultBuilt(*product);
}

// Adds the unknown ids to the saved list in place, and returns how many of them are gains. Of
// three ids, one known and one built from the start, the result is 1, and all three are known
// afterwards.
int TellOnce(const StarIds& ids) {
  StarIds& told = savedToldStarIds->Value();
  int gained = 0;
  for (const std::string& id : ids) {
    if (std::ranges::find(told, id) != told.end()) continue;
    told.push_back(id);
    if (!IsBuiltFromTheStart(id)) ++gained;
  }
  return gained;
}

// An id that names no challenge counts as 0 stars.
int CountForChallenge(MultiSaveValueOf<SaveValueListString>& starIds, std::string_view challengeId) {
  const auto variant = Challenges::ChallengeIdHelper::GetChallengeMultiSaveVariant(challengeId);
  return variant ? static_cast<int>(starIds.GetVariantValue(*variant).size()) : 0;
}

// OnTotalReached comes with every announcement while the stage is complete, not just the first, so
// its listeners must bear repeats.
void AnnounceStars() {
  StageStarHandling::OnCurrentStarsUpdated().Raise();
  if (StageStarHandling::IsComplete()) StageStarHandling::OnTotalReached().Raise();
}

// The run's first stage opens without a count, and would otherwise find the stars of the one before.
void ForgetStars() {
  // Has to be cleared along with the saved list, because CurrentStars() takes the larger of the
  // two.
  state->currentStars = 0;
  savedCollectedStarIds->SetValue({});
  savedToldStarIds->SetValue({});
}

// Runs for each scene that loads. Without the copy into the told list, the next count would
// announce every star collected so far as a gain.
void OnSceneLoaded(const engine::Scene&) {
  // An older save has no such list yet.
  if (!savedToldStarIds->IsCurrentValuePopulated()) savedToldStarIds->SetValue(savedCollectedStarIds->Value());
  StageStarHandling::ValidateChallengeStarSaves();
  StageStarHandling::CalculateTotalAvailableStars();
}

void OnUnlockAdded(int) { StageStarHandling::CalculateCurrentStars(); }

void ReportStars(engine::Json& figures) { figures.Set("stars", StageStarHandling::CurrentStars()); }

}  // namespace

// Index 2 with tier 1 gives productUpgrade_2_1. These ids are saved, so with another format the
// known stars would no longer be recognised and would be announced again.
std::string StageStar::Id() const {
  const std::string number = std::to_string(index);
  if (kind == Kind::Product) return std::string(kProduct) + number;
  if (kind == Kind::GlobalUnlock) return "globalUnlock_" + number;
  return "productUpgrade_" + number + "_" + std::to_string(tier);
}

void StageStarHandling::Initialise() {
  Zorv::Lifecycle::SceneLoader::LoadedSceneAction() += &OnSceneLoaded;
  Stage::OnStageDataRefreshed() += &CalculateTotalAvailableStars;
  UpgradeManager::PostProductUpgraded() += &CalculateCurrentStars;
  UnlockManager::PostUnlockAdded() += &OnUnlockAdded;
  StageManager::OnStageChanged() += &ForgetStars;
  StageManager::OnStageLoadStarted() += &CalculateCurrentStars;
  engine::RunFigures::Collecting() += &ReportStars;
}
static const engine::StartupHook hook(&StageStarHandling::Initialise);

// Before a run's first count the field is 0 and the saved list supplies the number.
int StageStarHandling::CurrentStars() {
  return std::max(state->currentStars, static_cast<int>(savedCollectedStarIds->Value().size()));
}

// A debug value goes before a challenge's requirement, and that before the stage's own total.
int StageStarHandling::TotalStarsRequired() {
  if (state->debugTotalStarsRequired > 0) return state->debugTotalStarsRequired;
  const auto& challenge = GameplayMode::Challenge();
  return challenge ? challenge->starsRequired : state->totalStarsRequired;
}

bool StageStarHandling::HasStarForSale() {
  // A challenge may lie between two stages.
  if (StageManager::IsBetweenStages() && !GameplayMode::IsChallenge()) return false;
  // Upgrades still on their way count as stars already: with 18 collected, 2 pending and 20
  // required, nothing is left for sale.
  const int onTheirWay = static_cast<int>(UnlockManager::PendingGlobalUpgrades().size());
  return CurrentStars() + onTheirWay < TotalStarsRequired();
}

bool StageStarHandling::GetHasCollectedStar(std::string_view starId) {
  return std::ranges::count(savedCollectedStarIds->Value(), starId) > 0;
}

int StageStarHandling::GetCollectedStarsForChallenge(std::string_view challengeId) {
  return CountForChallenge(*savedCollectedStarIds, challengeId);
}

bool StageStarHandling::HasPaid(std::string_view starId) {
  return std::ranges::count(savedPaidStarIds->Value(), starId) > 0;
}

int StageStarHandling::GetPaidStarsForChallenge(std::string_view challengeId) {
  return CountForChallenge(*savedPaidStarIds, challengeId);
}

// Ask HasPaid first: the id is added without a search, and GetPaidStarsForChallenge returns the
// length of the list.
void StageStarHandling::MarkAsPaid(std::string_view starId) {
  // In the mine each star comes once.
  if (GameplayMode::IsChallenge()) savedPaidStarIds->Value().emplace_back(starId);
}

void StageStarHandling::ValidateChallengeStarSaves() { savedCollectedStarIds->SetUnpopulatedValues({}); }

// Must match what EarnedStarIds can give: one star for each unlock, and for each product one for
// being built and one for each level reward. Ten unlocks and three products with four rewards each
// make 10 + 3 * 5 = 25.
void StageStarHandling::CalculateTotalAvailableStars() {
  int total = Stage::GetUnlockCount();
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    total += 1 + Stage::GetLevelRewardCount(product);
  }
  state->totalStarsRequired = total;
}

// The ids are compared and counted before they are moved into the save. The events come last, so
// that listeners who ask for the stars get the new count.
void StageStarHandling::CalculateCurrentStars() {
  StarIds ids = EarnedStarIds();
  const int gained = TellOnce(ids);
  state->currentStars = static_cast<int>(ids.size());
  savedCollectedStarIds->SetValue(std::move(ids));

  AnnounceStars();
  if (gained > 0) OnStarsGained().Raise(gained);
}

void StageStarHandling::DebugSetTotalStars(int totalStarsRequired) {
  state->debugTotalStarsRequired = totalStarsRequired;
}

// Stores blank ids, as only their number matters here. CurrentStars() doesn't fall below the last
// real count, and the next recount replaces the list.
void StageStarHandling::DebugIncrementStars(int incrementValue) {
  const int count = static_cast<int>(savedCollectedStarIds->Value().size()) + incrementValue;
  savedCollectedStarIds->SetValue(StarIds(std::max(count, 0)));
  AnnounceStars();
}

void StageStarHandling::DebugGetMaxStars() {
  savedCollectedStarIds->SetValue(StarIds(TotalStarsRequired()));
  AnnounceStars();
}

}  // namespace Gameplay::Stages
