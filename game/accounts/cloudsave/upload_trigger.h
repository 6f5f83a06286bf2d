// An occasion on which the save should go to the cloud.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/action.h"
#include "game/save/cloud_save_settings.h"

namespace Zorv::CloudSave {

// A family: a member needs only its Registered line. It asks, and the CloudSaveManager decides.
class UploadTrigger : public engine::Trackable {
 public:
  // One of each, listening from now on. `upload` is told whether the request is forced.
  static std::vector<std::shared_ptr<UploadTrigger>> SetUpAll(const CloudSaveSettings& settings,
                                                              const engine::Action<bool>& upload);

  // What a designer would start from; only the limit in the settings takes effect.
  virtual int DefaultTimeLimit() const { return 0; }
  virtual bool ForceUpload() const { return false; }

  void Initialize(TriggerSettings settings, engine::Action<> requestCloudSave);

  static void Describe(engine::TypeOf<UploadTrigger>&) {}
  template <class Trigger>
  static void Describe(engine::TypeOf<Trigger>& type) {
    type.template Base<UploadTrigger>();
  }

 protected:
  virtual void OnInitialize() = 0;
  void RequestCloudSave() const;

 private:
  TriggerSettings triggerSettings;
  engine::Action<> requestCloudSaveCallback;
};

}  // namespace Zorv::CloudSave
