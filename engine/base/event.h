// Code events: lists of handlers that are called in the order added.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/action.h"
#include "engine/base/errors.h"
#include "engine/base/static.h"

namespace engine {

// A raise goes over the list as it was when the raise began. A copy of an event is the list as it is now.
// Arguments reach handlers as const references; write Event<int&> for one that handlers fill in.
template <class... Args>
class Event {
 public:
  using Handler = Action<Args...>;

  void operator+=(const Handler& handler) {
    if (handler) Edit().push_back(handler);
  }

  // Takes out the latest entry for that handler, if there is one.
  void operator-=(const Handler& handler) {
    if (!handlers || std::find(handlers->begin(), handlers->end(), handler) == handlers->end()) return;
    List& list = Edit();
    const auto latest = std::find(list.rbegin(), list.rend(), handler);
    if (latest != list.rend()) list.erase(std::next(latest).base());
  }

  // Remove, then add: for code that may come to subscribe more than once.
  void Resubscribe(const Handler& handler) {
    *this -= handler;
    *this += handler;
  }

  void Clear() { handlers.reset(); }

  bool HasHandlers() const {
    return handlers && std::any_of(handlers->begin(), handlers->end(), [](const Handler& h) { return bool(h); });
  }

  // An error in a handler ends the raise and reaches the raiser.
  void Raise(const Args&... args) const {
    if (!handlers) return;
    const std::shared_ptr<const List> list = handlers;
    for (const Handler& handler : *list) handler(args...);
  }

  // An error in a handler is logged, and the next handler is called.
  void RaiseGuarded(const Args&... args) const {
    if (!handlers) return;
    const std::shared_ptr<const List> list = handlers;
    for (const Handler& handler : *list) {
      try {
        handler(args...);
      } catch (...) {
        LogCaughtError(handler.Owner());
      }
    }
  }

 private:
  using List = std::vector<Handler>;

  // The list to change: a copy, while a raise or another event still holds it.
  List& Edit() {
    if (!handlers || handlers.use_count() > 1) handlers.reset(handlers ? new List(*handlers) : new List());
    std::erase_if(*handlers, [](const Handler& handler) { return !handler; });
    return *handlers;
  }

  std::shared_ptr<List> handlers;
};

// An event of a class rather than of an object. It forgets its handlers when the run ends.
//
//   static inline engine::StaticEvent<int> OnLit;     // Lanterns::OnLit() += ...;  OnLit().Raise(3);
template <class... Args>
class StaticEvent {
 public:
  Event<Args...>& operator()() { return *event; }

 private:
  Static<Event<Args...>> event;
};

}  // namespace engine
