/*
 * Runs one worker: finding jobs, holding an item, taking orders and showing effects. EachFrame
 * looks for work while there is no current job, and SetJob stores a job and starts its routine.
 * Order times and lucky rolls go through Buff, which looks up worn buffs by the worker's source
 * type. Setup must come before the first frame, since the job search uses the manager it stores.
 * The reference to the player's character is shared by all workers.
 */
#include "game/floor/staff/base_staff_member.h"

#include <algorithm>

#include "engine/random/random.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/floor/looks/runtime_character_model_lookup.h"
#include "game/floor/staff/staff_visual_handler.h"
#include "ids/data_ids_cosmetic_buff_id.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Staff {
namespace {

using Buffs = ::Data::DataIdsCosmeticBuffID;
using Economy::CurrentLevelPropertiesAccessor;
using Economy::GlobalSpeedModifierController;

constexpr engine::AnimatorId kSpeed("Speed");
constexpr engine::AnimatorId kHolding("Holding");

struct State {
  engine::Ref<BaseStaffMember> playerCharacter;
};
constinit engine::Static<State> state;

}  // namespace

void BaseStaffMember::Setup(BaseJobManager& jobManager, ItemManager& itemManager, bool hidden) {
  myJobManager = jobManager;
  myItemManager = itemManager;
  if (!hidden && hider) hider->Reveal(false);
  SetUpModel();
  movement->SetDefaultSpeed(CurrentLevelPropertiesAccessor::BaseStaffSpeed());
  // The event tells only of later changes, so the particles are first matched to the present
  // modifier by a direct call.
  RefreshRushingParticles();
  GlobalSpeedModifierController::OnGlobalSpeedUpdated().Resubscribe({this, &BaseStaffMember::RefreshRushingParticles});
}

void BaseStaffMember::SetUpModel() {
  // A model already under the holder is kept, so a second Setup does not add another.
  if (modelHolder->Children().empty()) {
    const auto& models = Cosmetics::RuntimeCharacterModelLookup::Load();
    (IsPlayerCharacter() ? models.GetPlayerModel() : models.GetRandomStaffVisual()).Copy(modelHolder.Get());
  }
  // Inactive objects are searched too, so a hidden model can still place the progress display. The
  // handler's callback moves it again when the anchor changes.
  if (auto* visual = modelHolder->GetBelow<StaffVisualHandler>(engine::Include::Inactive)) {
    MoveProgressDisplayTo(visual->ProgressDisplayAnchor());
    visual->onProgressAnchorUpdated = {this, &BaseStaffMember::MoveProgressDisplayTo};
  }
  RefreshAnimator();
  if (!heldItemParent) heldItemParent = Owner().FindBelow("HeldItemParent");
}

void BaseStaffMember::MoveProgressDisplayTo(engine::Object& anchor) {
  progressDisplay->Owner().SetPosition(anchor.Position());
}

void BaseStaffMember::RefreshRushingParticles() {
  // A modifier of exactly 1 is normal speed and stops the particles; 1.2 plays them.
  const bool isRushing = GlobalSpeedModifierController::GlobalSpeedModifier() > 1;
  for (const auto& particles : rushingParticles) isRushing ? particles->Play() : particles->Stop();
}

void BaseStaffMember::UnlockStaffMember() {
  if (hider) hider->Unlock();
}

void BaseStaffMember::SetAsPlayerCharacter() {
  state->playerCharacter = this;
  // Buff passes this type to its lookup, so this worker's rolls and order times use the player's
  // buffs from here on.
  StaffCosmeticEffectType = Cosmetics::CosmeticSourceType::Player;
}

BaseStaffMember* BaseStaffMember::PlayerCharacter() { return state->playerCharacter.Get(); }

void BaseStaffMember::EachFrame() {
  // The callback is emptied before it runs, so it fires once and may set a successor that is not
  // wiped. The return leaves the job search and the animation for the next frame.
  if (!currentJob && onFullyFinishJob) return std::exchange(onFullyFinishJob, {})();
  if (!currentJob) LookForJob();
  ShowIdle(!currentJob);
  if (animator) animator->SetFloat(kSpeed, movement->GetCurrentSpeed());
}

void BaseStaffMember::LookForJob() {
  // The toss of a coin keeps the first worker from getting every job.
  if (!myJobManager->HasJobAvailable() || engine::Random::Value() <= 0.5f) return;
  // The job is only peeked at until this worker is able to start, so one it must wait for is not
  // taken from the queue.
  if (!MustWaitToStart(*myJobManager->PeekNextJob())) myJobManager->RequestJob(*this);
}

void BaseStaffMember::ShowIdle(bool isIdle) {
  // The new state is stored even when there are no particles. Equal states return early, so Play
  // and Stop are called on a change and not every frame.
  if (std::exchange(showsIdle, isIdle) == isIdle || !idleParticles) return;
  isIdle ? idleParticles->Play() : idleParticles->Stop();
}

void BaseStaffMember::SetJob(std::shared_ptr<Job> job) {
  if (!animator || !animator->Owner().IsActiveInHierarchy()) RefreshAnimator();
  currentJob = job;
  // A null job only clears currentJob and does not stop the running routine, so a routine can end
  // its own job this way without being cut off.
  if (!job) return;
  currentProcessJob.Stop();
  const engine::RoutineHandle started = StartRoutine(ProcessJob(job));
  // A job that was over at once may already have led to the next.
  if (currentJob == job) currentProcessJob = started;
}

void BaseStaffMember::RemoveAssistantJobProcessor(IJobProcessor& assistant) {
  std::erase(availableAssistantJobProcessors, &assistant);
}

IJobProcessor* BaseStaffMember::AssistantFor(const Job& job) const {
  for (const auto& assistant : availableAssistantJobProcessors) {
    // When several assistants can handle the job, the earliest in the list gets it. Empty
    // references are passed over.
    if (assistant && assistant->CanHandleJob(job)) return assistant.Get();
  }
  return nullptr;
}

engine::Routine BaseStaffMember::TakeOrder() {
  if (Roll(Buffs::BuffInstantOrder)) {
    PlayInstantVisuals();
    co_return;
  }
  // OrderTime is read again at each step, so a change of speed counts in the middle of an order.
  // After 1 of 4 seconds the bar shows 0.25; if the speed then doubles, the total becomes 2 and
  // the bar jumps to about 0.5. The last step may pass 1, since elapsed grows before it is shown.
  for (double elapsed = 0, duration = 0; elapsed < (duration = OrderTime());) {
    elapsed += engine::Time::Delta();
    DisplayJobProgress(elapsed / duration);
    co_await engine::NextFrame{};
  }
  HideJobProgress();
}

double BaseStaffMember::OrderTime() const {
  // The upgrade is a gain on top of 1, so a value of 0 changes nothing. With a default of 6
  // seconds, an upgrade of 0.5, a buff of 1 and a global modifier of 2, an order takes 6 / (1.5 *
  // 1 * 2) = 2 seconds.
  const double serveSpeed = Economy::UnlockManager::GetUpgradeValue(::Data::DataIdsGlobalUpgradeID::ServeSpeed) + 1;
  return CurrentLevelPropertiesAccessor::DefaultOrderTime() /
         (serveSpeed * Buff(Buffs::BuffOrderSpeed) * GlobalSpeedModifierController::GlobalSpeedModifier());
}

void BaseStaffMember::DisplayJobProgress(double fraction) {
  progressDisplay->Owner().SetActive(true);
  progressDisplay->SetFill(static_cast<float>(fraction));
}

void BaseStaffMember::AddItem(Item& item) {
  // A second item is ignored without notice to the caller, so RemoveItem has to come first.
  if (heldItem) return;
  heldItem = item;
  // The extra miner's pay is seen to be his.
  if (IncomeMultiplier() > 1) item.MarkAsBonus();
  PutInto(*heldItemParent, item.Owner());
  if (animator) animator->SetBool(kHolding, true);
}

void BaseStaffMember::RemoveItem(bool destroyItem) {
  // The item is reset before the reference to it is cleared. Without destroyItem the worker only
  // lets go, and the item itself is left untouched.
  if (destroyItem && heldItem) heldItem->ResetItem();
  heldItem = nullptr;
  if (animator) animator->SetBool(kHolding, false);
}

double BaseStaffMember::Buff(std::string_view buffId) const {
  return Cosmetics::WornBuffs::Value(buffId, StaffCosmeticEffectType);
}

bool BaseStaffMember::Roll(std::string_view chanceBuffId) const { return engine::Random::Chance(Buff(chanceBuffId)); }

bool BaseStaffMember::ShouldDoubleOrder(bool playParticlesOnSuccess) {
  const bool doubles = Roll(Buffs::BuffDoubleOrder);
  if (doubles && playParticlesOnSuccess) PlayDoubleVisuals();
  return doubles;
}

bool BaseStaffMember::ShouldTripleOrder(bool playParticlesOnSuccess) {
  const bool triples = Roll(Buffs::BuffPetTripleOrder);
  if (triples && playParticlesOnSuccess) PlayTripleVisuals();
  return triples;
}

// Clothes may promise either.
bool BaseStaffMember::ShouldDoubleMake() const {
  // The two chances are added for a single roll: 0.1 and 0.2 give one roll at 0.3.
  return engine::Random::Chance(Buff(Buffs::BuffDoubleOrder) + Buff(Buffs::BuffDoublePrep));
}

void BaseStaffMember::Play(Game::UI::SequenceObjectPool& pool, std::optional<engine::Vec3> position) {
  const std::int64_t frame = engine::Time::FrameCount();
  // Visuals that come close together are stacked. With a leniency of 10 and the last one at frame
  // 100, frame 109 goes one step higher and frame 110 starts again at 0. Each visual renews the
  // window, so a run can outlast it.
  order = lastVisualFrame && frame < *lastVisualFrame + frameLeniency ? order + 1 : 0;
  lastVisualFrame = frame;

  engine::Object& visual = pool.GetFirstAvailableObject().Owner();
  // Without a parent the visual stays where it was raised while the worker walks on.
  visual.SetParent(nullptr);
  visual.SetPosition(position.value_or(cosmeticEffectTriggerAnchor->Position()) +
                     engine::Vec3{0, visualSpacing * static_cast<float>(order), 0});
}

void BaseStaffMember::ActivateTurbatio(float multiplier) {
  // The multiplier and the flag are set before the event, so a listener that reads them finds the
  // new state.
  TurbatioMultiplier = multiplier;
  turbatioActive = true;
  TurbatioStateChanged.Raise(true);
}

void BaseStaffMember::DeactivateTurbatio() {
  turbatioActive = false;
  TurbatioStateChanged.Raise(false);
}

void BaseStaffMember::Describe(engine::TypeOf<BaseStaffMember>& type) {
  type.Base<engine::Component>()
      .Field("StaffCosmeticEffectType", &BaseStaffMember::StaffCosmeticEffectType)
      .Field("heldItemParent", &BaseStaffMember::heldItemParent)
      .Field("movement", &BaseStaffMember::movement)
      .Field("progressDisplay", &BaseStaffMember::progressDisplay)
      .Field("modelHolder", &BaseStaffMember::modelHolder)
      .Field("hider", &BaseStaffMember::hider)
      .Field("idleParticles", &BaseStaffMember::idleParticles)
      .Field("rushingParticles", &BaseStaffMember::rushingParticles)
      .Field("cosmeticEffectTriggerAnchor", &BaseStaffMember::cosmeticEffectTriggerAnchor)
      .Field("instantTriggerVisualPool", &BaseStaffMember::instantTriggerVisualPool)
      .Field("perfectTriggerVisualPool", &BaseStaffMember::perfectTriggerVisualPool)
      .Field("doubleTriggerVisualPool", &BaseStaffMember::doubleTriggerVisualPool)
      .Field("tripleTriggerVisualPool", &BaseStaffMember::tripleTriggerVisualPool)
      .Field("interactPoint", &BaseStaffMember::interactPoint)
      .Field("followPoint", &BaseStaffMember::followPoint)
      .Field("visualSpacing", &BaseStaffMember::visualSpacing)
      .Field("frameLeniency", &BaseStaffMember::frameLeniency)
      .Operation("UnlockStaffMember", &BaseStaffMember::UnlockStaffMember)
      .Operation("RefreshAnimator", &BaseStaffMember::RefreshAnimator)
      .Operation("ActivateTurbatio", &BaseStaffMember::ActivateTurbatio)
      .Operation("DeactivateTurbatio", &BaseStaffMember::DeactivateTurbatio);
}
static const engine::Registered<BaseStaffMember> registered;

}  // namespace Gameplay::Staff
