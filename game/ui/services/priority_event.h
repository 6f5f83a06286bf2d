// An action with its place among others; whoever collects them decides which end goes first.
#pragma once

#include "engine/base/action.h"

namespace Game::UI {

template <class T>
class PriorityEvent {
 public:
  PriorityEvent(int priority, engine::Action<T> action) : priority(priority), action(std::move(action)) {}

  int Priority() const { return priority; }
  const engine::Action<T>& Action() const { return action; }
  // Nothing without an action.
  void Execute(const T& parameter) const { action(parameter); }

 private:
  int priority;
  engine::Action<T> action;
};

}  // namespace Game::UI
