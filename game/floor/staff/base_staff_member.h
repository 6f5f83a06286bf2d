// A worker on the floor: looks for jobs while idle, carries an item, and rolls for the luck that cosmetics bring.
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/animation/particles.h"
#include "game/economy/worn_buffs.h"
#include "game/floor/jobs/job_manager.h"
#include "game/floor/movement/movement_controller.h"
#include "game/floor/stations/hider_object.h"
#include "game/floor/stations/item_manager.h"
#include "game/ui/widgets/effect_pools.h"
#include "game/ui/widgets/progress_display.h"

namespace Gameplay::Staff {

// How a job is done is the derived class's to say.
class BaseStaffMember : public engine::Component, public IJobProcessor, public IItemHolder, public IInteractable {
 public:
  // A hidden worker stays in its box.
  void Setup(BaseJobManager& jobManager, ItemManager& itemManager, bool hidden);
  HiderObject* Hider() const { return hider.Get(); }
  void UnlockStaffMember();

  // Whose cosmetics count for it. Choose before Setup: the player has a model of their own.
  Cosmetics::CosmeticSourceType StaffCosmeticEffectType = Cosmetics::CosmeticSourceType::Global;
  void SetAsPlayerCharacter();
  void SetAsHelperCharacter() { StaffCosmeticEffectType = Cosmetics::CosmeticSourceType::Helper; }
  static BaseStaffMember* PlayerCharacter();
  bool IsPlayerCharacter() const { return PlayerCharacter() == this; }

  // Jobs.
  void SetJob(std::shared_ptr<Job> job) override;
  bool IsIdle() const { return !currentJob; }
  // The action runs once, in the first idle frame, in place of the look for a job.
  void OverrideJobFullyFinished(engine::Action<> action) { onFullyFinishJob = std::move(action); }
  void ClearJobFinishOverride() { onFullyFinishJob = {}; }
  // An assistant gets every job that it can handle.
  void AddAssistantJobProcessor(IJobProcessor& assistant) { availableAssistantJobProcessors.emplace_back(assistant); }
  void RemoveAssistantJobProcessor(IJobProcessor& assistant);
  void DisplayJobProgress(double fraction);
  void HideJobProgress() { progressDisplay->Owner().SetActive(false); }

  // It holds one item at most, and ignores a second.
  Item* HeldItem() const override { return heldItem.Get(); }
  void AddItem(Item& item) override;
  void RemoveItem(bool destroyItem) override;

  // Luck.
  bool ShouldDoubleOrder(bool playParticlesOnSuccess) override;
  bool ShouldTripleOrder(bool playParticlesOnSuccess) override;
  bool ShouldDoubleMake() const;
  // Over its head, or at the given place. Those of one moment stack upwards.
  void PlayInstantVisuals(std::optional<engine::Vec3> position = {}) { Play(*instantTriggerVisualPool, position); }
  void PlayPerfectVisuals(std::optional<engine::Vec3> position = {}) { Play(*perfectTriggerVisualPool, position); }
  void PlayDoubleVisuals(std::optional<engine::Vec3> position = {}) { Play(*doubleTriggerVisualPool, position); }
  void PlayTripleVisuals(std::optional<engine::Vec3> position = {}) { Play(*tripleTriggerVisualPool, position); }

  // Until its next delivery, what it makes is worth that many times more.
  void ActivateTurbatio(float multiplier);
  void DeactivateTurbatio();
  bool TurbatioActive() const { return turbatioActive; }
  engine::Event<bool> TurbatioStateChanged;
  void SetIncomeMultiplier(double multiplier) { InstanceIncomeMultiplier = multiplier; }
  double IncomeMultiplier() const { return InstanceIncomeMultiplier * (turbatioActive ? TurbatioMultiplier : 1); }

  // Where the worker is, and how fast they move.
  void SetSpeed(double multiplier) { movement->SetSpeedMultiplier(multiplier); }
  void SetPosition(engine::Vec3 position) { movement->SetPosition(position); }
  engine::Object& transform() const override { return Owner(); }
  engine::Object& InteractPoint() const override { return *interactPoint; }
  engine::Object& FollowPoint() const { return *followPoint; }
  // After the model has changed.
  void RefreshAnimator() { animator = modelHolder->GetBelow<engine::Animator>(); }

  static void Describe(engine::TypeOf<BaseStaffMember>& type);

 protected:
  virtual engine::Routine ProcessJob(std::shared_ptr<Job> job) = 0;
  // Whether it would only give the job straight back.
  virtual bool MustWaitToStart(const Job& job) const = 0;

  engine::Routine TakeOrder();
  IJobProcessor* AssistantFor(const Job& job) const;
  virtual double Buff(std::string_view buffId) const;
  bool Roll(std::string_view chanceBuffId) const;

  engine::Ref<BaseJobManager> myJobManager;
  engine::Ref<ItemManager> myItemManager;
  engine::Ref<MovementController> movement;
  engine::Ref<engine::Animator> animator;

 private:
  void EachFrame() override;
  void WhenDestroyed() override { RemoveItem(true); }

  void SetUpModel();
  void MoveProgressDisplayTo(engine::Object& anchor);
  void RefreshRushingParticles();
  void LookForJob();
  void ShowIdle(bool isIdle);
  double OrderTime() const;
  void Play(Game::UI::SequenceObjectPool& pool, std::optional<engine::Vec3> position);

  engine::Ref<engine::Object> heldItemParent;
  engine::Ref<Game::UI::ProgressDisplay> progressDisplay;
  engine::Ref<engine::Object> modelHolder;
  engine::Ref<HiderObject> hider;
  engine::Ref<engine::Particles> idleParticles;
  std::vector<engine::Ref<engine::Particles>> rushingParticles;
  engine::Ref<engine::Object> cosmeticEffectTriggerAnchor;
  engine::Ref<Game::UI::SequenceObjectPool> instantTriggerVisualPool;
  engine::Ref<Game::UI::SequenceObjectPool> perfectTriggerVisualPool;
  engine::Ref<Game::UI::SequenceObjectPool> doubleTriggerVisualPool;
  engine::Ref<Game::UI::SequenceObjectPool> tripleTriggerVisualPool;
  engine::Ref<engine::Object> interactPoint;
  engine::Ref<engine::Object> followPoint;
  float visualSpacing = 0.5f;
  int frameLeniency = 5;

  std::shared_ptr<Job> currentJob;
  engine::RoutineHandle currentProcessJob;
  engine::Action<> onFullyFinishJob;
  std::vector<engine::Ref<IJobProcessor>> availableAssistantJobProcessors;
  engine::Ref<Item> heldItem;
  bool showsIdle = false;
  bool turbatioActive = false;
  float TurbatioMultiplier = 1;
  double InstanceIncomeMultiplier = 1;
  int order = 0;  // Of the latest effect in its stack.
  std::optional<std::int64_t> lastVisualFrame;
};

}  // namespace Gameplay::Staff
