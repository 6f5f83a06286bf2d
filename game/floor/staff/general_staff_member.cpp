/*
 * Carries out one job at a time as a routine: an assistant who can handle the job gets it,
 * otherwise the worker walks to the customer or the spawner, does the work and completes the job.
 * Each step ends by setting the next job in the chain or none, so making leads on to delivering
 * with the item still in hand. What an item is worth is fixed while it is made, and paid on
 * delivery.
 */
#include "game/floor/staff/general_staff_member.h"

#include "engine/types/describe.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/income/sales.h"
#include "game/floor/stations/item_spawner.h"
#include "game/ui/audio/audio_manager.h"
#include "ids/data_ids_cosmetic_buff_id.h"

namespace Gameplay::Staff {

using Buffs = ::Data::DataIdsCosmeticBuffID;
using engine::Routine;
using Game::Audio::AudioManager;

constexpr engine::AnimatorId kWorking("Working");
constexpr float kSecondsToFaceCustomer = 0.5f;
constexpr float kSecondsToFaceSpawner = 0.1f;

static const IInteractable& PlaceOf(const Job& job) { return dynamic_cast<const IInteractable&>(*job.Target()); }

Routine GeneralStaffMember::ProcessJob(std::shared_ptr<Job> job) {
  if (IJobProcessor* assistant = AssistantFor(*job)) {
    HandOver(job, *assistant);
  } else if (job->JobType() == JobType::TakeOrder) {
    co_await ServeCustomer(job);
  } else if (job->JobType() == JobType::MakeOrder) {
    co_await MakeItem(job);
  } else {
    co_await DeliverItem(job);
  }
}

// Mirrors the early return in MakeItem, so that an idle worker doesn't keep taking a job that no
// spawner can serve.
bool GeneralStaffMember::MustWaitToStart(const Job& job) const {
  return job.JobType() == JobType::MakeOrder && job.RequiresItem() &&
         !myItemManager->GetSpawnerForItem(*job.RequiredItem()) && !AssistantFor(job);
}

// The assistant gets the item before the job, and only then does the worker let go, without
// destroying it. The final null leaves the worker idle.
void GeneralStaffMember::HandOver(const std::shared_ptr<Job>& job, IJobProcessor& assistant) {
  const bool isDelivery = job->JobType() == JobType::DeliverOrder;
  if (isDelivery && HeldItem()) dynamic_cast<IItemHolder&>(assistant).AddItem(*HeldItem());
  assistant.SetJob(job);
  if (isDelivery) RemoveItem(false);
  SetJob(nullptr);
}

Routine GeneralStaffMember::ServeCustomer(std::shared_ptr<Job> job) {
  co_await WalkTo(PlaceOf(*job));
  co_await movement->RotateToFaceTarget(PlaceOf(*job).transform(), kSecondsToFaceCustomer);
  co_await TakeOrder();
  job->CompleteJob(*this);
  AudioManager::Instance()->Play("OrderTaken");
  SetJob(job->NextJob());
}

Routine GeneralStaffMember::MakeItem(std::shared_ptr<Job> job) {
  if (!job->RequiresItem()) throw engine::Error("Required item must not be null for jobs of MakeOrder type");
  const engine::Ref<ItemSpawner> spawner = myItemManager->GetSpawnerForItem(*job->RequiredItem());
  if (!spawner) {
    myJobManager->AddJob(job);
    SetJob(nullptr);
    co_return;
  }
  // Nothing waits between finding the spawner and reserving it, so no other routine can step in
  // before the walk.
  spawner->Reserve(true);
  // The roll comes before the look for a twin, and without one the item is still worth two.
  const bool makesDouble = ShouldDoubleMake();
  const std::shared_ptr<Job> twin = makesDouble ? TakeTwinOf(*job) : nullptr;

  co_await WalkTo(*spawner);
  co_await movement->RotateToFaceTarget(spawner->Owner(), kSecondsToFaceSpawner);
  co_await WorkAt(spawner, makesDouble ? 2 : 1);
  job->CompleteJob(*this);

  if (twin) {
    // The one item, worth two, counts for both deliveries.
    job->NextJob()->AddCompleteAction([twin](IJobProcessor& processor) { twin->NextJob()->CompleteJob(processor); });
    PlayDoubleVisuals();
  }
  SetJob(job->NextJob());
}

// Peeking first leaves an unlike job at the front of the queue.
std::shared_ptr<Job> GeneralStaffMember::TakeTwinOf(const Job& job) {
  const auto next = myJobManager->PeekNextJob();
  const bool isTwin = next && next->JobType() == job.JobType() && next->Target() == job.Target() &&
                      next->RequiredItem() == job.RequiredItem();
  return isTwin ? myJobManager->DequeueJob() : nullptr;
}

Routine GeneralStaffMember::WorkAt(engine::Ref<ItemSpawner> spawner, double makeMultiplier) {
  ShowWorking(true);
  // A boost of 5 on a double item gives 10 times the value, and is read as the work starts.
  const double value = Buff(Buffs::BuffAllProfit) * IncomeMultiplier() * makeMultiplier;
  const auto speed =
      static_cast<float>(Economy::GlobalSpeedModifierController::GlobalSpeedModifier() * Buff(Buffs::BuffProductSpeed));
  // Rolled once, so that the spawner and the effects shown afterwards agree.
  const bool instant = Roll(Buffs::BuffInstantPrep);
  const bool perfect = Roll(Buffs::BuffPerfectChance);

  const engine::RoutineHandle run = spawner->UseSpawner(
      {this, &BaseStaffMember::AddItem}, {this, &BaseStaffMember::DisplayJobProgress}, speed, value, instant, perfect);
  co_await run;

  ShowWorking(false);
  if (instant) PlayInstantVisuals();
  if (perfect) PlayPerfectVisuals();
  HideJobProgress();
}

void GeneralStaffMember::ShowWorking(bool isWorking) {
  if (animator) animator->SetBool(kWorking, isWorking);
  if (processingParticles) isWorking ? processingParticles->Play() : processingParticles->Stop();
}

Routine GeneralStaffMember::DeliverItem(std::shared_ptr<Job> job) {
  using namespace Economy;
  co_await WalkTo(PlaceOf(*job));
  const engine::Ref<Item> item = HeldItem();
  // Worked out while the worker still holds the item, which the target takes next.
  const double price = item->ItemValue() * job->ValueMultiplier();
  job->Target()->AddItem(*item);
  RemoveItem(false);
  Economy::Sales::Sell(price);
  job->CompleteJob(*this);
  AudioManager::Instance()->Play("OrderComplete");
  SetJob(job->NextJob());
  // A boost that was active when the item was made is already in its price, so this ends it for
  // later items.
  if (TurbatioActive()) DeactivateTurbatio();
}

engine::RoutineHandle GeneralStaffMember::WalkTo(const IInteractable& place) {
  return movement->MoveToPosition(place.InteractPoint().Position(), MovementController::kUsualTolerance);
}

void GeneralStaffMember::Describe(engine::TypeOf<GeneralStaffMember>& type) {
  type.Base<BaseStaffMember>().Field("processingParticles", &GeneralStaffMember::processingParticles);
}
static const engine::Registered<GeneralStaffMember> registered;

}  // namespace Gameplay::Staff
