#include "engine/base/static.h"

#include <vector>

namespace engine {
namespace {

struct Held {
  void* holder;
  void (*drop)(void*);
};

// Never destroyed, so that states left at exit stay reachable and nothing depends on the order of destructors.
std::vector<Held>& HeldStates() {
  static auto* held = new std::vector<Held>();
  return *held;
}

}  // namespace

void detail::DropAtEndOfRun(void* holder, void (*drop)(void*)) { HeldStates().push_back({holder, drop}); }

void DropStatics() {
  // A destructor may use a state that is gone already, which puts a fresh one on the list.
  while (!HeldStates().empty()) {
    const Held held = HeldStates().back();
    HeldStates().pop_back();
    held.drop(held.holder);
  }
}

}  // namespace engine
