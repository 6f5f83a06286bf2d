/*
 * Collects the foundations that register themselves before main(), then lays them in the order of
 * the enum and checks each one right away.
 */
#include "engine/loop/foundations.h"

#include <map>

#include "engine/base/errors.h"
#include "engine/types/enums.h"

namespace engine {
namespace {

struct Entry {
  void (*lay)();
  bool (*isReady)();
};

// Filled before main().
std::map<Foundation, Entry>& Entries() {
  // Made on first use, so hooks in any source file can register whatever the order of static
  // initialization.
  static std::map<Foundation, Entry> entries;
  return entries;
}

}  // namespace

FoundationHook::FoundationHook(Foundation foundation, void (*lay)(), bool (*isReady)()) {
  // A second hook for the same foundation replaces the first.
  Entries()[foundation] = {lay, isReady};
}

void LayFoundations() {
  for (const auto& [foundation, entry] : Entries()) {
    Guarded(EnumName(foundation), [&entry] {
      entry.lay();
      if (!entry.isReady()) throw Error("The start-up hooks rely on it, and it isn't ready.");
    });
  }
}

}  // namespace engine
