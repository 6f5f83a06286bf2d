/*
 * Keeps one-time bonuses from their registration to their accepted claim. Once the system's
 * condition holds, the saved records are read into a map; from then on a change goes to the map
 * first and then to the save. A claim is checked here, sent to the configured handler, and
 * finished in OnClaimAccepted, which tells the listeners and the caller before it clears the
 * record. The claim handler at the end runs this for the claimable bonuses and grants the rewards
 * from the table.
 */
#include "game/sats/bonus/bonus_satoshi_manager.h"

#include "engine/loop/hooks.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/sats/bonus/bonus_satoshi_behaviours.h"
#include "game/sats/bonus/bonus_satoshi_tables.h"
#include "game/sats/claims/sats_claim.h"
#include "game/sats/log_categories.h"
#include "game/save/saved.h"

namespace Game::GoldenKPI::BonusSatoshi {
namespace {

using namespace Zorv::Save;
using Manager = BonusSatoshiManager;
using Zorv::Conditions::ConditionManager;

// Placement to the bonus as JSON. It mirrors the map in State and has to be changed along with it.
StaticSaved<Manager, SaveValueDictionaryStringString> registeredBonuses("bonusOneShotEarnings");

struct State {
  bool isInitialized = false;
  engine::Ref<engine::Object> sceneObject;
  engine::OrderedMap<std::string, DataBonusSatoshi> bonuses;
};
constinit engine::Static<State> state;

constexpr Zorv::Debugging::CategoryLog<BonusSatoshiLogs> kLog;

// The argument finishes the log line: " false. (HasRegistered)" gives "System is not initialized,
// returning false. (HasRegistered)".
bool HasStarted(const char* otherwise) {
  if (!state->isInitialized) kLog.Info(std::string("System is not initialized, returning") + otherwise);
  return state->isInitialized;
}

const std::string& ConditionId() { return DataAccessorBonusSatoshi::BonusSatoshiSettings().systemEnabledConditionId; }

// The object outlives scene changes, so it is made once. Its behaviours are found by type: a new
// concrete BonusSatoshiBehaviour is added without a change here.
void CreateSceneObjects() {
  if (state->sceneObject) return;
  engine::Object& object = engine::Object::Create("[DND] ~Bonus Satoshi");
  state->sceneObject = object;
  object.Persist();
  using Zorv::Helper::AssemblyHelper::GetConcreteDerivedTypes;
  for (const engine::Type* type : GetConcreteDerivedTypes(engine::TypeFor<BonusSatoshiBehaviour>())) object.Add(*type);
}

// Rebuilds the map from the current save, and runs again when another save is loaded. Clearing
// first drops the bonuses of the earlier save.
void InitializeSave() {
  if (!registeredBonuses->IsPopulated()) registeredBonuses->SetValue({});
  state->bonuses.clear();
  for (const auto& entry : registeredBonuses->Value()) {
    // Guarded one at a time, so that a record that can't be read costs only its own bonus.
    engine::Guarded("BonusSatoshiManager",
                    [&] { state->bonuses.insert_or_assign(entry.first, DataBonusSatoshi::FromJson(entry.second)); });
  }
}

// Only the first change to enabled counts. A later disable is ignored, and a second enable returns
// early, which also keeps InitializeSave from being subscribed twice.
void OnConditionEnableStateChanged(bool isEnabled) {
  if (!isEnabled || state->isInitialized) return;
  CreateSceneObjects();
  DataAccessorBonusSatoshi::SetupData();
  InitializeSave();
  // A save state brings bonuses of its own.
  Zorv::Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction() += &InitializeSave;
  // Set before the event, since listeners call back into the manager and it refuses them while
  // this is false.
  state->isInitialized = true;
  Manager::InitializedAction().Raise();
}

// If the configured condition doesn't exist, nothing is subscribed and the system stays off for
// the run.
void OnConditionsInitialized() {
  if (!ConditionManager::TryGetCondition(ConditionId())) return;
  ConditionManager::SubscribeToConditionEnableStateChange(ConditionId(), &OnConditionEnableStateChanged, true);
}

// Writes what the map holds, so the map has to be updated first and must contain the placement.
void Store(const std::string& placement) {
  registeredBonuses->Value().insert_or_assign(placement, state->bonuses.at(placement).ToJson());
  registeredBonuses->Save();
}

// The placement must not refer to a key or record inside these maps, as the first erase would
// destroy it before the second one reads it.
void ClearBonusFromSystem(const std::string& placement) {
  state->bonuses.erase(placement);
  registeredBonuses->Value().erase(placement);
  registeredBonuses->Save();
}

// Empty when the claim may be sent.
std::string ReasonNotToClaim(const std::string& placement) {
  // The text completes "Cannot award bonus to user as ...". The missing record is checked first
  // because the last line reads the bonus.
  const DataBonusSatoshi* bonus = Manager::GetBonusData(placement);
  if (!bonus) return "there no data registered for placement " + placement;
  if (Manager::HasClaimed(placement)) return "the placement " + placement + " has already been redeemed";
  return bonus->Claimable ? "" : "the placement " + placement + " is not claimable";
}

void OnClaimAccepted(const std::string& placement, const engine::Action<DataBonusSatoshi>& onSuccess) {
  // An earlier claim has been paid for it.
  if (!Manager::HasRegistered(placement)) return;
  // A copy, because listeners and the caller use it around the time the record is erased. The
  // record goes only after onSuccess has returned, so a grant that is cut short leaves the bonus
  // registered. The guarded events keep a failing listener from blocking the reward.
  const DataBonusSatoshi claimed = state->bonuses.at(placement);
  Manager::ClaimedAnyBonusSatoshiAction().RaiseGuarded();
  Manager::ClaimedAction().RaiseGuarded(claimed);
  onSuccess(claimed);
  ClearBonusFromSystem(placement);
  Manager::AnyClaimStatusUpdatedAction().Raise();
}

const engine::StartupHook hook(&Manager::Initialize, engine::HookPhase::AfterFirstScene);

}  // namespace

// The lookup by id has to wait until the conditions are loaded.
void BonusSatoshiManager::Initialize() { ConditionManager::WhenReady(&OnConditionsInitialized); }

bool BonusSatoshiManager::ConditionEnabled() { return ConditionManager::IsConditionEnabled(ConditionId()); }

bool BonusSatoshiManager::IsInitialized() { return state->isInitialized; }

// The first amount stands: registering SignUp with 10 and then with 99 leaves 10. The record is
// saved before the event, so listeners find it in place.
void BonusSatoshiManager::Register(const std::string& placement, int amount) {
  if (!HasStarted(". (RegisterBonusToUser)")) return;
  if (HasRegistered(placement) || HasClaimed(placement)) {
    return kLog.Info(placement + " is registered or claimed already, returning. (RegisterBonusToUser)");
  }
  const DataBonusSatoshi bonus{placement, amount};
  state->bonuses.insert_or_assign(placement, bonus);
  Store(placement);
  kLog.Info("Registered a bonus from " + placement + " of " + std::to_string(amount) +
            " sats to be claimed at a later point. (RegisterBonusToUser)");
  RegisteredBonusAction().Raise(bonus);
}

void BonusSatoshiManager::MakeClaimable(const std::string& placement) {
  if (!HasStarted(". (RegisterBonusToUser)")) return;
  if (!HasRegistered(placement) || HasClaimed(placement)) {
    return kLog.Info("placement " + placement +
                     " is not registered or already claimed, returning. (MakePlacementClaimable)");
  }
  // A bonus that is already claimable passes the check too; it is stored again and the event is
  // raised again.
  state->bonuses.at(placement).MarkAsClaimable();
  Store(placement);
  kLog.Info("Marked " + placement + " bonus sats as claimable. (MakePlacementClaimable)");
  AnyClaimStatusUpdatedAction().Raise();
}

// Before the system has started, neither callback is called. A claim that is refused here calls
// onError alone, while one that the handler turns down also raises ClaimedFailedAction.
void BonusSatoshiManager::TryClaim(const std::string& placement, const engine::Action<DataBonusSatoshi>& onSuccess,
                                   const engine::Action<>& onError) {
  if (!HasStarted(". (AwardBonusToUser)")) return;
  if (const std::string reason = ReasonNotToClaim(placement); !reason.empty()) {
    kLog.Info("Cannot award bonus to user as " + reason + ". (AwardBonusToUser)");
    return onError();
  }
  // Captured by value, since a backend answer can come after the caller's arguments are gone.
  const auto onFail = [placement, onError] {
    ClaimedFailedAction().Raise(placement);
    onError();
  };
  Handler().TryClaim(placement, [placement, onSuccess] { OnClaimAccepted(placement, onSuccess); }, onFail);
}

bool BonusSatoshiManager::HasRegistered(const std::string& placement) {
  return HasStarted(" false. (HasRegistered)") && state->bonuses.contains(placement);
}

bool BonusSatoshiManager::HasClaimed(const std::string& placement) {
  return HasStarted(" false. (HasRedeemed)") && BonusSatoshiInfoCache::HasClaimed(placement);
}

const DataBonusSatoshi* BonusSatoshiManager::GetBonusData(const std::string& placement) {
  return HasRegistered(placement) ? &state->bonuses.at(placement) : nullptr;
}

// Returns copies of the names, so a caller can claim while walking through them even though
// accepted claims erase entries from the map.
std::vector<std::string> BonusSatoshiManager::ClaimablePlacements() {
  std::vector<std::string> placements;
  for (const auto& [placement, bonus] : state->bonuses) {
    if (bonus.Claimable && !HasClaimed(placement)) placements.push_back(placement);
  }
  return placements;
}

const engine::OrderedMap<std::string, DataBonusSatoshi>& BonusSatoshiManager::RegisteredBonusSatoshi() {
  return state->bonuses;
}

IBonusSatoshiHandler& BonusSatoshiManager::Handler() {
  return DataAccessorBonusSatoshi::BonusSatoshiSettings().BonusSatoshiHandler();
}

engine::Ref<engine::Object> BonusSatoshiManager::SceneObject() { return state->sceneObject; }

void BonusSatoshiClaimHandler::TryClaim() {
  for (const std::string& placement : BonusSatoshiManager::ClaimablePlacements()) {
    BonusSatoshiManager::TryClaim(placement, &OnSuccess, [] { ClaimFailedAction().Raise(); });
  }
}

// The size of the reward comes from the table, not from the amount in the bonus. If neither the
// current nor the original rows list the placement, nothing is granted.
void BonusSatoshiClaimHandler::OnSuccess(const DataBonusSatoshi& bonus) {
  const auto* listed = DataAccessorBonusSatoshi::PromisedRewardOf(bonus.Placement);
  if (!listed) return;
  // NoteClaim works on this copy, so the table's row stays as it is.
  Gameplay::Castle::CastleReward reward = *listed;
  Vuz::NoteClaim(reward, "bonus", bonus.Placement);
  Gameplay::Castle::CastleRewardManager::Instance()->Reward(reward, {"gkpi_bonus", bonus.Placement});
}

}  // namespace Game::GoldenKPI::BonusSatoshi
