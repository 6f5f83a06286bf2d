// A callable of at most two plain words, such as a lambda round a member pointer.
#pragma once

#include <new>
#include <type_traits>

namespace engine {

template <class Signature>
class Thunk;

// Every described class makes several of these: std::function would cost a dozen generated functions for each.
template <class Result, class... Arguments>
class Thunk<Result(Arguments...)> {
 public:
  Thunk() = default;

  template <class Function>
  requires(!std::is_same_v<Function, Thunk>) Thunk(Function function)
      : call([](const void* stored, Arguments... arguments) -> Result {
          return (*static_cast<const Function*>(stored))(arguments...);
        }) {
    static_assert(sizeof(Function) <= sizeof(room) && std::is_trivially_copyable_v<Function>);
    new (room) Function(function);
  }

  explicit operator bool() const { return call != nullptr; }
  Result operator()(Arguments... arguments) const { return call(room, arguments...); }

 private:
  Result (*call)(const void* stored, Arguments...) = nullptr;
  alignas(void*) unsigned char room[2 * sizeof(void*)] = {};
};

}  // namespace engine
