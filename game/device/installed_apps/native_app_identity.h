// The other apps that the game may look for on the phone.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/ordered_map.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::NativeAppInstalled {

struct NativeAppIdentity {
  bool HasAndroidIdentity() const { return !androidBundleId.empty(); }
  bool HasIOSIdentity() const { return !iOSUrl.empty(); }
  const std::string& GetIdForCurrentPlatform() const { return androidBundleId; }

  static void Describe(engine::TypeOf<NativeAppIdentity>& type);

  std::string uid;
  std::string androidBundleId;
  std::string iOSUrl;
};

class NativeAppIdentityDefines : public engine::Asset {
 public:
  const std::vector<NativeAppIdentity>& Data() const { return appIdentities; }
  // By uid. One that stands twice is an error.
  const engine::OrderedMap<std::string, NativeAppIdentity>& Lookup();

  static void Describe(engine::TypeOf<NativeAppIdentityDefines>& type);

 private:
  // For editors.
  bool editorPromptCurrentCheckOnPlay = false;
  bool editorAssumeInstalledCurrently = true;

  std::vector<NativeAppIdentity> appIdentities;
  engine::OrderedMap<std::string, NativeAppIdentity> cacheLookup;
};

// Its value is an identity's uid.
struct DropdownNativeAppIdentityId : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Zorv::NativeAppInstalled
