// What a static class remembers, kept so that ending a run forgets all of it.
#pragma once

namespace engine {

namespace detail {
void DropAtEndOfRun(void* holder, void (*drop)(void*));
}

// Holds one State for the length of a run, made on first use. It stands in the .cpp file, in the unnamed namespace:
//
//   constinit engine::Static<State> state;
template <class State>
class Static {
 public:
  State* operator->() { return value ? value : Make(); }
  State& operator*() { return *operator->(); }

  // For destructors and frame tasks, which shouldn't bring a state to life only to find it empty.
  State* IfMade() const { return value; }

 private:
  [[gnu::noinline]] State* Make() {
    value = new State();
    detail::DropAtEndOfRun(this, [](void* holder) {
      State* dropped = static_cast<Static*>(holder)->value;
      static_cast<Static*>(holder)->value = nullptr;
      delete dropped;
    });
    return value;
  }

  State* value = nullptr;
};

// Drops every state, the latest first. The next use of each starts afresh.
void DropStatics();

}  // namespace engine
