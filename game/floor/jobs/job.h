// A piece of work on the floor, and those who do it.
#pragma once

#include <memory>
#include <optional>

#include "engine/base/event.h"
#include "game/floor/stations/item_holder.h"

namespace Gameplay {

class Job;

enum class JobType { TakeOrder, MakeOrder, DeliverOrder };

// Workers and pets.
class IJobProcessor {
 public:
  virtual ~IJobProcessor() = default;

  virtual bool CanHandleJob(const Job& job) const = 0;
  // To be done now; none makes it idle.
  virtual void SetJob(std::shared_ptr<Job> job) = 0;
  // A new roll at every call.
  virtual bool ShouldDoubleOrder(bool playParticlesOnSuccess) = 0;
  virtual bool ShouldTripleOrder(bool playParticlesOnSuccess) = 0;
};

// Shared by the store, the processors and the job before it. Never saved.
class Job {
 public:
  using Result = engine::Action<IJobProcessor&>;

  Job(Gameplay::JobType jobType, engine::Ref<IItemHolder> target, const Result& resultAction,
      std::optional<int> requiredItem, float valueMultiplier);

  Gameplay::JobType JobType() const { return jobType; }
  // The customer; a make job has none.
  const engine::Ref<IItemHolder>& Target() const { return target; }
  // On the value of the item that a deliver job hands over.
  float ValueMultiplier() const { return valueMultiplier; }
  bool RequiresItem() const { return requiredItemId.has_value(); }
  std::optional<int> RequiredItem() const { return requiredItemId; }
  // Of the whole chain, for a customer who takes something else.
  void ChangeRequiredItem(int product);

  // Whoever completes this job goes straight on to the next, which never waits in the store.
  const std::shared_ptr<Job>& NextJob() const { return nextJob; }
  void SetNextJob(std::shared_ptr<Job> job) { nextJob = std::move(job); }

  void AddCompleteAction(const Result& onComplete) { ResultAction += onComplete; }
  void CompleteJob(IJobProcessor& completingProcessor) const;

  engine::Event<IJobProcessor&> ResultAction;
  static inline engine::StaticEvent<Gameplay::JobType> OnJobComplete;

 private:
  Gameplay::JobType jobType;
  engine::Ref<IItemHolder> target;
  std::optional<int> requiredItemId;
  float valueMultiplier;
  std::shared_ptr<Job> nextJob;
};

}  // namespace Gameplay
