// One asynchronous operation as an object: it runs once, may retry, and tells everybody who asked when it ends.
#pragma once

#include <memory>
#include <optional>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/time/time.h"

namespace Zorv::Timing {

// AsyncCall<> only succeeds or fails; AsyncCall<T> adds a result. Make either with std::make_shared: a call that runs
// is kept alive, until the next update after its end. Its handlers end with it, as a component's do.
template <class T = void>
class AsyncCall;

template <>
class AsyncCall<void> : public engine::Trackable, public std::enable_shared_from_this<AsyncCall<>> {
 public:
  // Starts it, or joins its run, or after its end calls back at once. With a delay, in unscaled seconds, it never
  // fails but tries again; the latest caller's delay holds.
  void Call(const engine::Action<>& onComplete, float retryOnFailIndefinitelyDelay = 0);

  bool IsCompleted() const { return isCompleted; }
  bool IsInProgress() const { return isInProgress; }
  bool WasSuccess() const { return wasSuccess; }
  bool DidFail() const { return isCompleted && !wasSuccess; }

 protected:
  // Whether a call waits for a running one of the same class, its primary, in place of doing the work again.
  virtual bool OnlyAllowOneActiveInstance() const { return true; }
  // Must in the end call exactly one of the two, on the main thread. An error that it throws is logged and is a
  // failure.
  virtual void ProcessCall(engine::Action<> onSuccess, engine::Action<> onFail) = 0;
  // A class with result fields of its own copies them here from its primary, which is of the very same class.
  virtual void TakeResultFrom(const AsyncCall& /*primary*/) {}

 private:
  struct State;

  void Process();
  void OnSuccess();
  void OnFail();
  void OnPrimaryComplete(const AsyncCall* primary);
  void End();

  engine::Event<const AsyncCall*> completedCallAction;  // The calls that wait for this one.
  engine::Event<> completeActions;
  bool isCompleted = false;
  bool isInProgress = false;
  bool wasSuccess = false;
  bool awaitsAnswer = false;
  float retryDelay = 0;
  static engine::Static<State> state;
};

// The latest result is kept for all calls with that T; a class chooses whether it answers from there.
template <class T>
class AsyncCall : public AsyncCall<> {
 public:
  const T& Result() const { return result; }
  static void ClearCache() { cache->reset(); }

 protected:
  virtual bool ShouldCacheValueIndefinitely() const { return false; }
  // For how long a kept result is good; none for not at all.
  virtual std::optional<engine::TimeSpan> ShouldCacheValue() const { return std::nullopt; }
  virtual void ProcessCall(engine::Action<T> onComplete, engine::Action<> onFail) = 0;

  void TakeResultFrom(const AsyncCall<>& primary) override { result = static_cast<const AsyncCall&>(primary).result; }

 private:
  struct Cached {
    T lastResult;
    engine::DateTime lastRetrievedTime;
  };

  void ProcessCall(engine::Action<> onSuccess, engine::Action<> onFail) final {
    if (MayAnswerFromCache()) {
      result = (*cache)->lastResult;
      return onSuccess();
    }
    const auto onResult = [this, onSuccess](const T& value) {
      result = value;
      *cache = Cached{value, engine::Time::UtcNow()};
      onSuccess();
    };
    const auto onNoResult = [this, onFail] {
      result = T();
      ClearCache();
      onFail();
    };
    ProcessCall(engine::Action<T>(this, onResult), engine::Action<>(this, onNoResult));
  }

  bool MayAnswerFromCache() const {
    if (!*cache) return false;
    if (ShouldCacheValueIndefinitely()) return true;
    const std::optional<engine::TimeSpan> lifespan = ShouldCacheValue();
    const engine::TimeSpan age = engine::Time::UtcNow() - (*cache)->lastRetrievedTime;
    // It is negative when the clock was set back, and then nobody knows how old the result is.
    if (lifespan && (age > *lifespan || age < engine::TimeSpan())) ClearCache();
    return lifespan && *cache;
  }

  T result{};
  static inline constinit engine::Static<std::optional<Cached>> cache;
};

}  // namespace Zorv::Timing
