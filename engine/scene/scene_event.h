// An event that is a field of a component, so that a scene can say what it calls.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/types/any.h"

namespace engine {

struct Operation;

struct SceneCall {
  Ref<Trackable> target;
  const Operation* operation = nullptr;
  Any constant;  // Without one the operation gets the event's argument, if it takes any.
};

// The authored half of every scene event.
struct SceneCalls {
  void Call(const void* argument) const;

  std::vector<SceneCall> calls;
};

// It has one argument or none; an object or a component travels as a Ref. Authored calls run first, then the listeners
// that code added.
template <class... Argument>
class SceneEvent : public SceneCalls {
 public:
  using SceneEventArgument = typename decltype((std::type_identity<void>(), ..., std::type_identity<Argument>()))::type;
  static_assert(sizeof...(Argument) <= 1);

  void operator+=(const Action<Argument...>& listener) { listeners += listener; }
  void operator-=(const Action<Argument...>& listener) { listeners -= listener; }
  void Resubscribe(const Action<Argument...>& listener) { listeners.Resubscribe(listener); }
  // Authored calls stay.
  void RemoveAllListeners() { listeners.Clear(); }

  void Raise(const Argument&... argument) const {
    const Event<Argument...> present = listeners;
    if constexpr (sizeof...(Argument) == 0) {
      Call(nullptr);
    } else {
      Call(&argument...);
    }
    present.Raise(argument...);
  }

 private:
  Event<Argument...> listeners;
};

}  // namespace engine
