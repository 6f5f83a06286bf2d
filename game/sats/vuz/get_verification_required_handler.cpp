/*
 * Asks the middleware for the verification rule and turns its JSON into a
 * VerificationRequiredInfo. The answer passes through Read, and ProcessCall then calls either
 * onComplete or onFail. A bad status, unreadable JSON and an envelope without data all end in
 * onFail.
 */
#include "game/sats/vuz/get_verification_required_handler.h"

#include "engine/json/plain_record.h"
#include "engine/net/http.h"
#include "engine/text/strings.h"
#include "game/sats/vuz/connection_manager.h"

namespace VUZZorv {

// Lowered on reading, so "US" and "us" from the server compare equal for callers.
std::string VerificationRequiredInfo::CountryCode() const { return engine::ToLower(countryCode); }

void VerificationRequiredInfo::Describe(engine::TypeOf<VerificationRequiredInfo>& type) {
  type.Field("vuzLogin", &VerificationRequiredInfo::vuzLogin)
      .Field("countryCode", &VerificationRequiredInfo::countryCode)
      .Field("region", &VerificationRequiredInfo::region);
}

// The envelope around the record. Its data is optional so that a missing record can be told from a
// default one, whose vuzLogin is false and would read as "not required".
struct VerificationRequiredInfoPayload {
  std::string message;
  std::optional<VerificationRequiredInfo> data;

  static void Describe(engine::TypeOf<VerificationRequiredInfoPayload>& type) {
    type.Field("message", &VerificationRequiredInfoPayload::message)
        .Field("data", &VerificationRequiredInfoPayload::data);
  }
};

// An answer that says nothing must not pass for "no verification needed".
static std::optional<VerificationRequiredInfo> Read(const engine::HttpResponse& answer) {
  if (!answer.Succeeded()) return std::nullopt;
  try {
    return engine::FromPlainJson<VerificationRequiredInfoPayload>(answer.body).data;
  } catch (const engine::Error&) {
    return std::nullopt;
  }
}

void GetVerificationRequiredHandler::ProcessCall(engine::Action<VerificationRequiredInfo> onComplete,
                                                 engine::Action<> onFail) {
  // Both actions are captured by copy, since the answer may come after this method has returned.
  engine::Http::Send({.url = ConnectionManager::MiddlewareApiBaseUrl() + ApiCall,
                      .timeout = ConnectionManager::kPatience},
                     [onComplete, onFail](const engine::HttpResponse& answer) {
                       const std::optional<VerificationRequiredInfo> info = Read(answer);
                       info ? onComplete(*info) : onFail();
                     });
}

}  // namespace VUZZorv
