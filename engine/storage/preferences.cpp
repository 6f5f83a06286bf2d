#include "engine/storage/preferences.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences_file.h"

namespace engine {
namespace {

using Value = PreferencesFile::Value;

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
  std::vector<Entries::value_type*> changed;
  bool flushAsked = false;
};
constinit Static<State> state;

template <class Kind>
const Kind* Find(std::string_view key) {
  const auto found = state->entries.find(key);
  return found == state->entries.end() ? nullptr : std::get_if<Kind>(&found->second.value);
}

void Change(State::Entries::value_type& slot, Value value) {
  slot.second.value = std::move(value);
  if (!std::exchange(slot.second.changed, true)) state->changed.push_back(&slot);
}

template <class Kind, class Given>
void Set(std::string_view key, Given given) {
  auto slot = state->entries.find(key);
  if (slot == state->entries.end()) slot = state->entries.emplace(key, Entry()).first;
  const Kind* held = std::get_if<Kind>(&slot->second.value);
  if (!held || *held != given) Change(*slot, Kind(given));
}

const FrameTask task(FramePhase::End, &Preferences::FlushIfAsked);

}  // namespace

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
  if (found != state->entries.end() && found->second.Exists()) Change(*found, {});
}

void Preferences::DeleteAll() {
  for (auto& slot : state->entries) {
    if (slot.second.Exists()) Change(slot, {});
  }
}

void Preferences::Flush() {
  state->flushAsked = false;
  if (state->changed.empty()) return;

  std::vector<PreferencesFile::Change> changes;
  changes.reserve(state->changed.size());
  for (const auto* slot : state->changed) changes.push_back({slot->first, &slot->second.value});
  state->file.Write(changes);

  for (auto* slot : state->changed) slot->second.changed = false;
  state->changed.clear();
}

void Preferences::FlushSoon() { state->flushAsked = true; }

void Preferences::FlushIfAsked() {
  if (state.IfMade() && state->flushAsked) Flush();
}

}  // namespace engine
