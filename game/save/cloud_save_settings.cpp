#include "game/save/cloud_save_settings.h"

#include "engine/types/describe.h"

namespace Zorv::CloudSave {

void CloudSaveSettings::Describe(engine::TypeOf<CloudSaveSettings>& type) {
  type.Field("blockAutoResetOnSync", &CloudSaveSettings::blockAutoResetOnSync)
      .Field("waitForConditionUntilConcludeInitialize", &CloudSaveSettings::waitForConditionUntilConcludeInitialize)
      .Field("initializeConcludeConditionId", &CloudSaveSettings::initializeConcludeConditionId);
}

}  // namespace Zorv::CloudSave
