// The checks that a record's text must pass before it is uploaded or applied.
#pragma once

#include <string_view>

#include "engine/types/type_of.h"

namespace Zorv::CloudSave {

class ICloudSaveVerification {
 public:
  virtual ~ICloudSaveVerification() = default;
  // True when the text is sound.
  virtual bool VerifyState(std::string_view serializedState) const = 0;
};

// Every "$ref" must name an "$id". It reads the raw text, not its JSON.
class CloudSaveVerificationBrokenRefDetection : public ICloudSaveVerification {
 public:
  bool VerifyState(std::string_view serializedState) const override;

  static void Describe(engine::TypeOf<CloudSaveVerificationBrokenRefDetection>& type);
};

}  // namespace Zorv::CloudSave
