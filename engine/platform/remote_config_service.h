// The service from which values of the live game can be changed.
#pragma once

#include <optional>
#include <string>

#include "engine/base/action.h"
#include "engine/base/ordered_map.h"
#include "engine/platform/platform.h"

namespace engine {

// It may answer on any thread, and may never answer.
class RemoteConfigService {
 public:
  using Values = OrderedMap<std::string, std::string>;

  virtual ~RemoteConfigService() = default;

  // Always asks the server. The answer is an error's message, or none when all went well.
  virtual void Fetch(Action<std::optional<std::string>> onEnd) = 0;
  virtual bool LastFetchSucceeded() const = 0;
  // Makes the values that were fetched last the active ones.
  virtual void Activate(Action<> onEnd) = 0;
  // The active values, which outlast the run.
  virtual Values AllValues() const = 0;
};

}  // namespace engine
