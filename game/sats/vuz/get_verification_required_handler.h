// Asks the middleware where the player is, and whether a withdrawal needs a verified VUZ account there.
#pragma once

#include <string>

#include "engine/types/type_of.h"
#include "game/framework/time/async_call.h"

namespace VUZZorv {

class VerificationRequiredInfo {
 public:
  VerificationRequiredInfo() = default;
  VerificationRequiredInfo(bool requiresVerification, std::string countryCode, std::string region)
      : vuzLogin(requiresVerification), countryCode(std::move(countryCode)), region(std::move(region)) {}

  bool RequiresVUZVerification() const { return vuzLogin; }
  // In lower case.
  std::string CountryCode() const;
  const std::string& Region() const { return region; }

  static void Describe(engine::TypeOf<VerificationRequiredInfo>& type);

 private:
  bool vuzLogin = false;
  std::string countryCode;
  std::string region;
};

// An answer is good for half a minute.
class GetVerificationRequiredHandler : public Zorv::Timing::AsyncCall<VerificationRequiredInfo> {
 public:
  static constexpr const char* ApiCall = "vuz/should-vuz-login";

 private:
  std::optional<engine::TimeSpan> ShouldCacheValue() const override { return engine::TimeSpan::FromSeconds(30); }
  void ProcessCall(engine::Action<VerificationRequiredInfo> onComplete, engine::Action<> onFail) override;
};

}  // namespace VUZZorv
