// An id that differs from platform to platform, such as the game's id at an outside service.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/platform/app_facts.h"
#include "engine/types/type_of.h"

namespace Zorv::Helper {

struct PlatformSpecificID {
  engine::RuntimePlatform platform = engine::RuntimePlatform::Android;
  std::string appId;

  static void Describe(engine::TypeOf<PlatformSpecificID>& type);
};

class PlatformIDCollection {
 public:
  // The first entry for that platform, or none.
  const PlatformSpecificID* GetPlatformId(engine::RuntimePlatform platform) const;
  const PlatformSpecificID* GetCurrentPlatformId() const;
  std::optional<std::string> IdForCurrentPlatform() const;
  void SetPlatformId(engine::RuntimePlatform platform, std::string id);

  static void Describe(engine::TypeOf<PlatformIDCollection>& type);

 private:
  std::vector<PlatformSpecificID> platformSpecificIds;
};

}  // namespace Zorv::Helper
