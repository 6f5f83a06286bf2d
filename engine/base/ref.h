// Weak references: they read as none once their target is gone.
#pragma once

#include <concepts>
#include <cstddef>
#include <string>
#include <typeinfo>
#include <utility>

namespace engine {

class Trackable;

// Tells whether a Trackable still exists. Main thread only.
class Watch {
 public:
  Watch() = default;
  explicit Watch(const Trackable* target);
  Watch(const Watch& other) : life(other.life) {
    if (life) ++life->watchers;
  }
  Watch(Watch&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
  Watch& operator=(Watch other) noexcept {
    std::swap(life, other.life);
    return *this;
  }
  ~Watch() {
    if (life) Release();
  }

  Trackable* Target() const { return life ? life->target : nullptr; }
  bool HasEnded() const { return life && !life->target; }

 private:
  friend class Trackable;
  struct Life {
    Trackable* target;
    int watchers;
  };
  void Release();

  Life* life = nullptr;
};

// Base of whatever a Ref can point at. Its event handlers end with it. A copy is somebody else.
class Trackable {
 public:
  Trackable() = default;
  Trackable(const Trackable&) {}
  Trackable& operator=(const Trackable&) { return *this; }
  virtual ~Trackable() { Expire(); }

  // How the log names it.
  virtual std::string NameInLog() const;

 protected:
  // From here on references read as none, though the memory is still there.
  void Expire();

 private:
  friend class Watch;
  Watch::Life* Life() const;

  mutable Watch self;
};

namespace detail {
[[noreturn]] void ThrowEmptyReference(const std::type_info& pointerType);
}

// A weak reference to an object, a component, or an interface of one. Going through an empty one throws.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <std::derived_from<T> U>
  Ref(U* target) : pointer(target), watch(dynamic_cast<const Trackable*>(target)) {}
  template <std::derived_from<T> U>
  Ref(U& target) : Ref(&target) {}
  template <class U>
  requires(!std::same_as<U, T> && std::derived_from<U, T>) Ref(const Ref<U>& other) : Ref(other.Get()) {}

  T* Get() const { return watch.Target() ? pointer : nullptr; }
  explicit operator bool() const { return watch.Target() != nullptr; }
  T* operator->() const {
    if (!watch.Target()) detail::ThrowEmptyReference(typeid(T*));
    return pointer;
  }
  T& operator*() const { return *operator->(); }

  bool operator==(const Ref& other) const { return Get() == other.Get(); }
  bool operator==(const T* other) const { return Get() == other; }

 private:
  T* pointer = nullptr;
  Watch watch;
};

}  // namespace engine
