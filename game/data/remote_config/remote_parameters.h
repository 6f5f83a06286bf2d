// Numbers of the remote configuration as parameters.
#pragma once

#include <optional>

#include "game/data/remote_config/remote_values.h"
#include "game/framework/web/parameters/parameter.h"

namespace Zorv::General::Parameters {

// Reads the key that Initialize was given; before that, reading is an error.
template <class Number>
class ParameterRemoteValue : public ReadyParameter<std::string> {
 public:
  std::string Value() override;

 private:
  void OnRemoteKeySet(const std::string& remoteId) override;

  std::optional<RemoteConfig::RemoteScalar<Number>> remoteValue;
};

class ParameterRemoteDouble : public ParameterRemoteValue<double> {
  std::string GetKey() const override { return "RemoteDouble"; }
};

class ParameterRemoteInt : public ParameterRemoteValue<int> {
  std::string GetKey() const override { return "RemoteInt"; }
};

}  // namespace Zorv::General::Parameters
