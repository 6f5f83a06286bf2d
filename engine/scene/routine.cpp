/*
 * Runs coroutines as tasks that advance from wait to wait. Prepare wraps a routine in a listed
 * task, RunFirstStep takes it to its first wait, and RunDue steps the tasks whose wait is over.
 * Each co_await goes through an await_transform that notes on the task what it waits for, which
 * RunDue then reads. A task that has ended keeps its place in the list, without a coroutine, until
 * RunDue clears it out.
 */
#include "engine/scene/routine.h"

#include <vector>

#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"

namespace engine {

// Owns the outermost coroutine through `root`; `innermost` is the one to resume. A callee's frame
// belongs to the Routine that its caller awaits, so destroying the root takes an unfinished callee
// along.
struct RoutineTask {
  enum class WaitsFor { NextFrame, GameTime, RealTime, Condition };

  ~RoutineTask() { Release(); }

  bool IsRunning() const { return root && !isStopped; }

  void Release() {
    condition = nullptr;
    // Emptied before the destroy, so that destructors in the frame that ask about or stop this
    // routine find it already gone.
    if (root) std::exchange(root, {}).destroy();
  }

  Routine::Coroutine root;
  Routine::Coroutine innermost;
  Component* owner = nullptr;
  WaitsFor waitsFor = WaitsFor::NextFrame;
  double due = 0;
  std::function<bool()> condition;
  std::int64_t lastFrame = 0;
  bool isInStep = false;
  bool isStopped = false;
};

namespace {

using WaitsFor = RoutineTask::WaitsFor;

struct State {
  std::vector<std::shared_ptr<RoutineTask>> tasks;
};
constinit Static<State> state;

// Frame steps add up to a hair less than the round number that they stand for.
constexpr double kRoundingSlack = 1e-7;

void Resume(RoutineTask& task) {
  // Keeps RunDue from stepping it again in the same frame, such as one that was started earlier in
  // this frame.
  task.lastFrame = Time::FrameCount();
  while (task.innermost) {
    const Routine::Coroutine current = task.innermost;
    current.resume();
    if (!current.done()) return;
    // The callee has ended, so its caller goes on in the same step. Its error, if any, is rethrown
    // there by Call::await_resume.
    task.innermost = current.promise().caller;
  }
  task.isStopped = true;
  if (task.root.promise().error) std::rethrow_exception(task.root.promise().error);
}

void Step(RoutineTask& task, bool ifConditionHolds) {
  task.isInStep = true;
  const bool succeeded = Guarded(task.owner, [&] {
    // Tested inside Guarded, so a condition that fails ends the routine as an error in its body
    // would. A condition may also stop its own routine, hence the second check.
    if (!ifConditionHolds || (task.condition() && !task.isStopped)) Resume(task);
  });
  task.isInStep = false;
  if (!succeeded || task.isStopped) task.Release();
}

}  // namespace

bool RoutineHandle::IsRunning() const { return task && task->IsRunning(); }

void RoutineHandle::Stop() const {
  if (!task) return;
  const std::shared_ptr<RoutineTask> held = task;  // This handle may be one of the routine's own locals.
  held->isStopped = true;
  // A coroutine can't be destroyed while it is executing; within a step the flag is enough, and
  // Step releases the task afterwards.
  if (!held->isInStep) held->Release();
}

Routine::Wait Routine::promise_type::await_transform(NextFrame) {
  task->waitsFor = WaitsFor::NextFrame;
  return {false};
}

Routine::Wait Routine::promise_type::await_transform(Seconds wait) {
  task->waitsFor = WaitsFor::GameTime;
  // At 10 game seconds, a wait of 0.5 is due at 10.4999999.
  task->due = Clock::GameSeconds() + wait.gameSeconds - kRoundingSlack;
  return {false};
}

Routine::Wait Routine::promise_type::await_transform(RealSeconds wait) {
  task->waitsFor = WaitsFor::RealTime;
  task->due = Clock::RealSeconds() + wait.realSeconds - kRoundingSlack;
  return {false};
}

Routine::Wait Routine::promise_type::await_transform(const Until& wait) {
  if (wait.condition()) return {true};
  task->waitsFor = WaitsFor::Condition;
  task->condition = wait.condition;
  return {false};
}

Routine::Wait Routine::promise_type::await_transform(const RoutineHandle& other) {
  return await_transform(Until([other] { return !other.IsRunning(); }));
}

Routine::Call Routine::promise_type::await_transform(Routine&& callee) {
  const Coroutine self = Coroutine::from_promise(*this);
  // Task and caller must be set before the resume, since the callee's own waits use them at once.
  callee.coroutine.promise().task = task;
  callee.coroutine.promise().caller = self;
  task->innermost = callee.coroutine;
  callee.coroutine.resume();
  // If it ended without waiting, the caller is innermost again and doesn't suspend. Otherwise
  // `innermost` stays, as it may already be a deeper callee.
  if (callee.coroutine.done()) task->innermost = self;
  return {callee.coroutine};
}

void Routine::Call::await_resume() const {
  if (callee.promise().error) std::rethrow_exception(callee.promise().error);
}

RoutineHandle Routines::Prepare(Component& owner, Routine routine) {
  auto task = std::make_shared<RoutineTask>();
  // Takes the coroutine out of `routine`, whose destructor would otherwise destroy it.
  task->root = task->innermost = std::exchange(routine.coroutine, {});
  task->root.promise().task = task.get();
  task->owner = &owner;
  state->tasks.push_back(task);
  return RoutineHandle(std::move(task));
}

void Routines::RunFirstStep(const RoutineHandle& routine) { Step(*routine.task, false); }

void Routines::RunDue() {
  std::vector<std::shared_ptr<RoutineTask>>& tasks = state->tasks;
  const double gameSeconds = Clock::GameSeconds();
  const std::int64_t frame = Time::FrameCount();
  bool anyEnded = false;

  // By index: a step may start further routines.
  for (std::size_t i = 0, count = tasks.size(); i < count; ++i) {
    // Refers to the task, not to its slot in the vector, so it stays good when a step makes the
    // vector grow.
    RoutineTask& task = *tasks[i];
    if (!task.root) {
      anyEnded = true;
      continue;
    }
    if (task.waitsFor == WaitsFor::GameTime && gameSeconds < task.due) continue;
    if (task.waitsFor == WaitsFor::RealTime && Clock::RealSeconds() < task.due) continue;
    if (task.lastFrame != frame) Step(task, task.waitsFor == WaitsFor::Condition);
  }
  if (anyEnded) std::erase_if(tasks, [](const auto& task) { return !task->root; });
}

}  // namespace engine
