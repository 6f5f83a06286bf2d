// The worker who does it all: takes an order, makes its items and carries them over.
#pragma once

#include "game/floor/staff/base_staff_member.h"

namespace Gameplay::Staff {

class GeneralStaffMember : public BaseStaffMember {
 public:
  bool CanHandleJob(const Job& /*job*/) const override { return true; }

  static void Describe(engine::TypeOf<GeneralStaffMember>& type);

 private:
  engine::Routine ProcessJob(std::shared_ptr<Job> job) override;
  bool MustWaitToStart(const Job& job) const override;

  void HandOver(const std::shared_ptr<Job>& job, IJobProcessor& assistant);
  engine::Routine ServeCustomer(std::shared_ptr<Job> job);
  engine::Routine MakeItem(std::shared_ptr<Job> job);
  engine::Routine DeliverItem(std::shared_ptr<Job> job);

  std::shared_ptr<Job> TakeTwinOf(const Job& job);
  engine::Routine WorkAt(engine::Ref<ItemSpawner> spawner, double makeMultiplier);
  void ShowWorking(bool isWorking);
  engine::RoutineHandle WalkTo(const IInteractable& place);

  engine::Ref<engine::Particles> processingParticles;
};

}  // namespace Gameplay::Staff
