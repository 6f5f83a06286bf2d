/*
 * Keeps a saved flag for each booster slot of the selected challenge and answers from these flags
 * which boosters apply. Selecting a challenge sizes the flags to its boosters and sets the first,
 * ActivateBooster() sets others, and deselecting clears them. When the stage of a new run has
 * loaded, active boosters for a free unlock are turned into that unlock.
 */
#include "game/challenges/mode/challenge_controller_boosts.h"

#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/save/saved.h"
#include "ids/data_ids_booster_id.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Challenges {
namespace {

using namespace Zorv::Save;
using ::Data::DataIdsBoosterID;
using ::Data::DataIdsGlobalUpgradeID;
using Economy::UnlockManager;

StaticSaved<ChallengeControllerBoostsAndUnlocks, SaveValueArrayBool> savedSelectedBoosters(
    "ChallengeSelectedBoosters", SaveCategoryAttribute{std::string(ChallengeManager::ChallengeSaveCategory)});

// Pairs a booster with the kind of stage unlock that it gives.
struct FreeUnlock {
  std::string_view boosterId;
  std::string_view kind;
};
constexpr FreeUnlock kFreeUnlocks[] = {
    {DataIdsBoosterID::BoostFirstCounterFree, DataIdsGlobalUpgradeID::CounterAdd},
    {DataIdsBoosterID::BoostFirstCustomerFree, DataIdsGlobalUpgradeID::CustomerAdd},
    {DataIdsBoosterID::BoostFirstStaffFree, DataIdsGlobalUpgradeID::StaffAdd},
};

}  // namespace

using Self = ChallengeControllerBoostsAndUnlocks;

bool Self::GetChallengeBoosterSelected(int slot) const {
  const std::vector<bool>& flags = savedSelectedBoosters->Value();
  // A slot outside the flags, as before the first selection, is simply not selected.
  return slot >= 0 && slot < std::ssize(flags) && flags[slot];
}

bool Self::GetChallengeBoosterActive(std::string_view boosterId, int target) const {
  if (!IsChallengeActive()) return false;
  const std::vector<BoosterInfo>& boosters = CurrentChallengeInfo().AvailableBoosters();
  for (int slot = 0; slot < std::ssize(boosters); ++slot) {
    const BoosterInfo& booster = boosters[slot];
    // Id and target must match in the same slot, so a booster for one generator doesn't count for
    // another.
    if (GetChallengeBoosterSelected(slot) && booster.BoosterId == boosterId && booster.TargetGenerator == target) {
      return true;
    }
  }
  return false;
}

std::vector<std::string> Self::GetSelectedBoosterIds() const {
  std::vector<std::string> ids;
  for (int slot = 0; slot < std::ssize(savedSelectedBoosters->Value()); ++slot) {
    if (GetChallengeBoosterSelected(slot)) ids.push_back(CurrentChallengeInfo().GetBooster(slot).BoosterId);
  }
  return ids;
}

// The slot must exist in the selected challenge, or at() throws. The flags are changed in a copy
// and handed back whole through SetValue().
void Self::ActivateBooster(int slot) const {
  std::vector<bool> flags = savedSelectedBoosters->Value();
  flags.at(slot) = true;
  savedSelectedBoosters->SetValue(std::move(flags));
}

void Self::OnChallengeSelected(const std::string& /*challengeId*/) {
  std::vector<bool> flags(CurrentChallengeInfo().AvailableBoosters().size());
  // Relies on the challenge having at least one booster; with none, at() throws.
  flags.at(0) = true;
  savedSelectedBoosters->SetValue(std::move(flags));
}

void Self::OnChallengeDeselected() {
  // The number of slots stays, with every flag false.
  savedSelectedBoosters->SetValue(std::vector<bool>(savedSelectedBoosters->Value().size()));
}

// Takes the first match in the stage's order. With counters at unlocks 2 and 5, of which 2 is
// owned, the result is 5.
std::optional<int> Self::FreeUnlockOf(std::string_view boosterId) {
  using Stage = Economy::CurrentLevelPropertiesAccessor;
  for (const FreeUnlock& free : kFreeUnlocks) {
    if (free.boosterId != boosterId) continue;
    for (int unlock = 0; unlock < Stage::GetUnlockCount(); ++unlock) {
      const bool isOpen = !UnlockManager::IsUnlockUnlocked(unlock) && !UnlockManager::IsUnlockPending(unlock);
      if (isOpen && Stage::GetUnlockGlobalId(unlock) == free.kind) return unlock;
    }
  }
  return std::nullopt;
}

void Self::OnChallengeStageLoaded(bool isStartingNewChallenge) {
  // A continued run had its unlocks at its start. Granting again would give the next one of the
  // kind, since FreeUnlockOf() passes over those already owned.
  if (!isStartingNewChallenge) return;
  for (const FreeUnlock& free : kFreeUnlocks) {
    if (!GetChallengeBoosterActive(free.boosterId, 0)) continue;
    // If the stage has no such unlock left, the booster gives nothing.
    if (const std::optional<int> unlock = FreeUnlockOf(free.boosterId)) UnlockManager::AddUnlock(*unlock);
  }
}

}  // namespace Gameplay::Challenges
