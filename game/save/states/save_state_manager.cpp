/*
 * Copies the managed values into a snapshot, reads snapshots from text, and replaces the saved
 * data with one during a game reset. The reset's callback lifts the blocks of an earlier load,
 * rewrites the data entry by entry through LoadSaveValue, then blocks saves and changes. When the
 * last old scene is unloaded the blocks fall and the waiting completions run. The shared state
 * carries the block, the values without data and the completions from one step to the next.
 */
#include "game/save/states/save_state_manager.h"

#include "engine/base/static.h"
#include "engine/loop/loop.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/text/strings.h"
#include "game/framework/logging/category_log.h"
#include "game/save/fields/managed_save_field_cache_helper.h"
#include "game/save/log_categories.h"
#include "game/save/save_registry.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Save {
namespace {

using Debugging::SaveLogs;
using Serialization::Serializer;

struct State {
  // While a load waits for the old scenes to go.
  bool isBlocking = false;
  // The values that held no data when the block began; Unblock resets them.
  SaveManager::Values emptyValues;
  engine::Event<> waitingCompletions;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<SaveLogs> kLog(typeid(SaveStateManager));

// A reader's complaint may quote what it stumbled over.
std::string MessageFitForLog(const std::exception& error, std::string_view json) {
  // The key is sought with its opening quote but no closing one, so that the keys of variants are
  // found too. One protected key anywhere in the text withholds the whole message, even if the
  // complaint is about another entry.
  for (const auto& [key, fields] : ManagedSaveFieldCacheHelper::GetSaveKeyToDeclaredFieldInfosLookup()) {
    if (SaveState::IsProtectedKey(key) && engine::Contains(json, '"' + key)) return "(withheld, for " + key + ")";
  }
  return error.what();
}

void RewriteSaveData(const SaveState& saveState) {
  SaveStateManager::LoadingSaveStateAction().RaiseGuarded();
  // A value that its owner has blocked would lose its entry, refuse the new one and later return to its old data.
  for (const auto& [key, value] : SaveManager::AllSaveValueInstancesLookup()) value->SetBlockChanges(false);
  SaveManager::Reset();
  SaveRegistry::PrepareEstablishedVariantIds();

  // The known variants must be in place before the first key of a variant is met.
  constexpr std::string_view kFirst = SaveRegistry::EstablishedVariantIdsByTypeSaveKey;
  const auto& entries = saveState.saveStateEntries;
  if (entries.contains(kFirst)) SaveStateManager::LoadSaveValue(kFirst, entries.at(kFirst));
  for (const auto& [key, value] : entries) {
    if (key != kFirst) SaveStateManager::LoadSaveValue(key, value);
  }
  engine::Preferences::FlushSoon();
  SaveStateManager::LoadedSaveStateAction().RaiseGuarded();
}

void Block() {
  // A value that keeps unreadable text is not populated either, but it is left out here, so
  // Unblock doesn't reset it.
  for (const auto& [key, value] : SaveManager::AllSaveValueInstancesLookup()) {
    if (!value->RunPopulatedCheck() && !value->KeepsUnreadableText()) state->emptyValues.push_back(value);
  }
  SaveManager::BlockAllSaves(true);
  SaveManager::BlockAllChanges(true);
  state->isBlocking = true;
}

void Unblock() {
  // Without a pending block this does nothing, so each load can call it first.
  if (!std::exchange(state->isBlocking, false)) return;
  // Changes are let in before saves: the values must be back to the loaded data before anything
  // can be stored, or the old scene's leftovers could be written.
  SaveManager::BlockAllChanges(false);
  // These had no copy to return to, and the old scene may have filled them in place.
  for (const auto& value : std::exchange(state->emptyValues, {})) value->ResetValue(true);
  SaveManager::BlockAllSaves(false);
}

void OnSceneUnloaded() {
  // With two old scenes the first call ends here, and the second goes on.
  if (!engine::Scenes::Loaded().empty()) return;
  // Without this, scenes that are unloaded in later play would come here as well.
  engine::Scenes::SceneUnloaded() -= &OnSceneUnloaded;
  Unblock();
  // Completions run after Unblock, so they can already change and save values. The event is
  // swapped out first, so that a completion which starts another load adds to a fresh one.
  std::exchange(state->waitingCompletions, {}).RaiseGuarded();
}

}  // namespace

SaveState SaveStateManager::GetCurrentSaveState() {
  SaveState current;
  for (const auto& [key, value] : SaveManager::ManagedSaveValueInstanceLookup()) {
    if (!value->RunPopulatedCheck() || value->IsProtected() || value->KeepsUnreadableText()) continue;
    // A value that yields no copy gets no entry.
    if (engine::Any copy = value->TryGetValueAsObject()) current.saveStateEntries[key] = std::move(copy);
  }
  return current;
}

std::string SaveStateManager::GetCurrentSaveStateSerialized() { return Serializer::Serialize(GetCurrentSaveState()); }

std::optional<SaveState> SaveStateManager::TryDeserializeToSaveState(std::string_view json) {
  SaveState read;
  try {
    read = Serializer::Deserialize<SaveState>(json);
  } catch (const std::exception& error) {
    kLog.Error("Error loading save state from json. Will try deserializing individual save state entries. Error: " +
               MessageFitForLog(error, json));
    try {
      // Read one by one, an entry that doesn't fit costs only itself and not the whole snapshot.
      read.saveStateEntries = Serializer::Parse(json, true, {"saveStateEntries"}, &SaveState::IsProtectedKey);
    } catch (const std::exception& secondError) {
      kLog.Error("Error trying to parse individual save state entries. Error: " + MessageFitForLog(secondError, json));
    }
  }
  // A snapshot without entries counts as none; loading it would otherwise wipe all the saved data.
  if (read.saveStateEntries.empty()) return std::nullopt;
  return read;
}

std::optional<CloudSave::CloudSaveState> SaveStateManager::TryDeserializeToCloudSaveState(std::string_view json) {
  try {
    auto record = Serializer::Deserialize<CloudSave::CloudSaveState>(json);
    if (record.saveState) return record;
  } catch (const std::exception& error) {
    engine::Log::Error("Error loading save state. Error: " + MessageFitForLog(error, json));
  }
  return std::nullopt;
}

bool SaveStateManager::LoadSaveState(std::string_view json, const ResetGameOptions& options) {
  // A cloud record holds its entries one level deeper, under "saveState", so it yields nothing
  // here and gets the second reading.
  std::optional<SaveState> read = TryDeserializeToSaveState(json);
  if (!read) {
    if (auto record = TryDeserializeToCloudSaveState(json)) read = std::move(record->saveState);
  }
  if (!read) {
    kLog.Error("Could not deserialize save state json as regular save state or cloud save state");
    return false;
  }
  // From here on the answer is true, even if the options then forbid the reset: it tells that a
  // state was read, not that it was loaded.
  LoadSaveState(std::move(*read), options);
  return true;
}

void SaveStateManager::LoadSaveState(SaveState saveState, const ResetGameOptions& options,
                                     engine::Action<> onComplete) {
  kLog.Info("LoadSaveState called");
  // Without a running game the data is rewritten before this returns, whatever `dontReset` says;
  // there are no blocks then, and `onComplete` is not called.
  if (!engine::Loop::IsGameRunning()) return RewriteSaveData(saveState);
  if (options.dontReset) return kLog.Info("ResetGameOptions set to DontReset. Exiting before reset");

  kLog.Info("ResetGameOptions set to Reset. Will call to reset");
  // The state moves into the callback because the reset may be delayed, and then runs it after
  // this method has returned.
  Lifecycle::ResetGameHandler::ResetGame(options, {}, [saveState = std::move(saveState), onComplete] {
    Unblock();  // Under the blocks of an earlier load this one would delete everything and write nothing.
    RewriteSaveData(saveState);
    // Blocking comes after the rewriting, so that the values noted as empty are those that the new
    // state left without data.
    Block();
    // When two loads get here before the old scenes are gone, both completions run, though the
    // data is that of the second.
    state->waitingCompletions += onComplete;
    engine::Scenes::SceneUnloaded().Resubscribe(&OnSceneUnloaded);
  });
}

void SaveStateManager::LoadSaveValue(std::string_view saveKey, const engine::Any& value) {
  const std::string key(saveKey);
  // Declared outside the try so that the message at the end can quote it; it is still empty if the
  // failure came before the serializing.
  std::string json;
  try {
    std::shared_ptr<SaveValue> target = SaveRegistry::FindManaged(key);
    if (!target) target = SaveRegistry::TryCreatePossibleVariantFromSaveKey(key);
    if (!target) {
      return engine::Log::Warning(
          "Save State recover issue. Couldn't find SaveValue field in Assembly matching save key: " + key);
    }
    // The value goes through its text form and is read back like stored data, so content of the
    // wrong type shows up at once: "many" for the integer Gems is kept as unreadable text.
    json = Serializer::Serialize(value);
    target->Save(json);
    target->Load();
    // Load may report a misfit by keeping the text instead of throwing, so both kinds of failure
    // end in the error below.
    if (!target->KeepsUnreadableText()) return;
  } catch (const std::exception& error) {
    // The exception's own text could quote the protected value.
    if (!SaveState::IsProtectedKey(key)) engine::Log::Exception(error);
  }
  kLog.Error("Save State recover issue. Failed to deserialize data for save key: " + key +
             (SaveState::IsProtectedKey(key) ? "" : ". Serialized data: " + json));
}

}  // namespace Zorv::Save
