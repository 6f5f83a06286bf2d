/*
 * Describes the save settings and their nested groups to the engine, so that the asset's data can
 * be read into them, and loads the asset on request.
 */
#include "game/save/save_settings.h"

#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Save {

void MultiSaveGroupInfo::Describe(engine::TypeOf<MultiSaveGroupInfo>& type) {
  type.Field("groupName", &MultiSaveGroupInfo::groupName).Field("variants", &MultiSaveGroupInfo::variants);
}

void MultiSaveSettings::Describe(engine::TypeOf<MultiSaveSettings>& type) {
  type.Field("groupInfos", &MultiSaveSettings::groupInfos);
}

std::shared_ptr<SaveSettings> SaveSettings::Instance() {
  return Lifecycle::ZorvResourcesHelper::LoadObject<SaveSettings>();
}

void SaveSettings::Describe(engine::TypeOf<SaveSettings>& type) {
  type.Base<engine::Asset>()
      .Field("cloudSaveSettings", &SaveSettings::cloudSaveSettings)
      .Field("multiSaveSettings", &SaveSettings::multiSaveSettings);
}
// Built during static initialization, so the type is registered without a call from anywhere.
static const engine::Registered<SaveSettings> registered;

}  // namespace Zorv::Save
