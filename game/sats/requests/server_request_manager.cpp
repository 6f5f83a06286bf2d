/*
 * Turns sats requests into calls of backend functions. A starting balance, a batch of credits or a
 * withdrawal is first stored as a receipt, and goes on only if the player is logged in. Send then
 * pairs it with the handler for its kind, and CommitAndCall saves the game before the call leaves,
 * so that a kill can't lose what the backend was told. Answers and errors both end in that
 * handler. Log updates and batched re-sends add no receipt here, but pass through the same commit.
 */
#include "game/sats/requests/server_request_manager.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/sats/log_categories.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/requests/initial_status.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/request_handlers.h"
#include "game/sats/requests/retry_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"
#include "game/save/save_manager.h"

namespace Zorv::Security {
namespace {

using Authentication::AuthenticationController;
using Game::Vuz::VuzManager;
using Timing::TimeCallbackHandler;
using Manager = ServerRequestManager;
using RequestPtr = Manager::RequestPtr;
using HandlerPtr = std::shared_ptr<ServerRequestHandlerBase>;

// Every line logged through this carries the category of the sats client.
constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

constexpr std::size_t kMostRequestsInBatch = 3;
// Longer than the withdraw time-out waits after any of its sendings.
constexpr float kWithdrawalUnderWaySeconds = 30;

// By RequestType.
constexpr std::string_view kFunctionNames[] = {
    RequestFunctionNames::InitialSatsFunctionName, RequestFunctionNames::AddSatsFunctionName,
    RequestFunctionNames::RemoveSatsFunctionName,  RequestFunctionNames::WithdrawCheckFunctionName,
    RequestFunctionNames::GetSatsFunctionName,     RequestFunctionNames::UpdateLogFunctionName,
};

// Shared by all sends of this run. The time stays empty until the first withdrawal is sent, and
// nothing here clears it afterwards.
struct State {
  std::string lastPostData;
  std::optional<float> withdrawalSentAt;
};
constinit engine::Static<State> state;

// Adds members to the finished JSON text just before its closing brace, so the text must be an
// object that has at least one member. {"id":"a"} becomes {"id":"a","devicePlatform":"android"}.
std::string ArgumentText(RequestType type, const Request& request) {
  std::string text = request.ToJson();
  text.insert(text.size() - 1, R"(,"devicePlatform":"android")");
  // The last character is still the closing brace after the first insertion, so the second one
  // goes in the same way.
  if (type == RequestType::Remove && Debugging::EnvironmentDetection::BuildTargetIsDevelopment()) {
    text.insert(text.size() - 1, R"(,"isZorvDev":true)");
  }
  return text;
}

// What the backend learns, the phone must still know after a kill.
void CommitAndCall(std::string_view function, const std::string& argument, const HandlerPtr& handler) {
  // If the save fails, nothing is sent. The handler hears of an unavailable service one frame
  // later, because callers rely on no answer coming while they are still inside the send.
  if (!Save::SaveManager::CommitNow()) {
    constexpr auto failure = static_cast<int>(engine::BackendErrorCode::ServiceUnavailable);
    return TimeCallbackHandler::CallbackNextFrame([handler] { handler->OnErrorReceived(failure); });
  }
  AuthenticationController::ExecuteServerFunction(
      {.FunctionName = std::string(function), .FunctionParameter = argument, .GeneratePlayStreamEvent = true},
      [handler](const engine::Backend::FunctionAnswer& answer) {
        // A function that broke off on the backend also arrives here, with its script error beside
        // the result. The handler has to look at both, as the function may have done part of its
        // work.
        handler->OnRequestCompleted({RequestResponse(answer.FunctionResult), answer.ScriptError});
      },
      [handler](const engine::BackendError& error) { handler->OnErrorReceived(error.Number()); });
}

// The type picks the function name by its position, so the order of the table and that of the enum
// must stay the same.
template <class Handler>
void Send(RequestType type, const RequestPtr& request) {
  const auto index = static_cast<std::size_t>(type);
  // A type beyond the table ends here: no call, no change to the initial status and no
  // RequestMade.
  if (index >= std::size(kFunctionNames)) return kLog.Error("Couldn't get function name for request!");
  // The argument is fixed as text now, while the handler shares the request itself. A later change
  // to the request reaches the handler but not the text being sent.
  const auto call = [function = kFunctionNames[index], argument = ArgumentText(type, *request),
                     handler = std::make_shared<Handler>(request)] { CommitAndCall(function, argument, handler); };

  // A batch fills up in the middle of granting a reward. A commit here would hold the sats, but not yet that the reward
  // is claimed. Another save may take the place of this one meanwhile, and the credits go along without their batch.
  const auto callIfKept = [call, id = request->id] {
    // Looked up by id when the frame has come, not when the batch was made. If the receipt is gone
    // by then, the batch must not be sent.
    if (ReceiptHandler::Receipts().contains(id)) call();
  };
  type == RequestType::Add ? TimeCallbackHandler::CallbackNextFrame(callIfKept) : call();

  // Registering after the call works only because no answer comes inside a send. Otherwise the
  // answer would be handled before the request counted as sent.
  if (type == RequestType::Initial) InitialStatus::RegisterAsSent();
  Manager::RequestMade().Raise(type, request);
}

// True when it may be sent now.
bool Store(const Request& request, engine::Event<RequestResponse>& completed, const Manager::Callback& callback) {
  // The receipt is added whether or not the player is logged in. A false result therefore means
  // kept for later, not lost.
  if (callback) completed.Resubscribe(callback);
  ReceiptHandler::AddReceipt(request);
  return AuthenticationController::IsAuthenticated();
}

// Rebuilds the credits from their receipts and puts the withdrawal last, so with credits A and B
// and withdrawal W the queue gets A, B, W. Without open credits nothing is queued. The caller
// sends the withdrawal at once in either case.
void QueueBehindOpenCredits(const RequestPtr& withdrawal) {
  if (!ReceiptHandler::HasAnyNotProcessedOfType(RequestKinds::Add)) return;
  for (const Receipt& credit : ReceiptHandler::GetReceiptsOfType(RequestKinds::Add)) {
    RequestQueueHandler::Queue(std::make_shared<Request>(credit.ToRequest().value()));
  }
  RequestQueueHandler::Queue(withdrawal);
}

}  // namespace

int UserClientData::Satoshi() { return VuzManager::Instance() ? VuzManager::Satoshis() : 0; }
void UserClientData::SetSatoshi(int value) { VuzManager::SetSatoshis(value); }

// The sats still waiting in the batch will arrive as credits, so they are taken off to avoid
// counting them twice. Of 30 sats with 12 unsent, 18 are sent as the start; of 5 with 12 unsent, 0
// and not -7.
RequestPtr Manager::SetInitial(int amount, const Callback& callback) {
  if (InitialStatus::WaitingForResponse() || InitialStatus::HasSentAndReceived()) {
    kLog.Info("[InitialStatus]: Initial request blocked as one is active or already processed.");
    return nullptr;
  }
  // One ledger has these sats already. Told of them, that of another account would pay them again.
  if (ReceiptHandler::WasAnyEverProcessed()) return SendInitialSats(0, callback);
  return SendInitialSats(std::max(amount - AddBatchManager::UnsentSats(), 0), callback);
}

// The starting sats serve both as the amount, in text, and as the balance on the record.
RequestPtr Manager::SendInitialSats(int startingSats, const Callback& callback) {
  return SendInitialSats(std::make_shared<Request>(RequestKinds::Initial, std::to_string(startingSats), startingSats),
                         callback);
}

// Takes a finished request and keeps its id, so a stored one can be sent again as the same
// request.
RequestPtr Manager::SendInitialSats(RequestPtr request, const Callback& callback) {
  if (Store(*request, InitCompleted(), callback)) Send<InitialRequestHandler>(RequestType::Initial, request);
  return request;
}

// Sends nothing itself. The credit goes to the batch manager, carrying the balance as it stands at
// this call. A given id replaces the new one, so a credit that was recorded before can keep its
// identity.
void Manager::Add(int amount, std::string source, const std::string& creditId) {
  Request credit(RequestKinds::Add, std::to_string(amount), std::move(source), UserClientData::Satoshi());
  if (!creditId.empty()) credit.id = creditId;
  AddBatchManager::AddRequestToBatch(credit);
}

RequestPtr Manager::SendSatsAddition(const AddRequestBatchContainer& batch, const Callback& callback) {
  // Checked before anything is stored, so an empty batch leaves no receipt behind.
  if (!batch.HasAnyToSend()) {
    AddSkipped().Raise();
    return nullptr;
  }
  // The whole batch travels as the JSON amount of one request, so a single receipt and a single
  // answer cover all its credits.
  auto request = std::make_shared<Request>(RequestKinds::Add, batch.ToJson(), UserClientData::Satoshi());
  if (Store(*request, AddCompleted(), callback)) Send<AddRequestHandler>(RequestType::Add, request);
  return request;
}

RequestPtr Manager::SendWithdrawRequest(int amount, engine::Bytes postData, int totalSats, bool isRetry,
                                        const Callback& callback) {
  auto request =
      std::make_shared<Request>(RequestKinds::Withdraw, std::to_string(amount), totalSats, std::move(postData));
  request->isRetry = isRetry;
  // For 0 or less the request is returned without a receipt or a sending. A result that isn't null
  // is therefore no proof that anything left.
  return amount > 0 ? SendWithdrawRequest(request, callback) : request;
}

RequestPtr Manager::SendWithdrawRequest(RequestPtr request, const Callback& callback) {
  // The receipt is already stored here, but nothing is queued and no withdrawal counts as under
  // way.
  if (!Store(*request, WithdrawCompleted(), callback)) {
    kLog.Error("Not Authenticated");
    return request;
  }
  // The queue, the request id and the time are all set before the sending, so that they are in
  // place whenever its answer arrives.
  QueueBehindOpenCredits(request);
  Game::Vuz::VuzBasicWithdrawalData::SetRequestId(request->id);
  state->withdrawalSentAt = engine::Time::UnscaledNow();
  Send<WithdrawRequestHandler>(RequestType::Remove, request);
  return request;
}

const std::string& Manager::LastPostData() { return state->lastPostData; }
void Manager::SetLastPostData(std::string json) { state->lastPostData = std::move(json); }

bool Manager::IsWithdrawalUnderWay() {
  // Sent at second 100, a withdrawal is under way until just before second 130. An answer doesn't
  // shorten this, and a new sending starts it afresh. Unscaled time keeps it independent of the
  // speed of the game.
  return state->withdrawalSentAt && engine::Time::UnscaledNow() - *state->withdrawalSentAt < kWithdrawalUnderWaySeconds;
}

RequestPtr Manager::SendUpdateLog(const std::vector<std::string>& requestIds) {
  if (requestIds.empty()) return nullptr;
  // The ids go out as one text, such as "a,b". No receipt is added, so while the player is logged
  // out the record just comes back unsent.
  auto request =
      std::make_shared<Request>(RequestKinds::UpdateLog, engine::Join(requestIds, ","), UserClientData::Satoshi());
  if (AuthenticationController::IsAuthenticated()) Send<ProcessedReceiptsHandler>(RequestType::UpdateLog, request);
  return request;
}

void Manager::SendRetryRequest(RetryRequestData batch) {
  if (!AuthenticationController::IsAuthenticated() || batch.requests.empty()) return;
  // Cut down before both the text and the handler are made, so the handler deals only with
  // requests that really left. Of five, the first three go; of two, both.
  batch.requests.resize(std::min(batch.requests.size(), kMostRequestsInBatch));
  for (Request& request : batch.requests) {
    // Only withdrawals need their packet, so the other kinds travel without one.
    if (request.type != RequestKinds::Withdraw) request.postData.clear();
  }
  CommitAndCall(RequestFunctionNames::BatchedRequestHandlerFunctionName, batch.ToJson(),
                std::make_shared<RetryRequestHandler>(batch));
  RequestMade().Raise(RequestType::BatchedRetry, nullptr);
}

}  // namespace Zorv::Security
