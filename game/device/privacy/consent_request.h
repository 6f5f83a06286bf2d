// What the player is asked to consent to, and how asking ends.
#pragma once

#include <string>

namespace Zorv::Privacy::PrivacyConsent {

enum class ConsentType { ZorvTermsAndConditions = 0, GoogleUmp = 1 };

enum class ConsentResultType { Unknown = 0, Obtained = 1, Failed = 2, NotRequired = 3, CannotHandle = 4 };

struct ConsentRequestResult {
  bool IsSuccess() const {
    return resultType == ConsentResultType::Obtained || resultType == ConsentResultType::NotRequired;
  }

  ConsentResultType resultType = ConsentResultType::Unknown;
  std::string error;
};

struct ConsentRequestInfo {
  PrivacyConsent::ConsentType ConsentType{};
  bool IsRepeatRequest = false;
};

struct ConsentRequestCompleteInfo : ConsentRequestInfo {
  double RequestCompletionDuration = 0;  // Seconds since the handler was asked.
};

}  // namespace Zorv::Privacy::PrivacyConsent
