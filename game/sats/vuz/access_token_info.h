// The two tokens of a VUZ login. They are credentials: never log them, and store them only protected.
#pragma once

#include <optional>
#include <string>

#include "game/save/serialization/serializable_date_time.h"
#include "game/save/values/save_value_of.h"

namespace VUZZorv {

struct AccessTokenInfo {
  AccessTokenInfo() = default;
  // Made now.
  AccessTokenInfo(std::string accessToken, std::string refreshToken);

  engine::TimeSpan GetElapsedTimeSinceCreation() const;

  std::string accessToken;
  std::string refreshToken;
  Zorv::Serialization::SerializableDateTime creationTime;  // On the device's local clock.

  static void Describe(engine::TypeOf<AccessTokenInfo>& type);
};

using SaveValueAccessTokenInfo = Zorv::Save::SaveValueOf<std::optional<AccessTokenInfo>>;

}  // namespace VUZZorv
