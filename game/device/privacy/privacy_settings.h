// When the privacy flow starts, and where the privacy policy stands.
#pragma once

#include "engine/assets/asset.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::Privacy {

class PrivacySettings : public engine::Asset {
 public:
  // None when the asset is missing.
  static std::shared_ptr<PrivacySettings> Settings();

  std::string OverridePrivacyUrl();

  static void Describe(engine::TypeOf<PrivacySettings>& type);

  bool manuallyCallPrivacyRequests = false;
  bool delayPrivacyRequests = false;
  float delay = 0;

 private:
  bool forceAppTrackingRequestInEditor = false;  // For editors.
  bool useRemoteOverridePrivacyUrl = false;
  std::string overridePrivacyUrl;
  RemoteConfig::RemoteString remoteOverridePrivacyUrl;
};

}  // namespace Zorv::Privacy
