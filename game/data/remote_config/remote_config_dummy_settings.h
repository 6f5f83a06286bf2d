// Fixed remote values, for a platform that has no service to ask.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"

namespace Zorv::RemoteConfig {

class RemoteConfigDummySettings : public engine::Asset {
 public:
  struct ConfigPair {
    std::string key;
    std::string remoteValue;

    static void Describe(engine::TypeOf<ConfigPair>& type);
  };

  static std::shared_ptr<RemoteConfigDummySettings> GetSettings();

  const std::vector<ConfigPair>& Configs() const { return configs; }
  // The value of the first pair with that key; empty without one.
  std::string GetValue(std::string_view key) const;

  static void Describe(engine::TypeOf<RemoteConfigDummySettings>& type);

 private:
  std::vector<ConfigPair> configs;
};

}  // namespace Zorv::RemoteConfig
