// How a class holds a save value or a multi-save value.
#pragma once

#include <memory>
#include <typeinfo>

#include "engine/types/describe.h"

namespace Zorv::Save {

// What every Saved has in common, so that the manager can fill a field whatever its class.
struct SaveSlot {
  [[noreturn]] static void ThrowEmpty(const std::type_info& wanted);
  [[noreturn]] static void ThrowOtherClass(const std::type_info& wanted, const std::type_info& found);

  std::shared_ptr<void> held;  // A SaveValue or a MultiSaveValue.
};

// Shares a value of the class V. Going through an empty one throws. As a truth value it tells whether it is empty,
// never what the value is.
template <class V>
class Saved : SaveSlot {
 public:
  Saved() = default;
  Saved(std::nullptr_t) {}
  // A value of another class is an error.
  template <class Root>
  explicit Saved(std::shared_ptr<Root> value) {
    typename V::Root* root = value.get();
    if (root && !dynamic_cast<V*>(root)) ThrowOtherClass(typeid(V), typeid(*root));
    held = std::shared_ptr<void>(std::move(value), root);
  }

  V* Get() const { return static_cast<V*>(static_cast<typename V::Root*>(held.get())); }
  explicit operator bool() const { return held != nullptr; }
  V* operator->() const {
    if (!held) ThrowEmpty(typeid(V));
    return Get();
  }
  V& operator*() const { return *operator->(); }
  bool operator==(const Saved& other) const { return held == other.held; }

  static void Describe(engine::TypeOf<Saved>& type) {
    if constexpr (!std::is_abstract_v<V>) type.Mark(&V::template ClassOf<V>());
  }
};

}  // namespace Zorv::Save
