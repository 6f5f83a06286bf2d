// The cloud's block of the save settings.
#pragma once

#include <string>
#include <vector>

#include "engine/types/type_of.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::CloudSave {

// The full name of a class of upload triggers.
struct DropdownUploadTrigger : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

struct TriggerSettings {
  bool timeLimitUploads = false;
  int timeLimit = 0;  // Seconds since the start of the last upload, whoever asked for it.
  std::string displayName;
  DropdownUploadTrigger triggerType;

  static void Describe(engine::TypeOf<TriggerSettings>& type);
};

struct CloudSaveSettings {
  // With this a cloud save that wins isn't loaded, and nothing is uploaded over it.
  bool blockAutoResetOnSync = false;
  bool waitForConditionUntilConcludeInitialize = false;
  std::string initializeConcludeConditionId;
  std::vector<TriggerSettings> triggerSettings;

  static void Describe(engine::TypeOf<CloudSaveSettings>& type);
};

}  // namespace Zorv::CloudSave
