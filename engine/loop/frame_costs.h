// Where the time of frames goes, for benchmarks.
#pragma once

#include <chrono>
#include <map>
#include <string_view>

namespace engine {

// While one exists, the loop books each step of a component under the full name of its class, and its own work under
// the name of that work.
class FrameCosts {
 public:
  FrameCosts() { current = this; }
  ~FrameCosts() { current = nullptr; }
  FrameCosts(const FrameCosts&) = delete;
  FrameCosts& operator=(const FrameCosts&) = delete;

  const std::map<std::string_view, double>& Seconds() const { return seconds; }

  static bool IsMeasuring() { return current != nullptr; }
  // The time since the last booking. The name must outlive the measurement.
  static void Book(std::string_view name) {
    if (!current) return;
    const Stopwatch::time_point now = Stopwatch::now();
    current->seconds[name] += std::chrono::duration<double>(now - current->lastBooking).count();
    current->lastBooking = Stopwatch::now();
  }

 private:
  using Stopwatch = std::chrono::steady_clock;

  static inline FrameCosts* current = nullptr;
  std::map<std::string_view, double> seconds;
  Stopwatch::time_point lastBooking = Stopwatch::now();
};

}  // namespace engine
