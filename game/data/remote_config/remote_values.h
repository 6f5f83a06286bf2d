// Remote settings of a single value.
//
//   RemoteFloat remindTime{"mini_event_remind_time", 480};
#pragma once

#include "game/data/remote_config/remote_value.h"

namespace Zorv::RemoteConfig {

// Truth values in any case, and numbers alike on every device, both with blanks around them; a text as it is.
template <class T>
std::optional<T> ParseRemoteScalar(const std::string& text);

// A text that doesn't parse quietly gives the default.
template <class T>
class RemoteScalar final : public RemoteValue<T> {
 public:
  RemoteScalar() = default;
  RemoteScalar(std::string key, T defaultValue, std::string debugKey = "")
      : RemoteValue<T>(std::move(key), std::move(defaultValue), std::move(debugKey)) {
    this->Initialize();
  }

 private:
  std::optional<T> TryGetValueFromString(const std::string& text) const override { return ParseRemoteScalar<T>(text); }
};

using RemoteBool = RemoteScalar<bool>;
using RemoteInt = RemoteScalar<int>;
using RemoteFloat = RemoteScalar<float>;
using RemoteDouble = RemoteScalar<double>;
using RemoteString = RemoteScalar<std::string>;

}  // namespace Zorv::RemoteConfig
