/*
 * Takes the backend's answers and decides what becomes of each receipt: marked as processed,
 * queued for another try or left open. The handlers for single requests look first for a call that
 * broke off or gave nothing, as that settles nothing, and then for an error in the answer. The
 * answer to a retry batch is judged record by record instead. Where an answer puts the balance in
 * doubt, LedgerCount is asked to bring it in line.
 */
#include "game/sats/requests/request_handlers.h"

#include <algorithm>

#include "engine/json/plain_record.h"
#include "engine/json/try_parse.h"
#include "engine/text/values.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/sats/requests/initial_status.h"
#include "game/sats/requests/ledger_count.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/retry_handler.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/withdraw/action_response.h"
#include "game/sats/withdraw/vuz_error_handler.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"

namespace Zorv::Security {
namespace {

using engine::Json;
using Lifecycle::SceneHelper::GetComponentsInAllScenes;
using Code = SatoshiSystemErrorCode;
using Errors = SatoshiSystemErrorHandler;

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

void LogStep(std::string_view kind, const std::string& id, std::string_view step) {
  kLog.Info(std::string(kind) + " | " + id + " | " + std::string(step));
}

// Raises ErrorReceived and logs the cause. `response` is null when the call failed, or broke off
// without an answer, so listeners must check it before use.
void Report(const SatoshiSystemError& error, const ServerRequestHandlerBase& handler, const RequestResponse* response,
            std::string_view cause) {
  // A listener's fault must not keep a receipt from being marked.
  Errors::ErrorReceived().RaiseGuarded(error, &handler, response);
  LogStep("Request", handler.ClientRequestId(), cause);
}

// The function broke off or gave nothing: it has said neither yes nor no.
bool ReportMissingAnswer(const ServerRequestHandlerBase& handler, const CompletedCall& call) {
  // The order matters: a function that broke off is reported as that, and a missing response only
  // when there was no such error. One call never gives both reports.
  return Errors::OnResponseHandlePlayFabError(handler, call) || Errors::HandleNoResponse(handler, call.response);
}

// The mark keeps the receipt from being sent again later, and the removal takes the request out of
// the retries that already wait. Either alone would let it go out once more.
void Finish(const Request& request) {
  ReceiptHandler::LogAsProcessed(request.id);
  RetryHandler::TryRemove(request);
}

int SatsPaid(const RequestResponse& answer, const Request& withdrawal) {
  return WithdrawHelper::ResultOfAnswer(answer).WithdrawnSats(engine::ParseInt(withdrawal.value).value_or(0));
}

bool TellsOfSuccess(const RequestResponse& answer) {
  if (!answer.HasResponse()) return false;
  // Already processed means that an earlier sending of this id got through, so it counts as
  // success although it comes as an error.
  if (answer.Error()->Is(Code::VuzErrorAlreadyProcessedRequest)) return true;
  const Json* wasSuccessful = answer.responseArgs->Find("wasSuccessful");
  return wasSuccessful && engine::ParseBool(wasSuccessful->ToText()) == true;
}

// True when the request was a withdrawal that hadn't been deducted yet.
bool SettlePaid(const std::string& requestId, const RequestResponse& answer) {
  const auto receipt = ReceiptHandler::Receipts().find(requestId);
  // A marked receipt gives false, so this has to run before LogAsProcessed for the same id.
  // Otherwise a paid withdrawal would stay on the balance.
  if (receipt == ReceiptHandler::Receipts().end() || receipt->second.processed) return false;
  const std::optional<Request> request = Request::FromJson(receipt->second.json);
  if (!request || request->type != RequestKinds::Withdraw) return false;
  return ReceiptHandler::SettleWithdrawal(requestId, SatsPaid(answer, *request));
}

void TellOfLateDeduction() { Game::Vuz::VuzErrorHandler::HandleErrorUsingCode(Code::WithdrawalNotProcessedClientSide); }

std::vector<RetryResponse> ReadResponses(const std::string& text) {
  try {
    return engine::FromPlainJson<RetryResponseWrapper>(text).responses;
  } catch (const engine::Error&) {
    // An unreadable list counts as empty. No receipt is marked then, and the records stay open for
    // a later sending.
    return {};
  }
}

}  // namespace

// Null for a batch. The handlers of single requests use the result unchecked, so they must be
// built with a single request.
std::shared_ptr<Request> ServerRequestHandlerBase::ClientRequest() const {
  const auto* single = std::get_if<std::shared_ptr<Request>>(&clientRequest);
  return single ? *single : nullptr;
}

// For a batch this is the id of the batch, not of a record in it, and no receipt is found under
// it.
const std::string& ServerRequestHandlerBase::ClientRequestId() const {
  const auto* batch = std::get_if<RetryRequestData>(&clientRequest);
  return batch ? batch->id : std::get<std::shared_ptr<Request>>(clientRequest)->id;
}

void AddRequestHandler::OnRequestCompleted(const CompletedCall& call) {
  const Request& request = *ClientRequest();
  LogStep("Add Request", request.id, "Response Received");
  // Nothing is queued here. The receipt stays open, and ReceiptCleanup hands it to RetryHandler in
  // one of its rounds.
  if (ReportMissingAnswer(*this, call)) return;
  if (Errors::HandleCustomError(*this, call.response)) {
    // Other refusals leave the receipt open. A record keeps the iteration it was built with, so
    // this one would only be refused again, and is closed.
    if (!call.response.Error()->Is(Code::InvalidIteration)) return;
    LogStep("Add Request", request.id, "Logged As Processed as invalid iteration on client side.");
    return Finish(request);
  }

  ServerRequestManager::AddCompleted().RaiseGuarded(call.response);
  for (auto* listener : GetComponentsInAllScenes<IServerAddResponseListener>()) {
    listener->OnAddRequestProcessed(call.response);
  }
  const std::optional<bool> wasSuccessful = engine::ParseBool(call.response.GetResponse("wasSuccessful"));
  // A value that is no bool says neither yes nor no, so the receipt is neither closed nor queued.
  if (!wasSuccessful) return;
  LogStep("Add Request", request.id, *wasSuccessful ? "Logged As Processed" : "Will Retry Request");
  *wasSuccessful ? Finish(request) : RetryHandler::TryAdd(request);
  // Comes after Finish, because LedgerCount doesn't ask while any receipt is open. If the backend
  // had counted some sats already, the balance here may not match.
  if (ResponseHelper::SatsAlreadyCounted(*call.response.responseArgs) > 0) LedgerCount::Ask();
  RequestQueueHandler::TryProcessNextInQueue();
}

void AddRequestHandler::OnErrorReceived(int backendErrorCode) {
  Errors::OnErrorHandlePlayFabError(*this, backendErrorCode);
  RetryHandler::TryAdd(*ClientRequest());
}

void InitialRequestHandler::OnRequestCompleted(const CompletedCall& call) {
  const Request& request = *ClientRequest();
  LogStep("Init Request", request.id, "Response Received");
  if (ReportMissingAnswer(*this, call)) return;
  // With these two codes there is nothing left to set, so they pass as success. Were the receipt
  // left open, HasSentAndReceived would stay false and LedgerCount would never get to its
  // question.
  if (Errors::HandleCustomError(*this, call.response, {Code::SatsAlreadySetOnServer, Code::StartingValueWasZero}))
    return;

  ServerRequestManager::InitCompleted().RaiseGuarded(call.response);
  Finish(request);
  LogStep("Init Request", request.id, "Logged As Processed");
  InitialStatus::TryRegisterAsReceived();
}

void InitialRequestHandler::OnErrorReceived(int backendErrorCode) {
  Errors::OnErrorHandlePlayFabError(*this, backendErrorCode);
  RetryHandler::TryAdd(*ClientRequest());
}

void WithdrawRequestHandler::OnRequestCompleted(const CompletedCall& call) {
  const Request& request = *ClientRequest();
  LogStep("Withdraw Request", request.id, "Response Received");
  LogStep("Withdraw Request", request.id, "Logged As Processed");
  // The function may have paid before it broke off: the receipt stays open until the backend says.
  if (ReportMissingAnswer(*this, call)) return;

  // Listeners hear only of an answer without an error. They come before the settling below, so
  // that the wallet has its chance first and the late notice appears only if it didn't take it.
  if (!Errors::HandleCustomError(*this, call.response)) {
    ServerRequestManager::WithdrawCompleted().RaiseGuarded(call.response);
    kLog.Info("Action Invoked.");
    for (auto* listener : GetComponentsInAllScenes<IServerWithdrawResponseListener>()) {
      listener->OnWithdrawRequestProcessed(call.response);
    }
  }

  // Three ways lead on from here. A paid withdrawal is settled and closed, also when the answer is
  // the error that it was already processed. One refused at its first sending is closed without a
  // deduction, and one refused as a retry stays open.
  if (!call.response.HasError() || TellsOfSuccess(call.response)) {
    // The wallet has settled it by now, unless it had stopped listening.
    if (ReceiptHandler::SettleWithdrawal(request.id, SatsPaid(call.response, request))) TellOfLateDeduction();
  } else if (request.isRetry) {
    return;  // Only this sending was refused. Another may still be on its way, and be paid.
  }
  Finish(request);
}

void WithdrawRequestHandler::OnErrorReceived(int backendErrorCode) {
  // Unlike an add, it isn't queued at once: the call may have arrived and been paid. The open
  // receipt is sent again by ReceiptCleanup when no withdrawal is under way.
  Errors::OnErrorHandlePlayFabError(*this, backendErrorCode);
}

void ProcessedReceiptsHandler::OnRequestCompleted(const CompletedCall& call) {
  const Request& request = *ClientRequest();
  LogStep("Log Request", request.id, "Logged As Processed");
  if (Errors::OnResponseHandlePlayFabError(*this, call)) return RetryHandler::TryAdd(request);
  if (!call.response.HasResponse()) return;
  const Json ids = engine::TryParseJson(call.response.GetResponse("alreadyProcessed")).value_or(Json());
  // Without a list the backend has confirmed nothing, so all receipts stay, the processed ones
  // too.
  if (!ids.IsList()) return;

  // The marking has to come before the removal, which drops only marked receipts. Ids that this
  // save doesn't know are passed over.
  for (const Json& id : ids.Items()) {
    LogStep("Log Request", request.id, "Logged As Processed");
    const auto receipt = ReceiptHandler::Receipts().find(id.ToText());
    if (receipt != ReceiptHandler::Receipts().end()) receipt->second.processed = true;
  }
  ReceiptHandler::RemoveAllProcessedReceipt();
  ServerRequestManager::ReceiptsProcessed().RaiseGuarded();
  RetryHandler::TryRemove(request);
}

void ProcessedReceiptsHandler::OnErrorReceived(int backendErrorCode) {
  Errors::OnErrorHandlePlayFabError(*this, backendErrorCode);
  RetryHandler::TryAdd(*ClientRequest());
}

void RetryRequestHandler::OnRequestCompleted(const CompletedCall& call) {
  if (Errors::OnResponseHandlePlayFabError(*this, call)) return;
  ServerRequestManager::RetryCompleted().RaiseGuarded(call.response);
  if (!call.response.HasResponse()) return;
  // The answer holds a bare list, but the parser wants an object with a named field: [..] becomes
  // {"responses":[..]}.
  const std::string text = "{\"responses\":" + call.response.GetResponse("responses") + "}";
  kLog.Info(WithoutPackets(text));

  // Both are gathered in the loop and acted on after it. Three late payments in one batch give one
  // notice, and the ledger is asked once, when the decided receipts are already marked.
  bool hasDeducted = false;
  bool isBalanceInDoubt = false;
  for (const RetryResponse& retried : ReadResponses(text)) {
    const RequestResponse answer(engine::TryParseJson(retried.response));
    const bool isAccepted = TellsOfSuccess(answer);
    // `|=` calls SettlePaid for each accepted record. With `||` the second paid withdrawal of a
    // batch would be skipped and never deducted.
    if (isAccepted) hasDeducted |= SettlePaid(retried.id, answer);
    // What the backend hasn't processed keeps its open receipt and its place among the retries.
    if (!retried.processed) continue;
    // A refused record may already be in the balance here, hence the doubt. `||` also keeps
    // responseArgs from being read unless the answer was accepted, which proves that there is one.
    isBalanceInDoubt |= !isAccepted || ResponseHelper::SatsAlreadyCounted(*answer.responseArgs) > 0;
    ReceiptHandler::LogAsProcessed(retried.id);
    RetryHandler::TryRemove(retried.id);
    Game::Vuz::VuzPostWithdrawalStateHandler::NoteDecided(retried.id);
  }
  if (hasDeducted) TellOfLateDeduction();
  if (isBalanceInDoubt) LedgerCount::Ask();
}

void RetryRequestHandler::OnErrorReceived(int backendErrorCode) {
  // The records needn't be queued here, since each still has its own open receipt from which it is
  // sent again.
  Errors::OnErrorHandlePlayFabError(*this, backendErrorCode);
}

void SatoshiSystemErrorHandler::OnErrorHandlePlayFabError(const Handler& handler, int backendErrorCode) {
  Report(SatoshiSystemError(SatoshiSystemErrorCodeHandler::ToSatoshiSystemCode(backendErrorCode)), handler, nullptr,
         "Error Catch (A - Playfab Error)");
}

// True when the function itself broke off, and the caller should then stop. An answer that came
// all the same goes along to the listeners.
bool SatoshiSystemErrorHandler::OnResponseHandlePlayFabError(const Handler& handler, const CompletedCall& call) {
  if (!call.scriptError) return false;
  Report(SatoshiSystemError(SatoshiSystemErrorCodeHandler::PlayFab_GetSpecificErrorCode(*call.scriptError)), handler,
         call.response.HasResponse() ? &call.response : nullptr, "Error Catch (A - Playfab Error)");
  return true;
}

bool SatoshiSystemErrorHandler::HandleNoResponse(const Handler& handler, const RequestResponse& response) {
  if (response.HasResponse()) return false;
  Report(SatoshiSystemError(Code::NoResponseFromServer), handler, &response,
         "Error Catch (B - No Response From Server)");
  return true;
}

// True tells the caller to treat the answer as a refusal. A code in `ignored` is neither reported
// nor counted as one, so the caller goes on as after a success.
bool SatoshiSystemErrorHandler::HandleCustomError(const Handler& handler, const RequestResponse& response,
                                                  std::initializer_list<SatoshiSystemErrorCode> ignored) {
  if (!response.HasError()) return false;
  const SatoshiSystemError& error = *response.Error();
  if (std::ranges::any_of(ignored, [&](Code code) { return error.Is(code); })) return false;
  Report(error, handler, &response, "Error Catch (D - Custom Error)");
  // This code is reported like the others but gives false, so the caller doesn't take it for a
  // refusal by the backend.
  return !error.Is(Code::NoResponseFromServer);
}

}  // namespace Zorv::Security
