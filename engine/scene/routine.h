// Routines: coroutines that a component owns and that go on in later frames.
//
//   Routine Door::Open() {
//     co_await Seconds{0.5};
//     co_await Swing();  // Another routine, as a part of this one.
//   }
//
// Take arguments by value: a routine outlives its caller's locals.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

namespace engine {

class Component;
struct RoutineTask;

struct NextFrame {};
struct Seconds {
  double gameSeconds;
};
struct RealSeconds {
  double realSeconds;
};
// Tested at once, and then each frame:  co_await Until([this] { return isOpen; });
struct Until {
  explicit Until(std::function<bool()> condition) : condition(std::move(condition)) {}
  std::function<bool()> condition;
};

// A started routine. Waiting on it waits for its end, however that comes; waiting on an empty one is no wait.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool IsRunning() const;
  // A routine that stops itself still runs to its next wait.
  void Stop() const;

 private:
  friend class Routines;
  explicit RoutineHandle(std::shared_ptr<RoutineTask> task) : task(std::move(task)) {}

  std::shared_ptr<RoutineTask> task;
};

// A routine that hasn't begun. Component::StartRoutine or a co_await begins it.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Coroutine = std::coroutine_handle<promise_type>;

  struct Wait {
    bool await_ready() const { return isOver; }
    void await_suspend(std::coroutine_handle<>) const {}
    void await_resume() const {}
    bool isOver;
  };

  // The callee runs inside the caller's step until it waits; its end, or its error, is the caller's to go on with.
  struct Call {
    bool await_ready() const { return callee.done(); }
    void await_suspend(std::coroutine_handle<>) const {}
    void await_resume() const;
    Coroutine callee;
  };

  struct promise_type {
    Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Wait await_transform(NextFrame);
    Wait await_transform(Seconds wait);
    Wait await_transform(RealSeconds wait);
    Wait await_transform(const Until& wait);
    Wait await_transform(const RoutineHandle& other);
    Call await_transform(Routine&& callee);

    RoutineTask* task = nullptr;
    Coroutine caller;
    std::exception_ptr error;
  };

  Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, {})) {}
  ~Routine() {
    if (coroutine) coroutine.destroy();
  }

 private:
  friend class Routines;
  explicit Routine(Coroutine coroutine) : coroutine(coroutine) {}

  Coroutine coroutine;
};

// The engine's side of routines.
class Routines {
 public:
  static RoutineHandle Prepare(Component& owner, Routine routine);
  static void RunFirstStep(const RoutineHandle& routine);
  static void RunDue();
};

}  // namespace engine
