/*
 * Tells the type registry which members of the cloud's settings and of their upload triggers are
 * fields, and under which names. The settings hold a list of triggers, so reading one block relies
 * on both descriptions. A member added to either struct needs its own entry here.
 */
#include "game/save/cloud_save_settings.h"

#include "engine/types/describe.h"

namespace Zorv::CloudSave {

void TriggerSettings::Describe(engine::TypeOf<TriggerSettings>& type) {
  type.Field("displayName", &TriggerSettings::displayName)
      .Field("triggerType", &TriggerSettings::triggerType)
      .Field("timeLimitUploads", &TriggerSettings::timeLimitUploads)
      .Field("timeLimit", &TriggerSettings::timeLimit);
}

void CloudSaveSettings::Describe(engine::TypeOf<CloudSaveSettings>& type) {
  type.Field("blockAutoResetOnSync", &CloudSaveSettings::blockAutoResetOnSync)
      .Field("waitForConditionUntilConcludeInitialize", &CloudSaveSettings::waitForConditionUntilConcludeInitialize)
      .Field("initializeConcludeConditionId", &CloudSaveSettings::initializeConcludeConditionId)
      .Field("triggerSettings", &CloudSaveSettings::triggerSettings);
}

}  // namespace Zorv::CloudSave
