/*
 * Turns a backend answer into an error and a set of values. The constructor works out the error
 * and then keeps the JSON; when there is no result, or it is no object, both stay empty. Later
 * reads go through GetResponse(), which gives a key's value as text. The free functions read
 * single facts from an answer or shorten it for the log.
 */
#include "game/sats/requests/request_response.h"

#include "engine/json/try_parse.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"

namespace Zorv::Security {

using engine::Json;

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

static SatoshiSystemError ErrorOf(const Json& result) {
  // An errorCode settles the matter, and the payment's message isn't looked at. One that is no
  // number, such as "what", becomes UndefinedError and so still counts as an error.
  if (const Json* code = result.Find("errorCode")) {
    const std::optional<int> number = engine::ParseInt(code->ToText());
    return number ? SatoshiSystemError(*number) : SatoshiSystemError(SatoshiSystemErrorCode::UndefinedError);
  }
  SatoshiSystemError none(SatoshiSystemErrorCode::None);
  // The code stays 0 here, so HasError() is false; the payment changes the message and nothing
  // else.
  if (const Json* vuz = result.Find("vuz")) {
    const Json payment = engine::TryParseJson(vuz->ToText()).value_or(Json());
    const Json* message = payment.Find("message");
    none.SetMessage(message ? message->ToText() : "An error occurred, please try again.");
  }
  return none;
}

RequestResponse::RequestResponse(std::optional<Json> result) {
  if (!result || !result->IsObject()) return;
  // Has to come before the move below, which empties the result.
  serverError = ErrorOf(*result);
  responseArgs = std::move(result);
}

std::string RequestResponse::GetResponse(std::string_view key) const {
  if (!responseArgs) {
    kLog.Error("Unable to get " + std::string(key) + " as the request didn't complete.");
    return "";
  }
  // A key that is present but null gives "" without a log line, unlike a missing one.
  if (const Json* value = responseArgs->Find(key)) return value->IsNull() ? "" : value->ToText();
  kLog.Info("Unable to get {0} from returned data on PlayFab. Raw Data: {1}", key,
            WithoutPackets(responseArgs->Print()));
  return "";
}

std::optional<std::string> RequestResponse::TryGetResponse(std::string_view key) const {
  std::string text = GetResponse(key);
  return text.empty() ? std::nullopt : std::optional(std::move(text));
}

int ResponseHelper::SatsAlreadyCounted(const Json& answer) {
  const Json* sats = answer.Find("alreadyCounted");
  return sats ? engine::ParseInt(sats->ToText()).value_or(0) : 0;
}

bool ResponseHelper::IdMatches(const RequestResponse& response, const Request& request) {
  const std::optional<Request> echo = Request::FromJson(response.GetResponse("request"));
  return echo && echo->id == request.id;
}

void RetryResponse::Describe(engine::TypeOf<RetryResponse>& type) {
  type.Field("id", &RetryResponse::id)
      .Field("processed", &RetryResponse::processed)
      .Field("response", &RetryResponse::response);
}

void RetryResponseWrapper::Describe(engine::TypeOf<RetryResponseWrapper>& type) {
  type.Field("responses", &RetryResponseWrapper::responses);
}

void VuzDataResponseError::Describe(engine::TypeOf<VuzDataResponseError>& type) {
  type.Field("error", &VuzDataResponseError::error).Field("code", &VuzDataResponseError::code);
}

std::string WithoutPackets(std::string answer) {
  // Empties the list after each postData: "postData":[1,2] becomes "postData":[]. The search goes
  // on one character later, so that it doesn't find the same word again. Without a closing bracket
  // the rest of the text is cut.
  for (auto at = answer.find("postData"); at != answer.npos; at = answer.find("postData", at + 1)) {
    const std::size_t open = answer.find('[', at);
    if (open != answer.npos) answer.erase(open + 1, answer.find(']', open) - open - 1);
  }
  return answer;
}

}  // namespace Zorv::Security
