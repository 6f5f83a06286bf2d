/*
 * Builds the records and turns them into JSON and back. The other constructors rest on the first,
 * which draws a new id and notes the current iteration; the one for withdrawals may then put the
 * last withdrawal's id in its place. RetryRequestData wraps finished records under an id of its
 * own.
 */
#include "game/sats/requests/request.h"

#include "engine/json/plain_record.h"
#include "engine/storage/guid.h"
#include "game/sats/requests/remote_options.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"

namespace Zorv::Security {

// The iteration is read once, here. A receipt that is sent again much later still carries the one
// it was built with.
Request::Request(std::string_view type, std::string value, int sats)
    : id(engine::Guid::New().ToString()),
      type(type),
      value(std::move(value)),
      sats(sats),
      iteration(RemoteOptions::SystemIteration()) {}

Request::Request(std::string_view type, std::string value, int sats, engine::Bytes postData)
    : Request(type, std::move(value), sats) {
  this->postData = std::move(postData);
  using Last = Game::Vuz::VuzPostWithdrawalStateHandler;
  // Under the same id the backend can tell a repeat, where a new id could be paid a second time.
  // Without a last id the new one stays.
  const bool isRepeat = Last::LastPostWithdrawalState() == Game::Vuz::PostWithdrawalState::DesyncedWithServer;
  if (isRepeat && !Last::LastWithdrawalRequestId().empty()) id = Last::LastWithdrawalRequestId();
}

Request::Request(std::string_view type, std::string value, std::string source, int sats)
    : Request(type, std::move(value), sats) {
  this->source = std::move(source);
}

std::optional<Request> Request::FromJson(std::string_view json) {
  try {
    return engine::FromPlainJson<Request>(json);
  } catch (const engine::Error&) {
    return std::nullopt;
  }
}

std::string Request::ToJson() const { return engine::ToPlainJson(*this); }

// These names are also the keys in receipts already saved. After a renaming, the field of an older
// receipt would no longer be found.
void Request::Describe(engine::TypeOf<Request>& type) {
  type.Field("id", &Request::id)
      .Field("type", &Request::type)
      .Field("source", &Request::source)
      .Field("postData", &Request::postData)
      .Field("value", &Request::value)
      .Field("sats", &Request::sats)
      .Field("iteration", &Request::iteration)
      .Field("isRetry", &Request::isRetry);
}

// `sats` is read when the records are wrapped, while each record inside keeps its own from when it
// was built.
RetryRequestData::RetryRequestData(std::vector<Request> requests)
    : id(engine::Guid::New().ToString()), sats(UserClientData::Satoshi()), requests(std::move(requests)) {}

std::string RetryRequestData::ToJson() const { return engine::ToPlainJson(*this); }

void RetryRequestData::Describe(engine::TypeOf<RetryRequestData>& type) {
  type.Field("id", &RetryRequestData::id)
      .Field("sats", &RetryRequestData::sats)
      .Field("requests", &RetryRequestData::requests);
}

}  // namespace Zorv::Security
