/*
 * Keeps a list of platforms with their ids and searches it from the front. The lookups for the
 * current platform build on `GetPlatformId`, and `SetPlatformId` looks for the same first match,
 * so it changes the very entry that they find.
 */
#include "game/framework/platform/platform_id_collection.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::Helper {

void PlatformSpecificID::Describe(engine::TypeOf<PlatformSpecificID>& type) {
  type.Field("platform", &PlatformSpecificID::platform).Field("appId", &PlatformSpecificID::appId);
}

const PlatformSpecificID* PlatformIDCollection::GetPlatformId(engine::RuntimePlatform platform) const {
  const auto found = std::ranges::find(platformSpecificIds, platform, &PlatformSpecificID::platform);
  // Points into the vector: a later `SetPlatformId` may add an entry and move the others, so don't
  // keep the pointer.
  return found == platformSpecificIds.end() ? nullptr : &*found;
}

const PlatformSpecificID* PlatformIDCollection::GetCurrentPlatformId() const {
  return GetPlatformId(PlatformHelper::BuildRuntimePlatform());
}

std::optional<std::string> PlatformIDCollection::IdForCurrentPlatform() const {
  const PlatformSpecificID* entry = GetCurrentPlatformId();
  // The id is copied out, so it outlives changes to the list. An entry with an empty id still
  // counts as found.
  return entry ? std::optional(entry->appId) : std::nullopt;
}

void PlatformIDCollection::SetPlatformId(engine::RuntimePlatform platform, std::string id) {
  const auto found = std::ranges::find(platformSpecificIds, platform, &PlatformSpecificID::platform);
  if (found == platformSpecificIds.end()) {
    platformSpecificIds.push_back({platform, std::move(id)});
  } else {
    // Should the list hold a platform twice, the later entry stays as it is and is not found.
    found->appId = std::move(id);
  }
}

void PlatformIDCollection::Describe(engine::TypeOf<PlatformIDCollection>& type) {
  type.Field("platformSpecificIds", &PlatformIDCollection::platformSpecificIds);
}
static const engine::Registered<PlatformIDCollection> registered;

}  // namespace Zorv::Helper
