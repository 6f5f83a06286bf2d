/*
 * Builds the record that carries a save to the cloud. The constructor stamps a save state with the
 * present UTC time and with facts about the app and the device, then strips the entries that must
 * not travel. Describe lists the fields by which the record is serialized; the flag that remembers
 * the stripping is not among them, so a record that was read back can be stripped again.
 */
#include "game/save/states/cloud_save_state.h"

#include "engine/json/json.h"
#include "engine/platform/app_facts.h"
#include "engine/time/time.h"
#include "game/save/save_manager.h"

namespace Zorv::CloudSave {

CloudSaveState::CloudSaveState(Save::SaveState saveState, double playTime, engine::DateTime startDate,
                               int totalSessions, bool overwriteLocal)
    : playTime(playTime),
      startDate(startDate),
      totalSessions(totalSessions),
      saveDate(engine::Time::UtcNow()),
      saveState(std::move(saveState)),
      overwriteLocal(overwriteLocal) {
  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  buildVersion = facts.appVersion;
  deviceModel = facts.deviceModel;
  operatingSystem = facts.operatingSystem;
  RemoveCloudExcludedSaveValues();
}

void CloudSaveState::RemoveCloudExcludedSaveValues() {
  // The flag is set even when there is no save state, so a state that is put in later is not
  // stripped by another call.
  if (std::exchange(didRemoveExcludedSaveValues, true) || !saveState) return;
  // Erasing a key that the state doesn't hold does nothing, so the lookup may list more values
  // than were saved.
  for (const auto& [key, value] : Save::SaveManager::ManagedSaveValueInstanceLookup()) {
    if (value->IsDeclaredWith<ExcludeSaveValueFromCloudAttribute>() || value->IsProtected()) {
      saveState->saveStateEntries.erase(key);
    }
  }
}

std::string CloudSaveState::ToString() const {
  return "Play Time: " + engine::Json(playTime).ToText() + "\nSave Date: " + saveDate.DateTime().ToString() +
         "\nSave State: " + (saveState ? saveState->ToString() : "");
}

void CloudSaveState::Describe(engine::TypeOf<CloudSaveState>& type) {
  type.Field("playTime", &CloudSaveState::playTime)
      .Field("startDate", &CloudSaveState::startDate)
      .Field("totalSessions", &CloudSaveState::totalSessions)
      .Field("saveDate", &CloudSaveState::saveDate)
      .Field("saveState", &CloudSaveState::saveState)
      .Field("buildVersion", &CloudSaveState::buildVersion)
      .Field("deviceModel", &CloudSaveState::deviceModel)
      .Field("operatingSystem", &CloudSaveState::operatingSystem)
      .Field("overwriteLocal", &CloudSaveState::overwriteLocal);
}

}  // namespace Zorv::CloudSave
