/*
 * Rescues what is still readable after save entries were lost, in three steps that may be spread
 * over several runs. Noting a loss sets a flag in the preferences, KeepWholePart turns the flag
 * into a stored copy of the intact entries, and CompletedFrom lays that copy over an older save.
 * Forget ends the process by removing both.
 */
#include "game/save/damaged_save.h"

#include "engine/storage/preferences.h"
#include "game/save/save_manager.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::Save {
namespace {

using engine::Preferences;

constexpr std::string_view kWholePartKey = "DamagedSaveWholePart";

// Values that are known to be empty are there as nothing.
SaveState WholePart() {
  SaveState whole = SaveStateManager::GetCurrentSaveState();
  for (const auto& [key, value] : SaveManager::ManagedSaveValueInstanceLookup()) {
    // An entry of nothing records that the value is empty on purpose. A key missing from the
    // preferences gets no such entry, so an older save can still supply it.
    if (Preferences::HasKey(key) && !value->HasSaveData()) whole.saveStateEntries[key] = {};
  }
  return whole;
}

}  // namespace

void DamagedSave::NoteLossOf(const SaveValue& value) {
  // Protected values enter no save state and excluded ones aren't in the cloud, so no older save
  // could bring them back.
  if (value.IsProtected() || value.IsDeclaredWith<CloudSave::ExcludeSaveValueFromCloudAttribute>()) return;
  Preferences::SetInt(Preferences::kHasLossesKey, 1);
}

void DamagedSave::KeepWholePart() {
  if (!Preferences::HasKey(Preferences::kHasLossesKey)) return;
  Preferences::DeleteKey(Preferences::kHasLossesKey);
  // The first copy stays. A later one would be taken after the game went on without the lost
  // entries, and would hold what it did in the meantime.
  if (!Exists()) Preferences::SetString(kWholePartKey, Serialization::Serializer::Serialize(WholePart()));
  Preferences::FlushSoon();
}

bool DamagedSave::Exists() { return Preferences::HasKey(kWholePartKey); }

// Call it while Exists() is true, since it reads the copy unchecked. With a copy of a = 5 and b =
// nothing, an older save of a = 3, b = 2, c = 7 becomes a = 5, c = 7: the copy wins, its empty
// entry removes b, and c is filled in from the older save.
SaveState DamagedSave::CompletedFrom(SaveState older) {
  const auto whole = Serialization::Serializer::Deserialize<SaveState>(Preferences::GetString(kWholePartKey));
  for (const auto& [key, entry] : whole.saveStateEntries) {
    if (entry) {
      older.saveStateEntries[key] = entry;
    } else {
      older.saveStateEntries.erase(key);
    }
  }
  return older;
}

void DamagedSave::Forget() {
  Preferences::DeleteKey(kWholePartKey);
  Preferences::DeleteKey(Preferences::kHasLossesKey);  // The cloud's copy may have been unreadable too.
  Preferences::FlushSoon();
}

}  // namespace Zorv::Save
