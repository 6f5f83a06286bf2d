/*
 * Turns the selected challenge into the factors that its stage's economy works with.
 * ApplyChallengeRules starts from the stage's own modifiers, works in the debuffs and the selected
 * boosters, and sets the finished rules in one go. Walking speeds take a separate path through the
 * buff manager. Everything is computed from the start on each call, so applying again after a
 * booster is added doesn't multiply older factors twice.
 */
#include "game/challenges/mode/challenge_rules.h"

#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_rules.h"
#include "ids/data_ids_booster_id.h"
#include "ids/data_ids_debuff_id.h"

namespace Gameplay::Challenges {
namespace {

using ::Data::DataIdsBoosterID;
using ::Data::DataIdsDebuffID;
using Accessor = ChallengeDataAccessor;
using Economy::BuffID;
using Economy::GlobalBuffManager;
using Economy::StageRules;

// Applying and dropping must use the same source, so that the neutral factor meets the one set
// before.
constexpr std::string_view kSource = "Challenge";

struct WalkingDebuff {
  std::string_view debuffId;
  std::string_view buffId;
};
// Both functions below run over this table, so a debuff that is added here is applied and dropped
// alike.
constexpr WalkingDebuff kWalkingDebuffs[] = {
    {DataIdsDebuffID::DebuffCustomerSpeed, BuffID::BuffCustomerWalkSpeed},
    {DataIdsDebuffID::DebuffStaffSpeed, BuffID::BuffStaffWalkSpeed},
};

void AddDebuff(const DebuffInfo& debuff, StageRules& rules) {
  const double factor = Accessor::GetDebuffValue(debuff.DebuffId);
  if (debuff.DebuffId == DataIdsDebuffID::DebuffGenCostModifier) rules.products[debuff.TargetGenerator].cost *= factor;
  if (debuff.DebuffId == DataIdsDebuffID::DebuffGenSpeedModifier) rules.products[debuff.TargetGenerator].time *= factor;
  // Those that name a kind of unlock make it dearer.
  const std::string kind = Accessor::GetDebuffGlobalUpgradeId(debuff.DebuffId);
  // Assigned, not multiplied: if two debuffs name the same kind, the later one counts.
  if (!kind.empty()) rules.unlockCostsByKind[kind] = factor;
}

// Boosters multiply what is already there: a stage value of 1.5 with a factor of 2 gives 3. Other
// boosters change nothing here; the nest egg, for one, is paid into the purse when a new run
// loads.
void AddBooster(const BoosterInfo& booster, StageRules& rules) {
  const double factor = Accessor::GetBoosterValue(booster.BoosterId);
  if (booster.BoosterId == DataIdsBoosterID::BoostAllEarnings) rules.allProducts.value *= factor;
  if (booster.BoosterId == DataIdsBoosterID::BoostGenValueModifier) {
    rules.products[booster.TargetGenerator].value *= factor;
  }
}

// An inactive debuff yields 1 instead of being skipped, which replaces a factor left by an earlier
// challenge. The target 0 has no bearing, as walking debuffs don't hit one product.
double WalkingFactor(std::string_view debuffId) {
  return ChallengeManager::GetChallengeDebuffActive(debuffId, 0) ? Accessor::GetDebuffValue(debuffId) : 1;
}

}  // namespace

void ApplyChallengeRules() {
  const ChallengeInfo& challenge = ChallengeManager::SelectedChallengeInfo();
  StageRules rules;
  // This assignment has to precede the boosters, or it would overwrite what they multiplied.
  rules.allProducts = {.cost = Accessor::GetCostModifier(challenge.StageId()),
                       .value = Accessor::GetValueModifier(challenge.StageId()),
                       .time = Accessor::GetProcessTimeModifier(challenge.StageId())};
  for (const DebuffInfo& debuff : challenge.Debuffs()) AddDebuff(debuff, rules);
  for (int slot = 0; slot < std::ssize(challenge.AvailableBoosters()); ++slot) {
    if (ChallengeManager::GetChallengeBoosterSelected(slot)) AddBooster(challenge.GetBooster(slot), rules);
  }
  StageRules::Set(std::move(rules));
  for (const WalkingDebuff& walking : kWalkingDebuffs) {
    GlobalBuffManager::ApplyDebuff(walking.buffId, kSource, WalkingFactor(walking.debuffId));
  }
}

void DropChallengeRules() {
  StageRules::Set({});
  for (const WalkingDebuff& walking : kWalkingDebuffs) GlobalBuffManager::ApplyDebuff(walking.buffId, kSource, 1);
}

}  // namespace Gameplay::Challenges
