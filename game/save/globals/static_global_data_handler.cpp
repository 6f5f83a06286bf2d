/*
 * Keeps three saved dictionaries, for floats, ints and bools, and serves them through the shared
 * templates Find, Set and Announce. A set writes the entry and then raises the event of its type.
 * Initialise, run by a start-up hook, subscribes Replay to the first scene start, where the stored
 * entries go out through the same events. A listener thus handles old and new values in one place.
 */
#include "game/save/globals/static_global_data_handler.h"

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/save/saved.h"

namespace Gameplay {
namespace {

using Zorv::Lifecycle::LifecycleEventBroadcaster;
using namespace Zorv::Save;

// The texts are the keys under which the dictionaries are saved, so changing one leaves the stored
// values behind.
StaticSaved<StaticGlobalDataHandler, SaveValueDictionaryStringFloat> saveFloats("Static Save Floats");
StaticSaved<StaticGlobalDataHandler, SaveValueDictionaryStringInt> saveInts("Static Save Ints");
StaticSaved<StaticGlobalDataHandler, SaveValueDictionaryStringBool> saveBools("Static Save Bools");

template <class T>
using Store = SaveValueDictionary<std::string, T>;

// A store without a value and a store without the key both give nullopt, which leaves the default
// to the caller.
template <class T>
std::optional<T> Find(Store<T>& store, std::string_view key) {
  if (!store.IsPopulated() || !store.Value().contains(key)) return std::nullopt;
  return store.Value().at(key);
}

template <class T>
void Set(Store<T>& store, std::string_view key, T value, const engine::Event<std::string, T>& updated) {
  // Find and Replay pass over an unpopulated store, so it is given an empty dictionary before its
  // first entry.
  if (!store.IsPopulated()) store.SetValue({});
  store.Value()[key] = value;
  // Comes after the write, so that a listener that reads the key back gets the new value.
  updated.Raise(std::string(key), value);
}

// Over a copy, since a listener may set values.
template <class T>
void Announce(Store<T>& store, const engine::Event<std::string, T>& updated) {
  // The current value goes out, not the copied one. If the copy holds a = 1 and b = 2, and the
  // listener to a sets b to 5, b is announced as 5 twice: by that set and by this loop. A key that
  // a listener adds isn't in the copy, so its own set alone announces it.
  for (const auto& [key, value] : engine::OrderedMap(store.Value()))
    updated.Raise(key, Find(store, key).value_or(value));
}

}  // namespace

float StaticGlobalDataHandler::GetSavedFloat(std::string_view key) { return Find(*saveFloats, key).value_or(0); }

void StaticGlobalDataHandler::SetSavedFloat(std::string_view key, float value) {
  Set(*saveFloats, key, value, OnUpdateFloatValue());
}

std::optional<int> StaticGlobalDataHandler::TryGetSavedInt(std::string_view key) { return Find(*saveInts, key); }

void StaticGlobalDataHandler::SetSavedInt(std::string_view key, int value) {
  Set(*saveInts, key, value, OnUpdateIntValue());
}

std::optional<bool> StaticGlobalDataHandler::TryGetSavedBool(std::string_view key) { return Find(*saveBools, key); }

void StaticGlobalDataHandler::SetSavedBool(std::string_view key, bool value) {
  Set(*saveBools, key, value, OnUpdateBoolValue());
}

void StaticGlobalDataHandler::Initialise() { LifecycleEventBroadcaster::FirstSceneStartAction() += &Replay; }
static const engine::StartupHook hook(&StaticGlobalDataHandler::Initialise);

// The order is part of the behaviour: when a stored int is announced, the stored bools and floats
// have been already.
void StaticGlobalDataHandler::Replay() {
  if (saveBools->IsPopulated()) Announce(*saveBools, OnUpdateBoolValue());
  if (saveFloats->IsPopulated()) Announce(*saveFloats, OnUpdateFloatValue());
  if (saveInts->IsPopulated()) Announce(*saveInts, OnUpdateIntValue());
}

}  // namespace Gameplay
