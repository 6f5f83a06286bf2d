// Pets that do the workers' jobs: one takes all orders that wait, one carries them out.
#include "engine/random/random.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cosmetics/pets/pet_behaviour.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/income/sales.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/floor/stations/item.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/widgets/progress_display.h"
#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Pets {

namespace {

using Buffs = ::Data::DataIdsCosmeticBuffID;
using engine::Ref;
using engine::Routine;
using Game::Audio::AudioManager;
using Jobs = std::vector<std::shared_ptr<Job>>;

// Needs a job that still has its target, since the pointer is followed here. A target that is no
// IInteractable makes the reference cast throw std::bad_cast.
const IInteractable& PlaceOf(const Job& job) { return dynamic_cast<const IInteractable&>(*job.Target()); }

// A pet among the workers, with one item in its hands.
class WorkingPet : public PetBehaviour, public IJobProcessor, public IItemHolder, public IInteractable {
 public:
  Item* HeldItem() const override { return heldItem.Get(); }
  void AddItem(Item& item) override { heldItem = item; }
  // The hands are empty afterwards in either case. Pass false when the item has gone to another
  // holder, because true also resets the item itself.
  void RemoveItem(bool destroyItem) override {
    if (destroyItem && heldItem) heldItem->ResetItem();
    heldItem = nullptr;
  }
  engine::Object& transform() const override { return Owner(); }
  engine::Object& InteractPoint() const override { return Owner(); }

 private:
  Ref<Item> heldItem;
};

class OrderCollectionPetBehaviour : public WorkingPet {
 public:
  bool CanHandleJob(const Job& job) const override { return job.JobType() == JobType::TakeOrder; }
  void SetJob(std::shared_ptr<Job> /*job*/) override {}  // It takes its jobs itself.

  // Asks the worker with false, so that the worker shows no effect of its own, and then plays it
  // at the pet's anchor. A pet without a worker never doubles.
  bool ShouldDoubleOrder(bool playParticlesOnSuccess) override {
    const bool doubles = Worker() && Worker()->ShouldDoubleOrder(false);
    if (doubles && playParticlesOnSuccess) Worker()->PlayDoubleVisuals(cosmeticEffectVisualAnchor->Position());
    return doubles;
  }
  bool ShouldTripleOrder(bool playParticlesOnSuccess) override {
    const bool triples = Worker() && Worker()->ShouldTripleOrder(false);
    if (triples && playParticlesOnSuccess) Worker()->PlayTripleVisuals(cosmeticEffectVisualAnchor->Position());
    return triples;
  }

  static void Describe(engine::TypeOf<OrderCollectionPetBehaviour>& type) {
    using Self = OrderCollectionPetBehaviour;
    type.Base<PetBehaviour>()
        .Field("cosmeticEffectVisualAnchor", &Self::cosmeticEffectVisualAnchor)
        .Field("progressDisplay", &Self::progressDisplay);
  }

 private:
  void WhenCreated() override { jobManager = engine::Scenes::Get<BaseJobManager>(); }

  // The timer runs on during the work.
  void EachFrame() override {
    PetBehaviour::EachFrame();
    cooldownTimer += engine::Time::Delta();
    if (abilityActive || LeaveIfReplaced()) return;
    // With a rest of 5 seconds and a round that took 7, the next round starts in the first frame
    // after it. A rest of infinity never lets one start.
    if (Rest() >= cooldownTimer) return;
    cooldownTimer = 0;
    // Set before the routine starts, because CollectOrders clears it at its end. Were it set
    // afterwards, a round that ran through at once would leave it true and block all later ones.
    abilityActive = true;
    StartRoutine(CollectOrders());
  }

  // The base calls this when buffs change and keeps the result, which EachFrame then reads through
  // Rest().
  double ReadRest() const override { return RestByOwnersBuff(Buffs::BuffPetOrderCollector); }

  // Waits until there are orders, takes all of them in one go and serves them one after another.
  // Without a job manager, or when the pet was replaced during the wait, the list stays empty and
  // the routine just runs to its end, where abilityActive is cleared and the pet can leave.
  Routine CollectOrders() {
    constexpr double kSecondsBetweenLooks = 0.1;
    Jobs jobs;
    while (jobManager && (jobs = jobManager->DequeueJobsOfType(JobType::TakeOrder)).empty()) {
      // One that was taken off has nothing begun that it must finish.
      if (ShouldDestroy()) break;
      co_await engine::Seconds{kSecondsBetweenLooks};
    }
    // Idling is paused only now, so the pet keeps strolling while it looks for orders. The restart
    // below must follow on every way out of the routine.
    Movement().PauseIdle();
    for (const auto& job : jobs) co_await ProcessJob(job);
    abilityActive = false;
    Movement().RestartIdle();
  }

  // The job comes by value, so the routine holds its own share of it across the waits.
  Routine ProcessJob(std::shared_ptr<Job> job) {
    constexpr float kSecondsToFaceCustomer = 0.5f;
    if (!job->Target()) co_return;  // The customer is gone.
    co_await Movement().MoveToTarget(PlaceOf(*job).InteractPoint());
    // The customer may have left during the walk, so the target is tested again before it is used.
    if (!job->Target()) co_return;
    co_await Movement().RotateToFaceTarget(PlaceOf(*job).transform(), kSecondsToFaceCustomer);
    co_await TakeOrder();
    job->CompleteJob(*this);
    AudioManager::Instance()->Play("OrderTaken");
  }

  Routine TakeOrder() {
    // An instant order returns before the progress display is switched on. The pet needs a worker
    // for this, as the effect is played through that worker.
    if (Worker() && engine::Random::Chance(OwnersBuff(Buffs::BuffInstantOrder))) {
      Worker()->PlayInstantVisuals(cosmeticEffectVisualAnchor->Position());
      co_return;
    }
    // The duration is read anew in each frame, so a change of speed counts at once. With 1 of 2
    // seconds done the bar stands at 0.5; if the order time then drops to 1, the loop ends. A
    // duration of 0 never enters it, so nothing is divided by zero.
    for (double elapsed = 0, duration = 0; elapsed < (duration = OrderTime());) {
      elapsed += engine::Time::Delta();
      progressDisplay->Owner().SetActive(true);
      progressDisplay->SetFill(static_cast<float>(elapsed / duration));
      co_await engine::NextFrame{};
    }
    progressDisplay->Owner().SetActive(false);
  }

  double OrderTime() const {
    using namespace Economy;
    const double usual = CurrentLevelPropertiesAccessor::DefaultOrderTime();
    if (!Worker()) return usual;
    // The upgrade value is an addition to 1, while the other two are factors. A usual time of 4
    // with an upgrade of 1, a buff of 1 and a global speed of 2 gives 4 / (2 * 1 * 2) = 1.
    return usual / ((UnlockManager::GetUpgradeValue(::Data::DataIdsGlobalUpgradeID::ServeSpeed) + 1) *
                    OwnersBuff(Buffs::BuffOrderSpeed) * GlobalSpeedModifierController::GlobalSpeedModifier());
  }

  Ref<engine::Object> cosmeticEffectVisualAnchor;
  Ref<Game::UI::ProgressDisplay> progressDisplay;

  Ref<BaseJobManager> jobManager;
  float cooldownTimer = 0;
  // True from the start of a round to its end, so that there is one routine at a time and the pet
  // isn't destroyed in the middle of its work.
  bool abilityActive = false;
};
const engine::Registered<OrderCollectionPetBehaviour> orderCollectionPetBehaviour;

class OrderDeliveryPetBehaviour : public WorkingPet {
 public:
  bool CanHandleJob(const Job& job) const override { return job.JobType() == JobType::DeliverOrder; }
  // A new job stops the routine of the former one. Null only clears the job and must not stop the
  // routine, because ProcessJob calls this itself and still has to go on to the next worker.
  void SetJob(std::shared_ptr<Job> job) override {
    currentJob = std::move(job);
    if (!currentJob) return;
    currentProcessJob.Stop();
    currentProcessJob = StartRoutine(ProcessJob(currentJob));
  }
  bool ShouldDoubleOrder(bool /*playParticlesOnSuccess*/) override { return false; }
  bool ShouldTripleOrder(bool /*playParticlesOnSuccess*/) override { return false; }

  void AddItem(Item& item) override {
    // The hands hold one item. A second is ignored and stays where it is.
    if (HeldItem()) return;
    WorkingPet::AddItem(item);
    PutInto(*heldItemParent, item.Owner());
  }

  static void Describe(engine::TypeOf<OrderDeliveryPetBehaviour>& type) {
    using Self = OrderDeliveryPetBehaviour;
    type.Base<PetBehaviour>()
        .Field("heldItemParent", &Self::heldItemParent)
        .Field("followOnlyMainCharacter", &Self::followOnlyMainCharacter);
  }

 private:
  void WhenCreated() override { staffManager = engine::Scenes::Get<Staff::GeneralStaffManager>(); }
  // Resets an item that is still held, and leaves the worker's list so that it doesn't keep a pet
  // that is gone.
  void WhenDestroyed() override {
    RemoveItem(true);
    if (currentFollowingStaffMember) currentFollowingStaffMember->RemoveAssistantJobProcessor(*this);
  }

  void EachFrame() override {
    PetBehaviour::EachFrame();
    if (currentJob) return;  // Whoever it helped may have left meanwhile.
    // Reached only without a job, so a pet that was replaced delivers what it carries before it
    // leaves.
    if (ShouldDestroy()) return Owner().Destroy();
    // Stays with its worker as long as that one is active in the scene. Otherwise it turns to the
    // player's character, if there is one.
    if (currentFollowingStaffMember && currentFollowingStaffMember->Owner().IsActiveInHierarchy()) return;
    if (Staff::BaseStaffMember* player = Staff::BaseStaffMember::PlayerCharacter()) Assist(*player);
  }

  void Assist(Staff::BaseStaffMember& worker) {
    currentFollowingStaffMember = worker;
    worker.RemoveAssistantJobProcessor(*this);  // It is in the list once.
    worker.AddAssistantJobProcessor(*this);
    Movement().SetFollowTarget(worker.FollowPoint());
    Movement().RestartIdle();
  }

  // Carries the held item to the job's target, sells it there and then looks for someone to help.
  // It first leaves the worker's list, so that no further job comes from there on the way; Assist
  // enters it again.
  Routine ProcessJob(std::shared_ptr<Job> job) {
    using namespace Economy;
    if (currentFollowingStaffMember) currentFollowingStaffMember->RemoveAssistantJobProcessor(*this);
    const double bonus =
        OwnBuff(followOnlyMainCharacter ? Buffs::BuffPetOrderDelivery : Buffs::BuffPetOrderDeliveryAll);
    // The item must be in the pet's hands by now. An item worth 10 with a multiplier of 2 and a
    // bonus of 0.5 comes to 10 * 2 * 1.5 = 30, and this same value is written to the item and
    // sold.
    const double value = HeldItem()->ItemValue() * job->ValueMultiplier() * (1 + bonus);
    HeldItem()->UpdateValue(value);
    co_await Movement().MoveToTarget(PlaceOf(*job).InteractPoint());
    job->Target()->AddItem(*HeldItem());
    // The target has the item now, so the pet lets go of it without a reset.
    RemoveItem(false);
    Economy::Sales::Sell(value);
    job->CompleteJob(*this);
    AudioManager::Instance()->Play("OrderComplete");
    // Cleared before the checks below, since currentJob is what marks the pet as busy for
    // EachFrame.
    SetJob(nullptr);
    if (ShouldDestroy()) {
      Owner().Destroy();
      co_return;
    }
    GoToNextWorker();
  }

  // Picks a random staff member, unless the pet is bound to the main character or there is no
  // staff; then it keeps the one it had. It registers with that worker only on arrival.
  void GoToNextWorker() {
    if (!followOnlyMainCharacter && staffManager && staffManager->StaffCount() > 0)
      currentFollowingStaffMember = staffManager->GetStaffMember(engine::Random::Range(0, staffManager->StaffCount()));
    // One who is still in a box has nothing to hand over.
    if (currentFollowingStaffMember && !currentFollowingStaffMember->IsEnabled())
      currentFollowingStaffMember = Staff::BaseStaffMember::PlayerCharacter();
    const Ref<Staff::BaseStaffMember> next = currentFollowingStaffMember;
    if (!next) return;
    // During the walk the worker may vanish, or EachFrame may have switched to the player because
    // that worker became inactive. The callback compares with the current one, so an outdated walk
    // doesn't undo the switch.
    Movement().MoveToTarget(next->Owner(), {this, [this, next] {
                                              if (next && next == currentFollowingStaffMember) Assist(*next);
                                            }});
  }

  Ref<engine::Object> heldItemParent;
  // Also decides which buff supplies the delivery bonus.
  bool followOnlyMainCharacter = false;

  std::shared_ptr<Job> currentJob;
  engine::RoutineHandle currentProcessJob;
  Ref<Staff::GeneralStaffManager> staffManager;
  Ref<Staff::BaseStaffMember> currentFollowingStaffMember;
};
const engine::Registered<OrderDeliveryPetBehaviour> orderDeliveryPetBehaviour;

}  // namespace

}  // namespace Gameplay::Pets
