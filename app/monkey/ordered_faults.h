// Tells the errors that a run has asked for from those that are the game's own.
#pragma once

#include <set>
#include <string>

#include "engine/base/log.h"

namespace app {

class OrderedFaults {
 public:
  // A stand-in's name, "offline" or "link". It counts for the rest of the run: a time-out may come much later.
  void Order(std::string trouble) { ordered.insert(std::move(trouble)); }

  // Whether that is the game's proper report of a fault that was ordered.
  bool Explain(const engine::LogEntry& entry) const;

 private:
  std::set<std::string, std::less<>> ordered;
};

}  // namespace app
