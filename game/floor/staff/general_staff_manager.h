// Puts the stage's workers on the floor, and sets their pace.
#pragma once

#include <map>
#include <vector>

#include "game/floor/staff/general_staff_member.h"

namespace Gameplay::Staff {

// A bought worker comes in a box, which is locked while its unlock's timer runs and then opens at a tap. How many are
// out of their boxes is saved; a challenge has a count of its own.
class GeneralStaffManager : public engine::Component {
 public:
  static void Initialize();

  // For a floor that is still being put together.
  void SetStaffSpawnPoints(std::vector<engine::Ref<engine::Object>> points) { staffSpawnPoints = std::move(points); }

  BaseStaffMember& CreateStaffMember(bool hidden);
  // A worker from elsewhere, who doesn't count among the stage's. Its object stays the caller's.
  void AddStaffMember(BaseStaffMember& worker);
  void RemoveStaffMember(BaseStaffMember& worker);

  int StaffCount() const { return static_cast<int>(currentStaff.size()); }
  // For an index past the last it gives any worker.
  BaseStaffMember& GetStaffMember(int index) const;

  void RequestSpawnHelper();
  // The helper first finishes the work in hand.
  void RequestRemoveHelper(const engine::Action<>& onRemoved);

  void ActivateTurbatio(float multiplier);
  void DeactivateTurbatio();

  engine::Event<> OnLoadComplete;
  // Where the helper came or went.
  static inline engine::StaticEvent<engine::Vec3> OnRequestSpawnEffect;

  static void Describe(engine::TypeOf<GeneralStaffManager>& type);

 private:
  void WhenStarted() override;

  void LoadFloor();
  void OnUnlockAdded(int unlockIndex);
  void OnPendingUnlockAdded(int unlockIndex);
  bool WaitsForTimer(const engine::Ref<BaseStaffMember>& worker) const;
  void RemoveHelper(const engine::Action<>& onRemoved);
  void RefreshWalkingSpeeds();
  void SaveOpenedStaffCount();

  engine::Ref<BaseJobManager> jobManager;
  engine::Ref<ItemManager> itemManager;
  engine::Ref<GeneralStaffMember> staffTemplate;
  engine::Ref<engine::Object> staffParent;
  std::vector<engine::Ref<engine::Object>> staffSpawnPoints;

  std::vector<engine::Ref<BaseStaffMember>> currentStaff;
  // By the index of the unlock whose timer they wait for.
  std::multimap<int, engine::Ref<BaseStaffMember>> waitingStaff;
  engine::Ref<BaseStaffMember> helperStaffMember;
  int extraStaffCount = 0;
  int openedStaffCount = 0;
  bool hasSetMainStaff = false;
};

}  // namespace Gameplay::Staff
