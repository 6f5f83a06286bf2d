/*
 * Fills the floor with workers when it starts, adds boxed ones as unlocks come in, and keeps the
 * walking speeds and the saved number of opened boxes up to date. Workers whose unlock still runs
 * on a timer are also kept by unlock index, so that a finished unlock frees its own. Workers from
 * elsewhere, such as the helper, share the list but are counted apart, and both the hiring and the
 * saving allow for them. The helper is created once, then switched on and off.
 */
#include "game/floor/staff/general_staff_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/worn_buffs.h"
#include "game/floor/looks/miner_looks.h"
#include "game/floor/looks/runtime_character_model_lookup.h"
#include "game/save/saved.h"
#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Staff {
namespace {

using namespace Economy;
using namespace Zorv::Save;
using Accessor = CurrentLevelPropertiesAccessor;
using Cosmetics::MinerLooks;
using Cosmetics::WornBuffs;
using Stages::StageManager;
using Upgrades = ::Data::DataIdsGlobalUpgradeID;

StaticSaved<GeneralStaffManager, MultiSaveValueOf<SaveValueInt>> savedOpenedStaffCount("UnboxedStaff",
                                                                                       MultiSaveGroup::GameplayType);

// Unlocks still waiting for their timer aren't in this sum: one default worker and a finished
// unlock of 2 give 3.
int StageWorkerCount() {
  return Accessor::GetStageDefaultWorkers() + static_cast<int>(UnlockManager::GetUpgradeValue(Upgrades::StaffAdd));
}

}  // namespace

// A new stage opens with one worker out of the box. These handlers are static, since no floor is there while the map
// shows. The second event also comes when a challenge is entered or left, which must not box anybody again.
void GeneralStaffManager::Initialize() {
  StageManager::OnStageChanged() += [] { savedOpenedStaffCount->SetValue(1); };
  StageManager::OnStageLoadStarted() += [] {
    if (!savedOpenedStaffCount->IsCurrentValuePopulated()) savedOpenedStaffCount->SetValue(1);
  };
}
static const engine::StartupHook hook(&GeneralStaffManager::Initialize);

// Loading comes before the subscriptions, so a box that opens while the floor fills up can't save
// a half-finished count. A change of stage ends the saving, or a box opened on the old floor would
// overwrite the 1 that the new stage starts with.
void GeneralStaffManager::WhenStarted() {
  LoadFloor();
  UnlockManager::UnlockAdded() += {this, &GeneralStaffManager::OnUnlockAdded};
  UnlockManager::PendingUnlockAdded() += {this, &GeneralStaffManager::OnPendingUnlockAdded};
  GlobalSpeedModifierController::OnGlobalSpeedUpdated() += {this, &GeneralStaffManager::RefreshWalkingSpeeds};
  WornBuffs::OnChanged() += {this, &GeneralStaffManager::RefreshWalkingSpeeds};
  HiderObject::OnHiderRevealed() += {this, &GeneralStaffManager::SaveOpenedStaffCount};
  StageManager::OnStageChanged() +=
      {this, [this] { HiderObject::OnHiderRevealed() -= {this, &GeneralStaffManager::SaveOpenedStaffCount}; }};
}

void GeneralStaffManager::LoadFloor() {
  const int workerCount = StageWorkerCount();
  const int ownCount = Accessor::GetStageDefaultWorkers();
  const std::vector<int> hired = MinerLooks::OfHired();
  if (!savedOpenedStaffCount->IsCurrentValuePopulated()) savedOpenedStaffCount->SetValue(workerCount);
  // The first ones are out of their boxes: with 2 saved and 4 workers, 0 and 1 stand free and 2
  // and 3 are hidden.
  for (int index = 0; index < workerCount; ++index) {
    BaseStaffMember& worker = CreateStaffMember(index >= savedOpenedStaffCount->Value());
    // With one worker of the stage's own, worker 2 wears hired[1]; past the end of that list the
    // look falls back to OfOwnMiner.
    const bool isHired = index >= ownCount && index - ownCount < std::ssize(hired);
    MinerLooks::Dress(worker.Owner(), isHired ? hired[index - ownCount] : MinerLooks::OfOwnMiner(index));
    if (!worker.Hider()->Revealed()) worker.UnlockStaffMember();
  }
  // Waiting workers come last, so that they don't shift the indexes that the saved count is
  // compared with.
  for (const int unlockIndex : UnlockManager::PendingGlobalUpgrades()) OnPendingUnlockAdded(unlockIndex);
  SaveOpenedStaffCount();
  OnLoadComplete.Raise();
}

BaseStaffMember& GeneralStaffManager::CreateStaffMember(bool hidden) {
  if (staffSpawnPoints.empty()) throw engine::Error("The staff has no spawn point.");
  auto& worker = staffTemplate->Owner().Copy(staffParent.Get()).Require<BaseStaffMember>();
  // Only the first worker made here is the player, and it must be marked before Setup.
  if (!std::exchange(hasSetMainStaff, true)) worker.SetAsPlayerCharacter();
  // The points are used in turn: with three of them the fourth worker stands at the first again.
  worker.SetPosition(staffSpawnPoints[currentStaff.size() % staffSpawnPoints.size()]->Position());
  worker.Setup(*jobManager, *itemManager, hidden);
  currentStaff.emplace_back(worker);
  RefreshWalkingSpeeds();
  return worker;
}

// Taking the unlock off the waiting list makes its boxed workers count as hired, so the loop adds
// only those still lacking, which is how an unlock without a timer gets its workers. Say one
// default worker and two finished unlocks of 1, with four on the floor and two waiting: 4 - 2 is
// below 3, so one is made.
void GeneralStaffManager::OnUnlockAdded(int unlockIndex) {
  waitingStaff.erase(unlockIndex);
  while (StaffCount() - std::ssize(waitingStaff) < StageWorkerCount() + extraStaffCount) {
    MinerLooks::Dress(CreateStaffMember(true).Owner(), MinerLooks::OfUnlock(unlockIndex));
  }
  for (const auto& worker : currentStaff) {
    if (worker && !WaitsForTimer(worker)) worker->UnlockStaffMember();
  }
  RefreshWalkingSpeeds();
}

void GeneralStaffManager::OnPendingUnlockAdded(int unlockIndex) {
  if (Accessor::GetUnlockGlobalId(unlockIndex) != Upgrades::StaffAdd || waitingStaff.contains(unlockIndex)) return;
  const std::string timerId = UnlockManager::GetUnlockTimerId(unlockIndex);
  if (!ProcessTimerManager::CheckTimerExists(timerId)) return;

  for (int left = static_cast<int>(Accessor::GetUnlockValue(unlockIndex)); left > 0; --left) {
    BaseStaffMember& worker = CreateStaffMember(true);
    MinerLooks::Dress(worker.Owner(), MinerLooks::OfUnlock(unlockIndex));
    waitingStaff.emplace(unlockIndex, worker);
    HiderObject* cover = worker.Hider();
    cover->FollowUnlockTimer(timerId);
    ProcessTimerManager::AddTimerCompleteAction(timerId, {cover, &HiderObject::Unlock});
    cover->RevealWhenSkipped(timerId);
  }
}

bool GeneralStaffManager::WaitsForTimer(const engine::Ref<BaseStaffMember>& worker) const {
  return std::ranges::any_of(waitingStaff, [&](const auto& waiting) { return waiting.second == worker; });
}

void GeneralStaffManager::AddStaffMember(BaseStaffMember& worker) {
  worker.Setup(*jobManager, *itemManager, false);
  currentStaff.emplace_back(worker);
  ++extraStaffCount;
  RefreshWalkingSpeeds();
}

void GeneralStaffManager::RemoveStaffMember(BaseStaffMember& worker) {
  // The count falls by what was really erased, so a worker who isn't in the list changes nothing.
  extraStaffCount -= static_cast<int>(std::erase(currentStaff, &worker));
}

BaseStaffMember& GeneralStaffManager::GetStaffMember(int index) const {
  return *currentStaff.at(index < StaffCount() ? index : engine::Random::Range(0, StaffCount()));
}

void GeneralStaffManager::RequestSpawnHelper() {
  // Hired again before the last job was done.
  if (helperStaffMember && std::ranges::count(currentStaff, helperStaffMember) > 0) {
    // Dropping the pending farewell keeps the helper on the floor, without a second entry in the
    // list.
    return helperStaffMember->ClearJobFinishOverride();
  }

  if (!helperStaffMember) {
    const engine::Object& model = Cosmetics::RuntimeCharacterModelLookup::Load().GetHelperModel();
    helperStaffMember = model.Copy(staffParent.Get()).Require<BaseStaffMember>();
    helperStaffMember->SetAsHelperCharacter();
  }
  helperStaffMember->Owner().SetActive(true);
  helperStaffMember->SetEnabled(true);
  // The helper isn't in the list yet, so the list's size is the next index; with two workers and
  // three points that is point 2, and with more workers it stays 2.
  const std::size_t spawnPoint = std::min(currentStaff.size(), staffSpawnPoints.size() - 1);
  helperStaffMember->SetPosition(staffSpawnPoints.at(spawnPoint)->Position());
  AddStaffMember(*helperStaffMember);
  OnRequestSpawnEffect().Raise(helperStaffMember->Owner().Position());
}

void GeneralStaffManager::RequestRemoveHelper(const engine::Action<>& onRemoved) {
  if (!helperStaffMember) return;
  helperStaffMember->OverrideJobFullyFinished({this, [this, onRemoved] { RemoveHelper(onRemoved); }});
}

// The helper leaves the list before onRemoved runs, so the callback sees the staff without it. Its
// object is kept for the next hiring.
void GeneralStaffManager::RemoveHelper(const engine::Action<>& onRemoved) {
  helperStaffMember->SetEnabled(false);
  helperStaffMember->Owner().SetActive(false);
  RemoveStaffMember(*helperStaffMember);
  onRemoved();
  RefreshWalkingSpeeds();
  OnRequestSpawnEffect().Raise(helperStaffMember->Owner().Position());
}

void GeneralStaffManager::ActivateTurbatio(float multiplier) {
  for (const auto& worker : currentStaff) worker->ActivateTurbatio(multiplier);
}

void GeneralStaffManager::DeactivateTurbatio() {
  for (const auto& worker : currentStaff) worker->DeactivateTurbatio();
}

// The factors multiply: a speed upgrade of 0.5 and a global modifier of 2 give 1.5 * 2 = 3, before
// the buffs.
void GeneralStaffManager::RefreshWalkingSpeeds() {
  const double ofEverybody = GlobalBuffManager::GetBuff(BuffID::BuffStaffWalkSpeed, true) *
                             (UnlockManager::GetUpgradeValue(Upgrades::StaffSpeed) + 1) *
                             GlobalSpeedModifierController::GlobalSpeedModifier();
  for (const auto& worker : currentStaff) {
    if (!worker) continue;
    worker->SetSpeed(ofEverybody *
                     WornBuffs::Value(::Data::DataIdsCosmeticBuffID::BuffWalkSpeed, worker->StaffCosmeticEffectType));
  }
}

// Only when the count changes: by the time that this floor is last saved, the value may be another stage's.
void GeneralStaffManager::SaveOpenedStaffCount() {
  const auto isOut = [](const auto& worker) { return worker && (!worker->Hider() || worker->Hider()->Revealed()); };
  // Workers from elsewhere are set up without hiding, so two opened workers and the helper give 3
  // - 1 = 2.
  const int count = static_cast<int>(std::ranges::count_if(currentStaff, isOut)) - extraStaffCount;
  if (std::exchange(openedStaffCount, count) != count) savedOpenedStaffCount->SetValue(count);
}

void GeneralStaffManager::Describe(engine::TypeOf<GeneralStaffManager>& type) {
  type.Base<engine::Component>()
      .Field("jobManager", &GeneralStaffManager::jobManager)
      .Field("itemManager", &GeneralStaffManager::itemManager)
      .Field("staffTemplate", &GeneralStaffManager::staffTemplate)
      .Field("staffParent", &GeneralStaffManager::staffParent)
      .Field("staffSpawnPoints", &GeneralStaffManager::staffSpawnPoints)
      .Operation("ActivateTurbatio", &GeneralStaffManager::ActivateTurbatio)
      .Operation("DeactivateTurbatio", &GeneralStaffManager::DeactivateTurbatio);
}
static const engine::Registered<GeneralStaffManager> registered;

}  // namespace Gameplay::Staff
