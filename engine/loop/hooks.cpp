/*
 * Keeps the functions that register themselves for a phase and runs them phase by phase. Lists are
 * sorted on insertion, so the running order doesn't depend on the order of static initialization.
 */
#include "engine/loop/hooks.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <random>
#include <tuple>
#include <vector>

#include "engine/base/errors.h"

namespace engine {
namespace {

struct Entry {
  std::string_view file;
  int line;
  void (*function)();
};

// Filled before main().
template <class Phase>
std::vector<Entry>& EntriesOf(Phase phase) {
  // Each phase enum instantiates its own array, so start-up and frame phases with the same number
  // don't mix. A phase must stay below 8.
  static std::array<std::vector<Entry>, 8> entries;
  return entries[static_cast<std::size_t>(phase)];
}

void Insert(std::vector<Entry>& entries, const Entry& added) {
  const auto place = [](const Entry& entry) { return std::tie(entry.file, entry.line); };
  // Entries with the same file and line keep the order in which they came.
  entries.insert(std::ranges::upper_bound(entries, place(added), {}, place), added);
}

void Run(const std::vector<Entry>& entries) {
  for (const Entry& entry : entries) {
    // A hook that throws is logged under its file's name, and the rest still run.
    try {
      entry.function();
    } catch (...) {
      LogCaughtError(std::filesystem::path(entry.file).filename().string());
    }
  }
}

}  // namespace

StartupHook::StartupHook(void (*function)(), HookPhase phase, const char* file, int line) {
  Insert(EntriesOf(phase), {file, line, function});
}

FrameTask::FrameTask(FramePhase phase, void (*function)(), const char* file, int line) {
  Insert(EntriesOf(phase), {file, line, function});
}

void RunStartupHooks(HookPhase phase, std::uint32_t shuffleSeed) {
  // A copy, so that shuffling leaves the sorted list as it is.
  std::vector<Entry> entries = EntriesOf(phase);
  if (shuffleSeed != 0) std::ranges::shuffle(entries, std::mt19937(shuffleSeed));
  Run(entries);
}

void RunFrameTasks(FramePhase phase) { Run(EntriesOf(phase)); }

}  // namespace engine
