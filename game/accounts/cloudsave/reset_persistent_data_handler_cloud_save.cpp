// A full reset also wipes the save's copy in the cloud.
#include "engine/loop/loop.h"
#include "engine/types/describe.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/save/reset/reset_persistent_data_handlers.h"

namespace Zorv::Save {

// Uploads stay blocked for the rest of the run.
class ResetPersistentDataHandlerCloudSave : public ResetPersistentDataHandler {
 public:
  void ResetData(engine::Action<> onComplete, OnFail onFail) override;
  std::string Description() const override { return "Cloud Save"; }
  Save::PersistentDataType PersistentDataType() const override { return PersistentDataType::Remote; }
};

void ResetPersistentDataHandlerCloudSave::ResetData(engine::Action<> onComplete, OnFail onFail) {
  using CloudSave::CloudSaveManager;
  if (!engine::Loop::IsGameRunning()) {
    CloudSaveManager::SetOverwriteCloudSaveWithLocal(true);
    return onComplete();
  }
  CloudSaveManager::DeleteCloudSaveData(onComplete, [this, onFail] { onFail(this); });
  CloudSaveManager::SetBlockUploads(true);
}
static const engine::Registered<ResetPersistentDataHandlerCloudSave> registeredCloudSave;

}  // namespace Zorv::Save
