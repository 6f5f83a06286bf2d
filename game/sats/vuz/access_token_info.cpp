/*
 * Stamps a pair of login tokens with the device's local time, measures their age by the same
 * clock, and lists the fields by name for the type registry.
 */
#include "game/sats/vuz/access_token_info.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace VUZZorv {

AccessTokenInfo::AccessTokenInfo(std::string accessToken, std::string refreshToken)
    : accessToken(std::move(accessToken)),
      refreshToken(std::move(refreshToken)),
      creationTime(engine::Time::LocalNow()) {}

engine::TimeSpan AccessTokenInfo::GetElapsedTimeSinceCreation() const {
  // Negative once the clock is set back past the creation time, so Inquiry::Begin compares the
  // absolute value.
  return engine::Time::LocalNow() - creationTime.DateTime();
}

void AccessTokenInfo::Describe(engine::TypeOf<AccessTokenInfo>& type) {
  type.Field("accessToken", &AccessTokenInfo::accessToken)
      .Field("refreshToken", &AccessTokenInfo::refreshToken)
      .Field("creationTime", &AccessTokenInfo::creationTime);
}
static const engine::Registered<AccessTokenInfo> registered;

}  // namespace VUZZorv
