#include "game/save/globals/static_global_data_handler.h"

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/save/saved.h"

namespace Gameplay {
namespace {

using Zorv::Lifecycle::LifecycleEventBroadcaster;
using namespace Zorv::Save;

template <class T>
using Store = SaveValueDictionary<std::string, T>;

template <class T>
std::optional<T> Find(Store<T>& store, std::string_view key) {
  if (!store.IsPopulated() || !store.Value().contains(key)) return std::nullopt;
  return store.Value().at(key);
}

template <class T>
void Set(Store<T>& store, std::string_view key, T value, const engine::Event<std::string, T>& updated) {
  if (!store.IsPopulated()) store.SetValue({});
  store.Value()[key] = value;
  updated.Raise(std::string(key), value);
}

// Over a copy, since a listener may set values.
template <class T>
void Announce(Store<T>& store, const engine::Event<std::string, T>& updated) {
  for (const auto& [key, value] : engine::OrderedMap(store.Value()))
    updated.Raise(key, Find(store, key).value_or(value));
}

}  // namespace

struct StaticGlobalDataHandler::State {
  Saved<SaveValueDictionaryStringFloat> saveFloats;
  engine::Event<std::string, float> onUpdateFloatValue;
  Saved<SaveValueDictionaryStringInt> saveInts;
  engine::Event<std::string, int> onUpdateIntValue;
  Saved<SaveValueDictionaryStringBool> saveBools;
  engine::Event<std::string, bool> onUpdateBoolValue;
};
constinit engine::Static<StaticGlobalDataHandler::State> StaticGlobalDataHandler::state;

float StaticGlobalDataHandler::GetSavedFloat(std::string_view key) { return Find(*state->saveFloats, key).value_or(0); }

void StaticGlobalDataHandler::SetSavedFloat(std::string_view key, float value) {
  Set(*state->saveFloats, key, value, state->onUpdateFloatValue);
}

engine::Event<std::string, float>& StaticGlobalDataHandler::OnUpdateFloatValue() { return state->onUpdateFloatValue; }

std::optional<int> StaticGlobalDataHandler::TryGetSavedInt(std::string_view key) { return Find(*state->saveInts, key); }

void StaticGlobalDataHandler::SetSavedInt(std::string_view key, int value) {
  Set(*state->saveInts, key, value, state->onUpdateIntValue);
}

engine::Event<std::string, int>& StaticGlobalDataHandler::OnUpdateIntValue() { return state->onUpdateIntValue; }

bool StaticGlobalDataHandler::GetSavedBool(std::string_view key) {
  return Find(*state->saveBools, key).value_or(false);
}

void StaticGlobalDataHandler::SetSavedBool(std::string_view key, bool value) {
  Set(*state->saveBools, key, value, state->onUpdateBoolValue);
}

engine::Event<std::string, bool>& StaticGlobalDataHandler::OnUpdateBoolValue() { return state->onUpdateBoolValue; }

void StaticGlobalDataHandler::Initialise() {
  LifecycleEventBroadcaster::FirstSceneStartAction() += &Replay;
  if (LifecycleEventBroadcaster::HasStartedFirstScene()) Replay();
}
static const engine::StartupHook hook(&StaticGlobalDataHandler::Initialise);

void StaticGlobalDataHandler::Replay() {
  LifecycleEventBroadcaster::FirstSceneStartAction() -= &Replay;
  if (state->saveBools->IsPopulated()) Announce(*state->saveBools, state->onUpdateBoolValue);
  if (state->saveFloats->IsPopulated()) Announce(*state->saveFloats, state->onUpdateFloatValue);
  if (state->saveInts->IsPopulated()) Announce(*state->saveInts, state->onUpdateIntValue);
}

void StaticGlobalDataHandler::Describe(engine::TypeOf<StaticGlobalDataHandler>& type) {
  type.StaticField("saveFloats", state, &State::saveFloats, ManagedSaveValueAttribute("Static Save Floats"))
      .StaticField("saveInts", state, &State::saveInts, ManagedSaveValueAttribute("Static Save Ints"))
      .StaticField("saveBools", state, &State::saveBools, ManagedSaveValueAttribute("Static Save Bools"));
}
static const engine::Registered<StaticGlobalDataHandler> registered;

}  // namespace Gameplay
