// A callback that knows who it is, so that it can be removed from an event by naming it again.
#pragma once

#include <concepts>
#include <memory>
#include <type_traits>
#include <typeinfo>

#include "engine/base/ref.h"

namespace engine {

template <class... Args>
class Action;

namespace detail {
template <class F>
inline constexpr bool kIsAction = false;
template <class... Args>
inline constexpr bool kIsAction<Action<Args...>> = true;

// A handler takes all of an event's arguments, or none.
template <class F, class... Args>
concept Handles = std::invocable<F&, const Args&...> || std::invocable<F&>;
}  // namespace detail

//   {this, &Label::Refresh}     an operation; ends with its object if that is a Trackable (every component is)
//   {shared, &Goal::Answer}     an operation of a shared_ptr's object, which it keeps alive
//   &Wallet::Load               a function
//   {this, [this] { ... }}      a closure that ends with the Trackable; equal only to its own copies
//   [count] { ... }             a closure that lasts; equal only to its own copies
//   callback                    an action without arguments; it keeps its owner and its identity
//
// Calling an empty or ended action does nothing.
template <class... Args>
class Action {
 public:
  Action() = default;
  Action(std::nullptr_t) {}

  template <class F>
  requires(!std::same_as<F, Action> && detail::Handles<F, Args...>) Action(F function)
      : Action(nullptr, std::move(function)) {}

  template <detail::Handles<Args...> F>
  requires(!std::is_member_function_pointer_v<F>) Action(const Trackable* owner, F function) {
    if constexpr (std::is_constructible_v<bool, F> && !std::is_empty_v<F>) {
      if (!function) return;
    }
    if constexpr (detail::kIsAction<F>) {
      if (!owner) owner = function.Owner();
    }
    body.reset(new Function<F>(std::move(function)));
    body->owner = Watch(owner);
  }

  template <class T, class Signature, class Class>
  Action(T* object, Signature Class::*operation) {
    if (!object) detail::ThrowEmptyReference(typeid(T*));
    body.reset(new Operation<Class, Signature>(object, operation));
    if constexpr (std::is_polymorphic_v<T>) body->owner = Watch(dynamic_cast<const Trackable*>(object));
  }

  template <class T, class Signature, class Class>
  Action(const Ref<T>& object, Signature Class::*operation) : Action(&*object, operation) {}

  template <class T, class Signature, class Class>
  Action(std::shared_ptr<T> object, Signature Class::*operation) : Action(object.get(), operation) {
    body->keptAlive = std::move(object);
  }

  void operator()(const Args&... args) const {
    if (!*this) return;
    const std::shared_ptr<Body> running = body;  // The call may overwrite this very action.
    running->Call(args...);
  }

  explicit operator bool() const { return body && !body->owner.HasEnded(); }
  bool operator==(const Action& other) const {
    return body == other.body || (*this && other && typeid(*body) == typeid(*other.body) && body->SameAs(*other.body));
  }

  const Trackable* Owner() const { return body ? body->owner.Target() : nullptr; }

 private:
  struct Body {
    virtual ~Body() = default;
    virtual void Call(const Args&... args) = 0;
    virtual bool SameAs(const Body& ofSameClass) const = 0;

    Watch owner;
    std::shared_ptr<const void> keptAlive;
  };

  template <class F>
  struct Function final : Body {
    explicit Function(F function) : function(std::move(function)) {}
    void Call([[maybe_unused]] const Args&... args) override {
      if constexpr (std::invocable<F&, const Args&...>) {
        function(args...);
      } else {
        function();
      }
    }
    bool SameAs([[maybe_unused]] const Body& other) const override {
      if constexpr (std::is_pointer_v<F> || detail::kIsAction<F>) {
        return function == static_cast<const Function&>(other).function;
      }
      return false;
    }

    F function;
  };

  template <class Class, class Signature>
  struct Operation final : Body {
    Operation(const Class* object, Signature Class::*operation)
        : object(const_cast<Class*>(object)), operation(operation) {}
    void Call([[maybe_unused]] const Args&... args) override {
      if constexpr (std::invocable<Signature Class::*, Class*, const Args&...>) {
        (object->*operation)(args...);
      } else {
        (object->*operation)();
      }
    }
    bool SameAs(const Body& other) const override {
      const auto& same = static_cast<const Operation&>(other);
      return object == same.object && operation == same.operation;
    }

    Class* object;
    Signature Class::*operation;
  };

  std::shared_ptr<Body> body;
};

}  // namespace engine
