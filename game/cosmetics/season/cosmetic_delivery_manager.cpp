/*
 * Decides which set of cosmetics is in season and tells listeners when that changes. The schedule
 * table, the condition for cosmetics and the clock go into one shared state, which
 * UpdateCurrentStatus recomputes as a whole and then announces through events. A check in the
 * update loop calls it again when a date has passed and keeps the countdown going; changes of the
 * table or the condition call it directly. Initialise must run first, as it fills the lists of
 * items by set and connects these callers. The remaining functions look up sets, packs and items,
 * and hand out a purchased pack.
 */
#include "game/cosmetics/season/cosmetic_delivery_manager.h"

#include <algorithm>

#include "engine/base/ordered_map.h"
#include "engine/draw/sprite.h"
#include "engine/loop/hooks.h"
#include "engine/time/time.h"
#include "engine/types/enums.h"
#include "game/cosmetics/data/cosmetic_rows.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_tables.h"
#include "game/data/remote_config/remote_dates.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/rows_of.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/rewards/castle_reward_manager.h"

namespace Gameplay::Cosmetics {

using engine::DateTime;
using engine::Time;
using engine::TimeSpan;
using Zorv::Conditions::ConditionManager;
using Zorv::Data::DataAccessor;

namespace {

constexpr float kSecondsBetweenChecks = 0.5f;

// The initial values are those of a season that is off: Disabled always goes with the standard
// set. nextChange is when the present state ends by the schedule, lastChange when the state was
// last worked out.
struct State {
  CosmeticPackState current = CosmeticPackState::Disabled;
  CosmeticPackSet set = CosmeticPackSet::standard;
  TimeSpan remaining;
  DateTime nextChange;
  DateTime lastChange;
  float lastCheck = 0;

  // Filled once by Initialise. TryGetIdsForSet hands out pointers into it, so entries must not be
  // removed or changed while callers may hold one.
  engine::OrderedMap<CosmeticPackSet, std::vector<std::string>> itemsOfSet;
};
constinit engine::Static<State> state;

const DataCosmeticActivePack* Schedule() {
  const auto* table = DataAccessor::GetData<DataAssetCosmeticActivePack>();
  return table ? table->DataOrNull() : nullptr;
}

// Gives the first row that matches, in the order of the table, or null. The order therefore
// decides when two rows name the same set.
const DataCosmeticSetPack* FindSetPack(auto matches) {
  for (const DataCosmeticSetPack& row : Zorv::Data::RowsOf<DataAssetCosmeticSetPack>()) {
    if (matches(row)) return &row;
  }
  return nullptr;
}

const DataCosmeticSetPack* PackOf(CosmeticPackSet set) {
  return FindSetPack([&](const DataCosmeticSetPack& row) { return row.set == set; });
}

// The dates matter only for a schedule marked Active; another state is taken as written. From a
// start at 10:00 to an end at 18:00, 09:59 is Preview, 10:00 and 18:00 themselves are Active, and
// anything after is Concluded.
CosmeticPackState StateNow(const DataCosmeticActivePack& schedule) {
  if (schedule.state != CosmeticPackState::Active) return schedule.state;
  if (Time::UtcNow() > schedule.endDate.DateTime()) return CosmeticPackState::Concluded;
  if (Time::UtcNow() < schedule.startDate.DateTime()) return CosmeticPackState::Preview;
  return CosmeticPackState::Active;
}

DateTime EndOf(CosmeticPackState current, const DataCosmeticActivePack& schedule) {
  if (current == CosmeticPackState::Preview) return schedule.startDate.DateTime();
  if (current == CosmeticPackState::Active) return schedule.endDate.DateTime();
  // A state without a scheduled end gets the latest date there is, so Check does not find it
  // overdue.
  return DateTime::MaxValue();
}

void UpdateTimeRemaining() {
  // Outside Preview and Active there is nothing to count down to; the stored time then stays at
  // its last value and no event is raised.
  if (!CosmeticDeliveryManager::AnySetActiveOrPreview()) return;
  state->remaining = state->nextChange - Time::UtcNow();
  CosmeticDeliveryManager::OnSetRemainingTime().Raise(state->remaining);
}

void UpdateCurrentStatus() {
  const DataCosmeticActivePack* schedule = Schedule();
  if (!schedule) return;
  // A name that is no known set leaves this empty, and the season counts as off whatever the dates
  // say.
  const auto named = engine::ParseEnum<CosmeticPackSet>(schedule->activePack.Value());
  const CosmeticPackSet scheduled = named.value_or(CosmeticPackSet::standard);
  // Four things must hold: a known set, a schedule that is not Disabled, the condition for
  // cosmetics, and at least one active item in the set. If one fails, the state falls back to
  // Disabled and the standard set.
  const bool isOn = named && schedule->state != CosmeticPackState::Disabled &&
                    ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::CosmeticsEnabled) &&
                    CosmeticsDataAccessor::GetAnySetItemsActive(scheduled);
  state->lastChange = Time::UtcNow();
  state->current = isOn ? StateNow(*schedule) : CosmeticPackState::Disabled;
  state->set = isOn ? scheduled : CosmeticPackSet::standard;
  if (isOn) {
    state->nextChange = EndOf(state->current, *schedule);
    Zorv::RemoteConfig::RemoteDates::Await("Season", schedule->startDate.DateTime(), schedule->endDate.DateTime());
  }

  // The events come after all the fields are written, so a listener that asks CurrentState or
  // CurrentSet in its handler gets the new values.
  UpdateTimeRemaining();
  CosmeticDeliveryManager::OnSetPackAvailable().Raise(CosmeticDeliveryManager::AnySetActive());
  CosmeticDeliveryManager::OnSetState().Raise(state->current);
  CosmeticDeliveryManager::OnSetCurrentSet().Raise(scheduled);
}

// Also when the device's clock was turned back.
void Check() {
  // A disabled season has no date to wait for. It comes back through a change of the table or of
  // the condition, which call UpdateCurrentStatus themselves.
  if (state->current == CosmeticPackState::Disabled) return;
  // Measured on the unscaled clock of the game, so neither a slowed game nor a changed device date
  // alters the two looks a second.
  if (Time::UnscaledNow() - state->lastCheck < kSecondsBetweenChecks) return;
  state->lastCheck = Time::UnscaledNow();
  // With a change due at 12:00, the first look after it recomputes the state. If it was worked out
  // at 12:00 and the clock now says 11:00, it is recomputed too, and lastChange becomes 11:00, so
  // the next look does not do it again.
  if (Time::UtcNow() > state->nextChange || Time::UtcNow() < state->lastChange) UpdateCurrentStatus();
  UpdateTimeRemaining();
}

void FollowCondition() {
  ConditionManager::SubscribeToConditionEnableStateChange(Zorv::Conditions::ConditionIdConstants::CosmeticsEnabled,
                                                          &UpdateCurrentStatus, true);
}

}  // namespace

// The lists are filled before the first status goes out, so that a listener can already ask for
// the items of the set. Check joins the update loop last, when there is a state to watch.
void CosmeticDeliveryManager::Initialise() {
  if (auto* table = DataAccessor::GetData<DataAssetCosmeticActivePack>())
    table->DetectedRemoteDataChangeAction += &UpdateCurrentStatus;
  for (const DataCosmeticControl* item : CosmeticsDataAccessor::CosmeticControlsData())
    state->itemsOfSet[CosmeticPackSetNamed(item->set)].push_back(item->cosmeticID);
  UpdateCurrentStatus();
  // The first status above is worked out without waiting for the conditions; once they are ready,
  // their changes lead to a new one.
  ConditionManager::WhenReady(&FollowCondition);
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &Check;
}
static const engine::StartupHook hook(&CosmeticDeliveryManager::Initialise);

CosmeticPackState CosmeticDeliveryManager::CurrentState() { return state->current; }
CosmeticPackSet CosmeticDeliveryManager::CurrentSet() { return state->set; }
TimeSpan CosmeticDeliveryManager::RemainingTimeInState() { return state->remaining; }

const std::vector<std::string>* CosmeticDeliveryManager::TryGetIdsForSet(CosmeticPackSet set) {
  const auto found = state->itemsOfSet.find(set);
  return found == state->itemsOfSet.end() ? nullptr : &found->second;
}

// A set without items has no list, and the answer is then false.
bool CosmeticDeliveryManager::GetCosmeticIdInSet(CosmeticPackSet set, std::string_view itemId) {
  const std::vector<std::string>* ids = TryGetIdsForSet(set);
  return ids && std::ranges::find(*ids, itemId) != ids->end();
}

std::vector<std::string> CosmeticDeliveryManager::GetAvailableRaritiesForSeasonalItems(CosmeticPackSet set) {
  std::vector<std::string> rarities;
  if (const std::vector<std::string>* ids = TryGetIdsForSet(set)) {
    for (const std::string& id : *ids) {
      const auto rarity = CosmeticsDataAccessor::TryGetCosmeticRarity(id);
      // Keeps each rarity once, in the order the items bring them: rare, epic, rare gives rare,
      // epic. Items without a known rarity are passed over.
      if (rarity && std::ranges::find(rarities, *rarity) == rarities.end()) rarities.push_back(*rarity);
    }
  }
  // An unknown or empty set gets the full range, so a caller always has something to show.
  if (rarities.empty()) return {"common", "rare", "epic", "legendary", "ultimate"};
  return rarities;
}

std::optional<CosmeticPackSet> CosmeticDeliveryManager::TryGetSet(std::string_view packId) {
  const auto* row = FindSetPack([&](const DataCosmeticSetPack& candidate) { return candidate.packId == packId; });
  return row ? std::optional(row->set) : std::nullopt;
}

std::optional<std::string> CosmeticDeliveryManager::TryGetPack(CosmeticPackSet set) {
  const DataCosmeticSetPack* row = PackOf(set);
  return row ? std::optional(row->packId.Value()) : std::nullopt;
}

std::optional<std::string> CosmeticDeliveryManager::TryGetSetName(CosmeticPackSet set) {
  const DataCosmeticSetPack* row = PackOf(set);
  return row ? std::optional(row->setName) : std::nullopt;
}

std::shared_ptr<engine::Sprite> CosmeticDeliveryManager::TryGetSetIcon(CosmeticPackSet set) {
  const DataCosmeticSetPack* row = PackOf(set);
  return row ? row->displayIcon : nullptr;
}

// Goes from pack to set and from there to the name of the set's first row, so packs of one set
// share one name.
std::optional<std::string> CosmeticDeliveryManager::TryGetPackName(std::string_view packId) {
  const auto set = TryGetSet(packId);
  return set ? TryGetSetName(*set) : std::nullopt;
}

void CosmeticDeliveryManager::HandlePurchaseSetPack(CosmeticPackSet set, const std::vector<std::string>& categories) {
  const auto packId = TryGetPack(set);
  // The standard set is not sold as a pack, and without a pack id there would be nothing to open;
  // in both cases nothing is given.
  if (set == CosmeticPackSet::standard || !packId) return;
  // The reward itself says only that it is one cosmetic pack. Which pack it is, and that it opens
  // at once, travels in these notes.
  const Castle::CastleReward::MetaData notes = {{"openInstant", "True"}, {"packId", *packId}};
  Castle::CastleRewardManager::Instance()->Reward({Castle::CastleRewardType::reward_cosmetic_pack, 1, notes},
                                                  categories);
}

}  // namespace Gameplay::Cosmetics
