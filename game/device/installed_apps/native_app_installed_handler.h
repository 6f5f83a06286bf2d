// Whether another app is on the phone, and whether it was when the game first looked.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "game/device/installed_apps/native_app_identity.h"

namespace Zorv::NativeAppInstalled {

class NativeAppInstalledHandler {
 public:
  // A uid that the settings lack, in exactly that spelling, isn't installed, and is neither saved nor announced.
  static bool IsInstalled(const std::string& uid, bool saveResult);
  static bool IsInstalled(const NativeAppIdentity& identity, bool saveResult);
  // After every check, with the uid and the answer.
  static inline engine::StaticEvent<std::string, bool> CheckedForInstallStateAction;

  // None when the asset is missing.
  static std::shared_ptr<NativeAppIdentityDefines> SettingsAsset();
};

// The first answer for each uid, in whatever case it is spelt.
class NativeAppInstalledSave {
 public:
  static bool HasInitialResult(const std::string& uid);
  static std::optional<bool> TryGetResult(const std::string& uid);
  // Unless there is one.
  static void TryAddResult(const std::string& uid, bool isInstalled);
  static void ForceAddResult(const std::string& uid, bool isInstalled);
  // With the uid in lower case.
  static inline engine::StaticEvent<std::string> InitialResultUpdatedAction;
};

}  // namespace Zorv::NativeAppInstalled
