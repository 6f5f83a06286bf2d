/*
 * Keeps the waiting jobs in one vector with the newest at the back. Single jobs are taken from the
 * back, while DequeueJobsOfType goes through from the front, which is why its result starts with
 * the oldest.
 */
#include "game/floor/jobs/job_manager.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Gameplay {

void BaseJobManager::Describe(engine::TypeOf<BaseJobManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<BaseJobManager> baseJobManager;

void GeneralJobManager::CreateJob(JobType jobType, engine::Ref<IItemHolder> target, const Job::Result& resultAction,
                                  std::optional<int> requiredItem) {
  AddJob(std::make_shared<Job>(jobType, std::move(target), resultAction, requiredItem, 1));
}

void GeneralJobManager::RequestJob(IJobProcessor& targetProcessor) {
  // With an empty store SetJob is not called, since a null job would make the processor idle. The
  // job has left the queue by then, so SetJob may itself add or request jobs.
  if (std::shared_ptr<Job> job = DequeueJob()) targetProcessor.SetJob(std::move(job));
}

std::shared_ptr<Job> GeneralJobManager::DequeueJob() {
  std::shared_ptr<Job> job = PeekNextJob();
  if (job) jobQueue.pop_back();
  return job;
}

std::vector<std::shared_ptr<Job>> GeneralJobManager::DequeueJobsOfType(JobType typeToGet) {
  const auto isWanted = [typeToGet](const std::shared_ptr<Job>& job) { return job->JobType() == typeToGet; };
  std::vector<std::shared_ptr<Job>> wanted;
  // Copied before the erase, which would otherwise drop the jobs. Those of other types keep their
  // order.
  std::ranges::copy_if(jobQueue, std::back_inserter(wanted), isWanted);
  std::erase_if(jobQueue, isWanted);
  return wanted;
}

void GeneralJobManager::Describe(engine::TypeOf<GeneralJobManager>& type) { type.Base<BaseJobManager>(); }
static const engine::Registered<GeneralJobManager> generalJobManager;

}  // namespace Gameplay
