/*
 * Describes the app identities to the asset loader and indexes them by uid. The index is built
 * from the loaded list on first use and then kept, so later changes to the list would not show in
 * it.
 */
#include "game/device/installed_apps/native_app_identity.h"

#include "engine/types/describe.h"

namespace Zorv::NativeAppInstalled {

void NativeAppIdentity::Describe(engine::TypeOf<NativeAppIdentity>& type) {
  type.Field("uid", &NativeAppIdentity::uid)
      .Field("androidBundleId", &NativeAppIdentity::androidBundleId)
      .Field("iOSUrl", &NativeAppIdentity::iOSUrl);
}

const engine::OrderedMap<std::string, NativeAppIdentity>& NativeAppIdentityDefines::Lookup() {
  if (!cacheLookup.empty()) return cacheLookup;
  engine::OrderedMap<std::string, NativeAppIdentity> lookup;
  for (const NativeAppIdentity& identity : appIdentities) {
    // Throws before the cache is filled, so a doubled uid fails on each call, not just the first.
    if (!lookup.try_emplace(identity.uid, identity).second)
      throw engine::Error("Two apps have the uid " + identity.uid);
  }
  return cacheLookup = std::move(lookup);
}

void NativeAppIdentityDefines::Describe(engine::TypeOf<NativeAppIdentityDefines>& type) {
  using Self = NativeAppIdentityDefines;
  type.Base<engine::Asset>()
      .Field("editorPromptCurrentCheckOnPlay", &Self::editorPromptCurrentCheckOnPlay)
      .Field("editorAssumeInstalledCurrently", &Self::editorAssumeInstalledCurrently)
      .Field("appIdentities", &Self::appIdentities);
}
static const engine::Registered<NativeAppIdentityDefines> registered;

}  // namespace Zorv::NativeAppInstalled
