// Rollouts: remote keys whose value, {"parameters": {"key": "text"}}, is laid over the fetched table.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/ordered_map.h"

namespace Zorv::RemoteConfig::RemoteRolloutHandler {

inline constexpr std::string_view RolloutKeyPrefix = "zorv_rollout_";

// A later rollout wins over an earlier one. Each sets a user property that tells whether it had any parameters.
void UpdateFetchedParameters(engine::OrderedMap<std::string, std::string>& fetchedParameters);

}  // namespace Zorv::RemoteConfig::RemoteRolloutHandler
