/*
 * Turns the backend's answer to a withdraw request into the one ActionResponse that the wallet
 * reads. An answer without an error goes through ResultOfAnswer, a failed call or a refusal
 * through ResultOfError; both take the payment service's part from the "vuz" member. Missing
 * members become null and then empty text, so the readers can chain lookups without checking each
 * step. How many sats were paid is worked out later, by WithdrawnSats.
 */
#include "game/sats/withdraw/action_response.h"

#include <cmath>

#include "engine/json/try_parse.h"
#include "engine/math/scalar.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"

using engine::Json;
using namespace Zorv::Security;

namespace {

using enum SatoshiSystemErrorCode;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::ServerSatsLog> kLog;

Json Member(const Json& json, std::string_view name) {
  const Json* member = json.Find(name);
  return member ? *member : Json();
}

std::string TextOf(const Json& json) { return json.IsNull() ? "" : json.ToText(); }

Json PaymentAnswer(const RequestResponse* answer) {
  return answer && answer->HasResponse() ? engine::TryParseJson(answer->GetResponse("vuz")).value_or(Json()) : Json();
}

void ReadRetainedSats(const RequestResponse& answer, ActionResponse& result) {
  // Without the member the result keeps its 0, which WithdrawnSats takes as nothing kept back.
  if (!answer.HasResponse() || !answer.responseArgs->Find("retainedSats")) return;
  result.retainedSats = engine::ParseInt(answer.GetResponse("retainedSats")).value_or(0);
  kLog.Info("[Retained]: " + std::to_string(result.retainedSats));
}

void ReadRefusal(const Json& vuz, ActionResponse& result) {
  const Json data = Member(vuz, "data");
  // An empty data object says nothing, so the message beside it is used instead. If that is
  // missing too, the backend's own error message stays.
  if (data.IsObject() && !data.Members().empty()) {
    result.type = TextOf(Member(data, "type"));
    result.response = TextOf(Member(data, "message"));
    result.data = TextOf(Member(data, "data"));
    return;
  }
  if (vuz.Find("message")) result.response = TextOf(Member(vuz, "message"));
  result.response = engine::Replace(result.response, "Error: ", "");
}

}  // namespace

int ActionResponse::WithdrawnSats(int requested) const {
  // What was kept back outranks the amount: 100 requested with 30 retained gives 70, whatever the
  // amount says.
  if (retainedSats > 0) return requested - retainedSats;
  const std::optional<float> millisats = engine::ParseFloat(amount);
  // Amounts are in millisats, so "42000" gives 42. Text that is no finite number falls back to the
  // request.
  return millisats && std::isfinite(*millisats) ? engine::RoundToInt(*millisats / 1000.f) : requested;
}

ActionResponse WithdrawHelper::GenerateResponse(const Json& vuz) {
  ActionResponse result;
  Json payment = Member(vuz, "data");
  // Taken before the "tx" level is unwrapped, so data keeps the whole payment while type, response
  // and amount come from the inner one.
  result.data = TextOf(payment);
  if (payment.Find("tx")) {
    payment = Member(payment, "tx");
    const Json success = Member(payment, "success");
    // Gives the inner payment an error flag opposite to its success, unless it brings its own; the
    // response text below then contains it.
    if (success.IsBool() && !payment.Find("error")) payment.Set("error", !success.AsBool());
  }
  result.type = TextOf(Member(payment, "type"));
  result.response = TextOf(payment);
  result.amount = TextOf(Member(Member(payment, "data"), "amount"));
  kLog.Info("AMOUNT: " + result.amount);
  return result;
}

ActionResponse WithdrawHelper::ResultOfAnswer(const RequestResponse& answer) {
  ActionResponse result = GenerateResponse(PaymentAnswer(&answer));
  ReadRetainedSats(answer, result);
  return result;
}

ActionResponse WithdrawHelper::ResultOfError(const SatoshiSystemError& error, const RequestResponse* answer,
                                             bool wasRetry) {
  const Json vuz = PaymentAnswer(answer);
  ActionResponse result;
  // On a retry this error means that the first request went through, so its payment is read as a
  // success. On a first attempt it stays an error.
  if (answer && wasRetry && error.Is(VuzErrorAlreadyProcessedRequest)) {
    if (vuz.Find("data")) {
      result = GenerateResponse(vuz);
    } else {
      result.response = TextOf(vuz);
    }
    ReadRetainedSats(*answer, result);
    return result;
  }
  result.error = true;
  result.responseCode = error.ErrorCode();
  result.response = error.message;
  result.satoshiSystemError = error;
  if (answer && (error.Is(VuzError) || error.Is(VuzErrorMessageOnly) || error.Is(VuzErrorAlreadyProcessedRequest))) {
    ReadRefusal(vuz, result);
  }
  return result;
}
