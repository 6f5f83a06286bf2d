// The cloud's block of the save settings.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace Zorv::CloudSave {

struct CloudSaveSettings {
  // With this a cloud save that wins is reported as synced, but never loaded.
  bool blockAutoResetOnSync = false;
  bool waitForConditionUntilConcludeInitialize = false;
  std::string initializeConcludeConditionId;

  static void Describe(engine::TypeOf<CloudSaveSettings>& type);
};

}  // namespace Zorv::CloudSave
