// Runs an action once, after a delay in real time.
#pragma once

#include "engine/base/action.h"
#include "engine/scene/component.h"

namespace Zorv::Adverts {

class IRetryScheduler {
 public:
  virtual ~IRetryScheduler() = default;
  // Without a delay the action runs inside the call. Nothing cancels it.
  virtual void Schedule(float delaySeconds, engine::Action<> action) = 0;
};

// What waits ends with the runner.
class OvaroRetryScheduler : public IRetryScheduler {
 public:
  explicit OvaroRetryScheduler(engine::Ref<engine::Component> runner) : runner(std::move(runner)) {}

  void Schedule(float delaySeconds, engine::Action<> action) override;

 private:
  engine::Ref<engine::Component> runner;
};

}  // namespace Zorv::Adverts
