// A value of any described type, together with that type.
#pragma once

#include <memory>

namespace engine {

struct Type;

// The description of T. It is defined in describe.h, which whoever uses Any's templates includes.
template <class T>
const Type& TypeFor();

// Copies share the value.
class Any {
 public:
  Any() = default;
  // The value must be of exactly that type.
  Any(std::shared_ptr<void> value, const Type& type) : value(std::move(value)), type(&type) {}

  template <class T>
  static Any Of(T value) {
    return New<T>(std::move(value));
  }

  template <class T, class... Arguments>
  static Any New(Arguments&&... arguments) {
    // make_shared generates some thirty functions for each type, so it is kept for those that depend on it.
    if constexpr (requires(T & object) { object.weak_from_this(); }) {
      return {std::make_shared<T>(std::forward<Arguments>(arguments)...), TypeFor<T>()};
    } else {
      return Owning(new T(std::forward<Arguments>(arguments)...), &Delete<T>, TypeFor<T>());
    }
  }

  // An existing object under its run-time type, which must be registered when it is not T itself.
  template <class T>
  static Any Sharing(const std::shared_ptr<T>& object) {
    if (!object) return {};
    if constexpr (std::is_polymorphic_v<T>) {
      TypeFor<T>();
      return {std::shared_ptr<void>(object, dynamic_cast<void*>(object.get())), RunTimeType(typeid(*object))};
    } else {
      return {object, TypeFor<T>()};
    }
  }

  // Likewise, without keeping it alive.
  template <class T>
  static Any Viewing(const T& object) {
    return Sharing(std::shared_ptr<T>(std::shared_ptr<T>(), const_cast<T*>(&object)));
  }

  // A field or an item inside this value, which it shares.
  Any Part(const void* address, const Type& partType) const {
    return {std::shared_ptr<void>(value, const_cast<void*>(address)), partType};
  }
  // What a pointer, an optional or another Any holds, which may be none; any other value is itself.
  Any Unwrapped() const;

  explicit operator bool() const { return type != nullptr; }
  const Type* GetType() const { return type; }
  void* Address() const { return value.get(); }

  // None unless the value is a T or derives from it.
  template <class T>
  T* As() const {
    return static_cast<T*>(AddressAs(TypeFor<T>()));
  }
  template <class T>
  std::shared_ptr<T> Share() const {
    T* object = As<T>();
    return object ? std::shared_ptr<T>(value, object) : nullptr;
  }

 private:
  template <class T>
  static void Delete(void* object) {
    delete static_cast<T*>(object);
  }
  static Any Owning(void* object, void (*destroy)(void*), const Type& type);
  static const Type& RunTimeType(const std::type_info& id);
  void* AddressAs(const Type& wanted) const;

  std::shared_ptr<void> value;
  const Type* type = nullptr;
};

}  // namespace engine
