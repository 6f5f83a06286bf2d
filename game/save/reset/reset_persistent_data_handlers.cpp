/*
 * Carries out the wipes of data on the device. Each handler does its work within the call and
 * answers before it returns. The Registered objects let a full reset find the classes and create
 * one of each.
 */
#include "game/save/reset/reset_persistent_data_handlers.h"

#include "engine/base/log.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences.h"
#include "game/save/save_manager.h"

namespace Zorv::Save {

// The failure action is left unnamed because no path here calls it: an error that is thrown goes
// on to the manager's caller.
void ResetPersistentDataHandlerPreferences::ResetData(engine::Action<> onComplete, OnFail) {
  engine::Preferences::DeleteAll();
  SaveManager::BlockAllSaves(true);
  engine::Preferences::Flush();  // No save will do it any more.
  onComplete();
}
static const engine::Registered<ResetPersistentDataHandlerPreferences> registeredPreferences;

// The Remote Config file lies under this folder too, so in a full reset its own handler may find
// it already gone.
void ResetPersistentDataHandlerAppSavedFiles::ResetData(engine::Action<> onComplete, OnFail) {
  engine::Files::DeleteContents(engine::Folders::PersistentData());
  onComplete();
}
static const engine::Registered<ResetPersistentDataHandlerAppSavedFiles> registeredAppSavedFiles;

void ResetPersistentDataHandlerCache::ResetData(engine::Action<> onComplete, OnFail) {
  engine::Folders::ClearDownloadCache();
  onComplete();
}
static const engine::Registered<ResetPersistentDataHandlerCache> registeredCache;

std::string ResetPersistentDataHandlerRemoteConfigCache::GetRemoteConfigPath() {
  return engine::Folders::PersistentData() / "__FIRAPP_DEFAULT" / "remote_config_data";
}

void ResetPersistentDataHandlerRemoteConfigCache::ResetData(engine::Action<> onComplete, OnFail onFail) {
  try {
    engine::Files::Delete(GetRemoteConfigPath());
  } catch (const std::exception& error) {
    engine::Log::Error(std::string("Failed to delete Firebase Remote Config cache: ") + error.what());
    // Returns so that onComplete isn't called as well. That call stands outside the try for the
    // same reason: an error thrown by it would otherwise be taken for a failed deletion and
    // answered a second time.
    return onFail(this);
  }
  onComplete();
}
static const engine::Registered<ResetPersistentDataHandlerRemoteConfigCache> registeredRemoteConfigCache;

}  // namespace Zorv::Save
