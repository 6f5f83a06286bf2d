// The save value of one type.
#pragma once

#include <functional>

#include "game/save/values/save_value.h"

namespace Zorv::Save {

template <class T>
class SaveValueOf;

// Gives the live value just before each save: a function, or {this, &Timer::Remaining} and {this, [this] { ... }},
// which end with their Trackable.
template <class T>
struct GrabFunction {
  GrabFunction(std::nullptr_t) {}
  template <std::invocable F>
  GrabFunction(F function) : GrabFunction(static_cast<const engine::Trackable*>(nullptr), std::move(function)) {}
  template <std::invocable F>
  GrabFunction(const engine::Trackable* owner, F function)
      : assign(owner, [function](SaveValue& value) { static_cast<SaveValueOf<T>&>(value).SetValue(function()); }) {}
  template <class Owner, class Signature, class Class>
  GrabFunction(Owner* owner, Signature Class::*member)
      : GrabFunction(owner, [owner, member] { return std::invoke(member, owner); }) {}

  engine::Action<SaveValue&> assign;
};

// T is any described type. Every save writes the value, so from the second run on it counts as populated, unless it is
// absent: keep a record that may be "not there yet" as SaveValueOf<std::optional<Record>> or in a std::shared_ptr.
template <class T>
class SaveValueOf : public SaveValue {
 public:
  using ValueType = T;

  SaveValueOf() : SaveValue(engine::TypeFor<T>(), &value) {}

  // It may be changed in place, which the next save writes; only SetValue saves on change and populates at once.
  T& Value() {
    OnRead();
    return value;
  }
  operator const T&() { return Value(); }  // NOLINT(google-explicit-constructor)
  void SetValue(T newValue) { OnSetValue(&newValue); }

  // Writes this value into the entry, also while saves are blocked, and leaves the one in memory as it is.
  template <std::same_as<T> Exactly>
  void Save(const Exactly& written) {
    Write(&written);
  }
  using SaveValue::Save;

  void SetGrabSaveValueFunction(GrabFunction<T> function) { grabSaveValueFunction = std::move(function.assign); }

 private:
  void MoveIn(void* newValue) final { value = std::move(*static_cast<T*>(newValue)); }

  T value{};
};

}  // namespace Zorv::Save
