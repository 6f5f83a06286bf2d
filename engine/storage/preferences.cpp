/*
 * Holds all entries in memory and writes the changed ones to the file in batches. Once the file is
 * open, getters and setters touch only the map; a setter lists the slot it changed, and a flush
 * hands that list to the file as one transaction. The schedule decides when: requests set flags,
 * and the end of the outermost turn acts on them.
 */
#include "engine/storage/preferences.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "engine/base/static.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences_file.h"
#include "engine/storage/sealing.h"
#include "engine/time/clock.h"

namespace engine {
namespace {

using Value = PreferencesFile::Value;
using Care = PreferencesFile::Care;

// FlushSoon gets that many flushes in a row, and then one after each rest. A failed flush waits as long.
constexpr int kFlushesInARow = 10;
constexpr double kRestSeconds = 4;
constexpr int kFailuresThatWorry = 3;

struct Entry {
  Value value;  // Nothing, once the key is deleted.
  bool changed = false;

  bool Exists() const { return !std::holds_alternative<std::monostate>(value); }
};

// Lets the map be searched with a view, without making a string of it.
struct KeyHash : std::hash<std::string_view> {
  using is_transparent = void;
};

struct State {
  using Entries = std::unordered_map<std::string, Entry, KeyHash, std::equal_to<>>;

  State() {
    for (auto& [key, value] : file.Open(Folders::PreferencesFile())) {
      entries.emplace(std::move(key), Entry{std::move(value)});
    }
  }

  PreferencesFile file;
  Entries entries;
  // Points into the map, whose elements stay in place when it grows. That holds only because
  // entries are never erased: a deleted key stays, with an empty value.
  std::vector<Entries::value_type*> changed;
};
constinit Static<State> state;

// Apart from the entries, so that a frame opens no file.
struct Schedule {
  int turns = 0;
  bool turnMayBeLast = false;
  bool isFlushing = false;
  bool isAskedSoon = false;
  bool isAskedThisTurn = false;
  // In real seconds: when all flushes so far will have had their rest, and when to try again after a failure.
  double restedAt = 0;
  double retryAt = 0;
  int failures = 0;
  Event<> flushing;
  Event<std::string> keepsFailing;
};
constinit Static<Schedule> schedule;

template <class Kind>
const Kind* Find(std::string_view key) {
  const auto found = state->entries.find(key);
  return found == state->entries.end() ? nullptr : std::get_if<Kind>(&found->second.value);
}

void Change(State::Entries::value_type& slot, Value value) {
  slot.second.value = std::move(value);
  // Listed once however often it changes: 5, then 6, then 7 before a flush writes one row with 7.
  if (!std::exchange(slot.second.changed, true)) state->changed.push_back(&slot);
}

template <class Kind, class Given>
void Set(std::string_view key, Given given) {
  auto slot = state->entries.find(key);
  if (slot == state->entries.end()) slot = state->entries.emplace(key, Entry()).first;
  // Null for a new key, a deleted one and one of the other kind, so all three count as a change.
  // An equal value costs no write.
  const Kind* held = std::get_if<Kind>(&slot->second.value);
  if (!held || *held != given) Change(*slot, Kind(given));
}

// Under a running game, which still knows it all.
void ReplaceDeletedFolder() {
  Folders::Open(Folders::Root());
  state->file.Open(Folders::PreferencesFile());
  // Marks every entry, changed lately or not, since the new file lacks them. The rows that Open
  // returned are dropped, because memory is newer.
  for (auto& slot : state->entries) Change(slot, slot.second.value);
  KeepSealingKey();
  Log::Error("The saved game was deleted while the game ran, and is written anew.");
}

void WriteChanges(Care care) {
  if (state->file.IsGone()) ReplaceDeletedFolder();
  std::vector<PreferencesFile::Change> changes;
  changes.reserve(state->changed.size());
  for (const auto* slot : state->changed) changes.push_back({slot->first, &slot->second.value});
  state->file.Write(changes, care);

  // Reached only if Write didn't throw; otherwise the marks stay, and the next flush takes the
  // same entries again.
  for (auto* slot : state->changed) slot->second.changed = false;
  state->changed.clear();
}

void NoteFailure(const std::string& reason) {
  schedule->isAskedSoon = true;
  schedule->retryAt = Clock::RealSeconds() + kRestSeconds;
  ++schedule->failures;
  if (schedule->failures == 1) Log::Error("The game can't be saved, and will keep trying: " + reason);
  // Equal, not at least: raised once in a row of failures, at the third. A flush that works sets
  // the count back to 0.
  if (schedule->failures == kFailuresThatWorry) schedule->keepsFailing.RaiseGuarded(reason);
}

bool TryFlush(Care care) {
  // A handler of the event below may itself ask for a flush. It is turned away here, or it would
  // raise the event again without end.
  if (std::exchange(schedule->isFlushing, true)) return false;
  schedule->flushing.RaiseGuarded();
  // Cleared after the event, since what the handlers change and ask for is part of this flush, and
  // before the write, since NoteFailure asks anew.
  schedule->isFlushing = schedule->isAskedSoon = schedule->isAskedThisTurn = false;
  try {
    WriteChanges(care);
  } catch (const std::exception& error) {
    NoteFailure(error.what());
    return false;
  }
  if (std::exchange(schedule->failures, 0) > 0) Log::Info("The game is saved again.");
  return true;
}

void FlushIfDue() {
  if (!schedule->isAskedThisTurn) {
    if (!schedule->isAskedSoon) return;
    const double now = Clock::RealSeconds();
    // Ten flushes at second 100 push restedAt to 140. The eleventh sees 40 > 36 and waits until
    // second 104. A request held back keeps its flag for a later turn.
    if (now < schedule->retryAt || schedule->restedAt - now > (kFlushesInARow - 1) * kRestSeconds) return;
    schedule->restedAt = std::max(schedule->restedAt, now) + kRestSeconds;
  }
  TryFlush(Care::Quick);
}

}  // namespace

void Preferences::Open() { static_cast<void>(*state); }

bool Preferences::HasInt(std::string_view key) { return Find<int>(key) != nullptr; }

bool Preferences::HasKey(std::string_view key) {
  const auto found = state->entries.find(key);
  return found != state->entries.end() && found->second.Exists();
}

std::string Preferences::GetString(std::string_view key, std::string_view fallback) {
  const auto* text = Find<std::string>(key);
  return text ? *text : std::string(fallback);
}

int Preferences::GetInt(std::string_view key, int fallback) {
  const int* number = Find<int>(key);
  return number ? *number : fallback;
}

std::vector<std::string> Preferences::Keys() {
  std::vector<std::string> keys;
  for (const auto& [key, entry] : state->entries) {
    if (entry.Exists()) keys.push_back(key);
  }
  std::sort(keys.begin(), keys.end());
  return keys;
}

void Preferences::SetString(std::string_view key, std::string_view text) { Set<std::string>(key, text); }

void Preferences::SetInt(std::string_view key, int number) { Set<int>(key, number); }

void Preferences::DeleteKey(std::string_view key) {
  const auto found = state->entries.find(key);
  // The entry stays, emptied, to tell the next flush which row to delete.
  if (found != state->entries.end() && found->second.Exists()) Change(*found, {});
}

void Preferences::DeleteAll() {
  for (auto& slot : state->entries) {
    if (slot.second.Exists()) Change(slot, {});
  }
}

void Preferences::Flush() {
  schedule->isAskedThisTurn = true;
  if (schedule->turns == 0) FlushIfDue();
}

void Preferences::FlushSoon() { schedule->isAskedSoon = true; }

bool Preferences::FlushNow() {
  const bool worked = TryFlush(Care::Synced);
  // The file now holds half a frame.
  if (schedule->turns > 0) schedule->isAskedThisTurn = true;
  return worked;
}

Event<>& Preferences::Flushing() { return schedule->flushing; }

Event<std::string>& Preferences::KeepsFailing() { return schedule->keepsFailing; }

bool Preferences::HasLastFlushFailed() { return schedule->failures > 0; }

Preferences::Turn::Turn(bool mayBeLast) {
  ++schedule->turns;
  schedule->turnMayBeLast |= mayBeLast;
}

Preferences::Turn::~Turn() {
  if (--schedule->turns > 0) return;
  // A turn that may be the last goes past FlushIfDue, so neither a rest nor the wait after a
  // failure holds back what was asked for.
  if (!std::exchange(schedule->turnMayBeLast, false)) {
    FlushIfDue();
  } else if (schedule->isAskedSoon || schedule->isAskedThisTurn) {
    TryFlush(Care::Synced);
  }
}

}  // namespace engine
