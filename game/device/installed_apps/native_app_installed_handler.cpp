/*
 * Asks the phone whether an app is installed, announces the answer and, if told to, stores it as
 * the first result for that uid. A lookup by uid goes through the settings asset to an identity,
 * and both ways of asking end in the same check. Stored results are keyed in lower case, while the
 * settings are searched by exact spelling.
 */
#include "game/device/installed_apps/native_app_installed_handler.h"

#include "engine/assets/resources.h"
#include "engine/platform/system_links.h"
#include "engine/text/strings.h"
#include "game/device/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::NativeAppInstalled {
namespace {

// Kept out of the cloud save, since the answers hold for this phone and not for another one of the
// same player.
Save::StaticSaved<NativeAppInstalledSave, Save::SaveValueDictionaryStringBool> initialResults(
    "initialNativeAppInstallChecks", CloudSave::ExcludeSaveValueFromCloudAttribute());

constinit engine::Static<std::shared_ptr<NativeAppIdentityDefines>> cacheDefinesAsset;

constexpr Debugging::CategoryLog<NativeAppInstalledLogs> kLog;

bool AskAndroid(const NativeAppIdentity& identity) {
  // An identity with nothing but an iOS URL is answered with false, without asking the system.
  if (identity.HasAndroidIdentity()) {
    return engine::Platform::Get<engine::SystemLinks>().IsInstalled(identity.GetIdForCurrentPlatform());
  }
  kLog.Info("Android identity not defined, cannot check for app install.");
  return false;
}

}  // namespace

bool NativeAppInstalledHandler::IsInstalled(const std::string& uid, bool saveResult) {
  const auto defines = SettingsAsset();
  if (defines && defines->Lookup().contains(uid)) return IsInstalled(defines->Lookup().at(uid), saveResult);
  kLog.Info(defines ? "Cannot find app identity for uid: " + uid : "Cannot find app defines asset in project.");
  return false;
}

bool NativeAppInstalledHandler::IsInstalled(const NativeAppIdentity& identity, bool saveResult) {
  const bool isInstalled = AskAndroid(identity);
  // Stored before it is announced, so whoever hears of the check can already read the first
  // result.
  if (saveResult) NativeAppInstalledSave::TryAddResult(identity.uid, isInstalled);
  CheckedForInstallStateAction().RaiseGuarded(identity.uid, isInstalled);
  return isInstalled;
}

std::shared_ptr<NativeAppIdentityDefines> NativeAppInstalledHandler::SettingsAsset() {
  auto& defines = *cacheDefinesAsset;
  // Only a successful load is kept. While the asset is missing, each call tries to load it again.
  if (!defines) defines = engine::Resources::Load<NativeAppIdentityDefines>("Zorv/NativeAppInstalledIdentities");
  return defines;
}

bool NativeAppInstalledSave::HasInitialResult(const std::string& uid) {
  return initialResults->Value().contains(engine::ToLower(uid));
}

std::optional<bool> NativeAppInstalledSave::TryGetResult(const std::string& uid) {
  const std::string key = engine::ToLower(uid);
  // The key is in lower case already, and lowering it again inside HasInitialResult changes
  // nothing. at() relies on that check.
  if (HasInitialResult(key)) return initialResults->Value().at(key);
  kLog.Info("App " + key + " doesn't have a stored result yet, please check for this first!");
  return std::nullopt;
}

void NativeAppInstalledSave::TryAddResult(const std::string& uid, bool isInstalled) {
  // A later answer never replaces the first one here, and raises no event either.
  if (!HasInitialResult(uid)) ForceAddResult(uid, isInstalled);
}

void NativeAppInstalledSave::ForceAddResult(const std::string& uid, bool isInstalled) {
  const std::string key = engine::ToLower(uid);
  // Overwrites an existing result, unlike TryAddResult, and raises the event even if the value
  // stays the same.
  initialResults->Value()[key] = isInstalled;
  InitialResultUpdatedAction().RaiseGuarded(key);
}

}  // namespace Zorv::NativeAppInstalled
