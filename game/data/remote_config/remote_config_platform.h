// The adapter between the RemoteConfigManager and one remote-configuration service.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/types/type_of.h"

namespace Zorv::RemoteConfig {

struct RemoteFetchInfo {
  engine::OrderedMap<std::string, std::string> Parameters;
};

// A family of which a build has exactly one registered member.
class RemoteConfigPlatform {
 public:
  static constexpr char kUnassignedVariant[] = "unassigned";

  virtual ~RemoteConfigPlatform() = default;

  void Initialize(engine::Action<> onComplete);
  void FetchValues(engine::Action<RemoteFetchInfo> onComplete, engine::Action<> onFail);
  virtual std::string ABVariant() const = 0;

  static void Describe(engine::TypeOf<RemoteConfigPlatform>&) {}

  // After every fetch that succeeds, even one that had timed out.
  engine::Event<> fetchCompleteAction;

 protected:
  virtual void ProcessInitialize(engine::Action<> onComplete, engine::Action<> onFetchComplete) = 0;
  // Calls at most one of the two.
  virtual void ProcessFetchValues(engine::Action<RemoteFetchInfo> onComplete, engine::Action<> onFail) = 0;
};

}  // namespace Zorv::RemoteConfig
