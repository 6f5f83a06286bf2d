/*
 * Builds a job with an optional first result, and on completion runs its results before telling
 * the listeners of all jobs.
 */
#include "game/floor/jobs/job.h"

namespace Gameplay {

Job::Job(Gameplay::JobType jobType, engine::Ref<IItemHolder> target, const Result& resultAction,
         std::optional<int> requiredItem, float valueMultiplier)
    : jobType(jobType), target(std::move(target)), requiredItemId(requiredItem), valueMultiplier(valueMultiplier) {
  if (resultAction) AddCompleteAction(resultAction);
}

void Job::ChangeRequiredItem(int product) {
  requiredItemId = product;
  // Goes on to the end of the chain, so a chain must never lead back to itself.
  if (nextJob) nextJob->ChangeRequiredItem(product);
}

void Job::CompleteJob(IJobProcessor& completingProcessor) const {
  const Gameplay::JobType completed = jobType;  // A result may drop the last hold on this job.
  ResultAction.Raise(completingProcessor);
  OnJobComplete().Raise(completed);
}

}  // namespace Gameplay
