/*
 * Makes one trigger of every concrete UploadTrigger class, pairs it with its entry in the settings
 * and wires its requests to a single upload callback. A trigger asks through RequestCloudSave,
 * which first checks the trigger's own time limit against the time of the last upload.
 */
#include "game/accounts/cloudsave/upload_trigger.h"

#include "engine/time/time.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::CloudSave {
namespace {

// Entries are matched by the full type name and the first match wins. A trigger without an entry
// runs on default settings.
TriggerSettings SettingsOf(const engine::Type& trigger, const CloudSaveSettings& settings) {
  for (const TriggerSettings& entry : settings.triggerSettings) {
    if (entry.triggerType.Value() == trigger.fullName) return entry;
  }
  return {};
}

}  // namespace

std::vector<std::shared_ptr<UploadTrigger>> UploadTrigger::SetUpAll(const CloudSaveSettings& settings,
                                                                    const engine::Action<bool>& upload) {
  std::vector<std::shared_ptr<UploadTrigger>> triggers;
  for (const engine::Type* type : Helper::AssemblyHelper::GetConcreteDerivedTypes(engine::TypeFor<UploadTrigger>())) {
    const auto& trigger = triggers.emplace_back(type->Make().Share<UploadTrigger>());
    // ForceUpload is asked once, here, so a trigger can't change its answer later.
    trigger->Initialize(SettingsOf(*type, settings), [upload, force = trigger->ForceUpload()] { upload(force); });
  }
  return triggers;
}

void UploadTrigger::Initialize(TriggerSettings settings, engine::Action<> requestCloudSave) {
  triggerSettings = std::move(settings);
  requestCloudSaveCallback = std::move(requestCloudSave);
  // Comes last, because a trigger may ask for a save as soon as it listens.
  OnInitialize();
}

void UploadTrigger::RequestCloudSave() const {
  if (triggerSettings.timeLimitUploads) {
    // It is negative when the clock was set back, which is no reason to wait.
    const double sinceLast = (engine::Time::UtcNow() - CloudSaveManager::CloudSaveLastUploadTime()).TotalSeconds();
    // With a limit of 60, a request 45 seconds after the last upload is dropped, not postponed;
    // one at exactly 60 passes.
    if (sinceLast >= 0 && sinceLast < triggerSettings.timeLimit) return;
  }
  requestCloudSaveCallback();
}

}  // namespace Zorv::CloudSave
