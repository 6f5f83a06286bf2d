// Refuses a record that is at no stage: whoever loaded it would start over.
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/accounts/cloudsave/cloud_save_verification.h"

namespace Gameplay::Stages {

class CloudSaveVerificationStage : public Zorv::CloudSave::ICloudSaveVerification {
 public:
  bool VerifyState(std::string_view serializedState) const override {
    return !engine::Contains(serializedState, R"("Current Stage":{"$content":-)");
  }

  static void Describe(engine::TypeOf<CloudSaveVerificationStage>& type) { type.Implements<ICloudSaveVerification>(); }
};
static const engine::Registered<CloudSaveVerificationStage> registered;

}  // namespace Gameplay::Stages
