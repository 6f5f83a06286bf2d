// Tests of jobs, and of the order in which the store hands them out.
#include "game/floor/jobs/job_manager.h"

#include "engine/scene/object.h"
#include "testing/engine_fixture.h"

namespace Gameplay {
namespace {

using testing::ElementsAre;

// Accepts every job and keeps them in the order of arrival, so a test can compare what the store
// handed out.
struct Collector : IJobProcessor {
  bool CanHandleJob(const Job&) const override { return true; }
  void SetJob(std::shared_ptr<Job> job) override { jobs.push_back(std::move(job)); }
  bool ShouldDoubleOrder(bool) override { return false; }
  bool ShouldTripleOrder(bool) override { return false; }

  std::vector<std::shared_ptr<Job>> jobs;
};

class JobManagerTest : public EngineFixture {
 protected:
  // CreateJob returns nothing, so the new job is fetched by peeking, which works because the
  // newest comes first and stays in the store.
  std::shared_ptr<Job> Post(JobType type) {
    store.CreateJob(type, nullptr, nullptr, std::nullopt);
    return store.PeekNextJob();
  }

  // Held by its base type, so the tests go through the interface while the store behind it is a
  // GeneralJobManager.
  BaseJobManager& store = Build(R"({ name: "Jobs", GeneralJobManager: {} })").Require<BaseJobManager>();
  Collector worker;
};

TEST_F(JobManagerTest, TheNewestJobComesFirstAndOneGivenBackIsTheNewest) {
  const auto first = Post(JobType::TakeOrder);
  const auto second = Post(JobType::MakeOrder);
  const auto third = Post(JobType::TakeOrder);
  store.RequestJob(worker);
  store.RequestJob(worker);
  // The two requests took third and second, leaving only first. Third now goes on top of it, so
  // the loop hands out third again and then first.
  store.AddJob(third);
  while (store.HasJobAvailable()) store.RequestJob(worker);
  EXPECT_THAT(worker.jobs, ElementsAre(third, second, third, first));
  // Both calls must bear an empty store and give null.
  EXPECT_EQ(store.PeekNextJob(), nullptr);
  EXPECT_EQ(store.DequeueJob(), nullptr);
}

TEST_F(JobManagerTest, JobsOfOneTypeLeaveTogetherAndTheOldestFirst) {
  const auto older = Post(JobType::TakeOrder);
  const auto other = Post(JobType::MakeOrder);
  const auto newer = Post(JobType::TakeOrder);
  // The make job posted between the two must neither come along nor be lost, which the next line
  // checks.
  EXPECT_THAT(store.DequeueJobsOfType(JobType::TakeOrder), ElementsAre(older, newer));
  EXPECT_EQ(store.DequeueJob(), other);
  EXPECT_FALSE(store.HasJobAvailable());
}

TEST_F(JobManagerTest, CompletingAJobRunsItsResultsInOrderAndThenTellsEverybody) {
  std::vector<std::string> heard;
  Job::OnJobComplete() += [&](JobType type) { heard.emplace_back(type == JobType::DeliverOrder ? "delivered" : "?"); };
  // This result takes no processor, while the one added below checks that it receives the very
  // worker that completed the job.
  Job job(JobType::DeliverOrder, nullptr, [&] { heard.emplace_back("own"); }, 0, 1);
  job.AddCompleteAction([&](IJobProcessor& by) { heard.emplace_back(&by == &worker ? "added" : "?"); });
  job.CompleteJob(worker);
  // The result given to the constructor runs before the added one, and the static event comes
  // last.
  EXPECT_THAT(heard, ElementsAre("own", "added", "delivered"));
}

}  // namespace
}  // namespace Gameplay
