// Where jobs wait for somebody to do them.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "game/floor/jobs/job.h"

namespace Gameplay {

class BaseJobManager : public engine::Component {
 public:
  virtual void CreateJob(JobType jobType, engine::Ref<IItemHolder> target, const Job::Result& resultAction,
                         std::optional<int> requiredItem) = 0;
  virtual void AddJob(std::shared_ptr<Job> job) = 0;
  virtual bool HasJobAvailable() const = 0;
  // Hands the next job to the processor. Ask HasJobAvailable first.
  virtual void RequestJob(IJobProcessor& targetProcessor) = 0;
  // These two give none when it is empty.
  virtual std::shared_ptr<Job> PeekNextJob() const = 0;
  virtual std::shared_ptr<Job> DequeueJob() = 0;
  // The oldest first.
  virtual std::vector<std::shared_ptr<Job>> DequeueJobsOfType(JobType typeToGet) = 0;

  static void Describe(engine::TypeOf<BaseJobManager>& type);
};

// The one store of a stage. The newest job comes first, so an order that was begun is finished before the next.
class GeneralJobManager : public BaseJobManager {
 public:
  void CreateJob(JobType jobType, engine::Ref<IItemHolder> target, const Job::Result& resultAction,
                 std::optional<int> requiredItem) override;
  void AddJob(std::shared_ptr<Job> job) override { jobQueue.push_back(std::move(job)); }
  bool HasJobAvailable() const override { return !jobQueue.empty(); }
  void RequestJob(IJobProcessor& targetProcessor) override;
  std::shared_ptr<Job> PeekNextJob() const override { return jobQueue.empty() ? nullptr : jobQueue.back(); }
  std::shared_ptr<Job> DequeueJob() override;
  std::vector<std::shared_ptr<Job>> DequeueJobsOfType(JobType typeToGet) override;

  static void Describe(engine::TypeOf<GeneralJobManager>& type);

 private:
  std::vector<std::shared_ptr<Job>> jobQueue;
};

}  // namespace Gameplay
