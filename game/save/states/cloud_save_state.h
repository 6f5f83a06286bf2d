// The record in which the whole save travels to and from the cloud.
#pragma once

#include <optional>
#include <string>

#include "game/save/serialization/serializable_date_time.h"
#include "game/save/states/save_state.h"

namespace Zorv::CloudSave {

// A field's mark, beside its ManagedSaveValueAttribute: the value never travels in a cloud record.
struct ExcludeSaveValueFromCloudAttribute {};

struct CloudSaveState {
  CloudSaveState() = default;
  // Made now, on this device, and without the excluded values.
  CloudSaveState(Save::SaveState saveState, double playTime, engine::DateTime startDate, int totalSessions,
                 bool overwriteLocal);

  // The protected ones go with them.
  void RemoveCloudExcludedSaveValues();
  // For logs.
  std::string ToString() const;

  static void Describe(engine::TypeOf<CloudSaveState>& type);

  double playTime = 0;  // Seconds.
  Serialization::SerializableDateTime startDate;
  int totalSessions = 0;
  Serialization::SerializableDateTime saveDate;
  std::optional<Save::SaveState> saveState;  // None when the text that was read was no record.
  std::string buildVersion;
  std::string deviceModel;
  std::string operatingSystem;
  bool overwriteLocal = false;  // A device that downloads it takes it, whatever the play times say.
  bool didRemoveExcludedSaveValues = false;
};

}  // namespace Zorv::CloudSave
