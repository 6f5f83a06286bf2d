/*
 * Runs a withdrawal as a routine: three preparations in turn, then the encrypted request, then a
 * wait for its answer or error. Each preparation gets a Step that server events pass or fail, and
 * the first failure ends the withdrawal before any payment is asked for. Failures up to the
 * sending go straight to the player through Abort or AbortForAddress, while the outcome of a sent
 * request goes to the callback. The stored request ties the two halves together: answers and
 * errors are matched against its id, and without it they are ignored.
 */
#include "game/sats/withdraw/server_withdraw_handler.h"

#include "engine/base/log.h"
#include "engine/time/time.h"
#include "engine/types/enums.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/sats/log_categories.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/requests/initial_status.h"
#include "game/sats/requests/ip_register_request.h"
#include "game/sats/requests/request_handlers.h"
#include "game/sats/requests/routine_instance.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/packet/post_data_encryption.h"
#include "game/sats/withdraw/packet/server_withdraw_request_data.h"
#include "game/sats/withdraw/screens/withdraw_loading_screen.h"
#include "game/sats/withdraw/vuz_error_handler.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"
#include "game/sats/withdraw/withdraw_timeout_handler.h"

namespace Game::Vuz {

using namespace Zorv::Security;

namespace {

using Code = SatoshiSystemErrorCode;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::ServerSatsLog> kLog;

constinit engine::Static<ServerWithdrawHandler> serverHandler;

// For a withdrawal that ends with no request under way. The callback isn't raised, so the loading
// screen has to be released here, before the dialog opens.
void Abort(Code code) {
  WithdrawLoadingScreen::Release();
  VuzErrorHandler::HandleErrorUsingCode(code);
}

// One thing that a withdrawal waits for. Only the first outcome counts, and its listeners end with it.
class Step : public engine::Trackable {
 public:
  // value_or keeps an outcome that is already set: after Pass, a later Fail leaves it true, and
  // after Fail, a later Pass leaves it false.
  void Pass() { passed = passed.value_or(true); }
  void Fail() { passed = passed.value_or(false); }
  bool HasPassed() const { return passed == true; }

  // Of those that were sent, for which the balance was too high.
  int satsAlreadyCounted = 0;

  // Silence is a failure: logged out, nothing is sent and nobody answers. An absence counts as a second.
  engine::Routine End() {
    // Each frame adds at most 1 second, so returning after a minute away uses up 1 of the 15
    // seconds and leaves the answer time to arrive.
    for (float waited = 0; !passed && waited < ServerWithdrawHandler::StepTimeoutSeconds;) {
      co_await engine::NextFrame{};
      waited += std::min(engine::Time::UnscaledDelta(), 1.f);
    }
    // Changes nothing if an outcome came in, and turns a wait that ran out into a failure.
    Fail();
  }

 private:
  std::optional<bool> passed;
};

// Passes at once if the starting balance has been exchanged already. Otherwise it listens before
// it sends, so that even an immediate answer is heard. Any error of the sats system fails this
// step, whichever request it belongs to.
void SendStartingBalance(Step& step) {
  if (InitialStatus::HasSentAndReceived()) return step.Pass();
  ServerRequestManager::InitCompleted() += {&step, &Step::Pass};
  SatoshiSystemErrorHandler::ErrorReceived() += {&step, &Step::Fail};
  ServerRequestManager::SetInitial(VuzManager::Satoshis());
}

void SendPendingCredits(Step& step) {
  const auto onAnswer = [&step](const RequestResponse& answer) {
    // The answer echoes the batch that was sent. Once acknowledged, it is taken off the list so
    // that the same credits aren't sent again.
    if (const auto batch = Request::FromJson(answer.GetResponse("request"))) AddBatchManager::RemoveLastSend(*batch);
    step.satsAlreadyCounted += ResponseHelper::SatsAlreadyCounted(*answer.responseArgs);
    step.Pass();
  };
  // Errors of all requests arrive here, and only one from an add request may fail the step. The
  // cast gives null for other handlers.
  const auto onError = [&step](const SatoshiSystemError&, const ServerRequestHandlerBase* handler,
                               const RequestResponse*) {
    if (dynamic_cast<const AddRequestHandler*>(handler)) step.Fail();
  };
  ServerRequestManager::AddCompleted() += {&step, onAnswer};
  // A skipped add is no failure: the withdrawal can go on without an answer to wait for.
  ServerRequestManager::AddSkipped() += {&step, &Step::Pass};
  SatoshiSystemErrorHandler::ErrorReceived() += {&step, onError};
  AddBatchManager::ForceSendAddRequests();
}

void RegisterAddress(Step& step) {
  IpRegisterRequest registration;
  registration.IpRegisterSuccess += {&step, &Step::Pass};
  registration.IpRegisterFailed += {&step, &Step::Fail};
  registration.RegisterUserIp();
}

void AbortForAddress() {
  engine::Log::Error("Ip Registration Failed");
  WithdrawLoadingScreen::Release();
  // A request that failed has told the player; one that was refused, or never made, has not.
  if (Zorv::NativeDialog::Dialog::IsDisplaying()) return;
  const SatoshiSystemError error(Code::IpRegistrationError);
  // Opens the dialog directly and so raises no ResponseHandled, unlike the errors that go through
  // Abort.
  VuzErrorHandler::Display(error.title, error.message);
}

}  // namespace

ServerWithdrawHandler& SatoshiWithdraw::ServerHandlerClass() { return *serverHandler; }

// The id and the retry flag must be stored before the routine starts, since it reads them from the
// members. The handle is kept so that Reset can stop the routine.
void ServerWithdrawHandler::Withdraw(int amount, std::string newTransactionId, bool asRetry) {
  transactionId = std::move(newTransactionId);
  isRetry = asRetry;
  withdrawRoutine = RoutineInstance::Instance()->StartRoutine(Co_Withdraw(amount));
}

void ServerWithdrawHandler::Reset() {
  // Stopped first, so that the routine can't go on to send a withdrawal after the rest has been
  // cleared.
  withdrawRoutine.Stop();
  StopListening();
  request.reset();
  callback.Clear();
}

engine::Routine ServerWithdrawHandler::Co_Withdraw(int amount) {
  struct Preparation {
    void (*begin)(Step&);
    void (*abort)();
  };
  // The order matters, as they run one after the other, and each is paired with what tells the
  // player of its failure.
  const Preparation preparations[] = {
      {&SendStartingBalance, [] { Abort(Code::GeneralError); }},
      {&SendPendingCredits, [] { Abort(Code::PreWithdrawAddFailed); }},
      {&RegisterAddress, &AbortForAddress},
  };
  // Read once, before the steps, and then lowered by what the server had already counted. With 500
  // in the wallet and 120 already counted, 380 remain.
  int balance = VuzManager::Satoshis();
  for (const Preparation& preparation : preparations) {
    // Made anew for each preparation. Its listeners point at it, and they end with it before the
    // next one begins.
    Step step;
    preparation.begin(step);
    co_await step.End();
    if (!step.HasPassed()) co_return preparation.abort();
    balance -= step.satsAlreadyCounted;
  }
  // A new withdrawal shrinks to what is left: 500 asked with 380 remaining becomes 380, and with 0
  // remaining it is aborted. A retry keeps its amount, because it has to repeat the earlier
  // withdrawal.
  if (!isRetry && balance < amount) {
    if (balance < 1) co_return Abort(Code::NotEnoughSatsOnServer);
    amount = balance;
    // The amount has changed, so the remembered data must follow, or a later retry would ask for a
    // different sum.
    VuzPostWithdrawalStateHandler::SetLastWithdrawalData({amount, transactionId});
  }
  SendWithdrawal(amount);
}

void ServerWithdrawHandler::SendWithdrawal(int amount) {
  // The withdrawal to repeat was decided meanwhile. Sent now, it would be a new one.
  if (isRetry && VuzPostWithdrawalStateHandler::LastPostWithdrawalState() == PostWithdrawalState::SyncedWithServer) {
    return WithdrawLoadingScreen::Release();
  }

  const auto record = ServerWithdrawRequestData::Create(amount, transactionId);
  kLog.Info(record.ToJsonWithoutToken());
  kLog.Info("Withdrawal request with gamerTagId: " + record.gamerTagId);
  const std::optional<std::string> packet = PostDataEncryption::EncryptPostData(record.ToJson());
  if (!packet) return Abort(Code::GeneralError);

  ServerRequestManager::SetLastPostData(record.ToJson());
  // Listeners and time-out are set up before the request goes out, so that nothing raised while
  // sending is missed.
  ListenToWithdraw();
  WithdrawTimeoutHandler::ResetTimeoutSetup();
  request = ServerRequestManager::SendWithdrawRequest(amount, engine::Bytes(packet->begin(), packet->end()),
                                                      VuzManager::Satoshis(), isRetry);
  // The time-out watches only a request that has really left, which makes it the test of whether
  // sending worked.
  if (WithdrawTimeoutHandler::IsWatching()) return;
  StopListening();  // It didn't leave.
  Abort(Code::GeneralError);
}

// A retry can come here with the listeners of the timed-out attempt still on, so they are renewed,
// not added a second time.
void ServerWithdrawHandler::ListenToWithdraw() {
  ServerRequestManager::WithdrawCompleted().Resubscribe({this, &ServerWithdrawHandler::OnAnswer});
  SatoshiSystemErrorHandler::ErrorReceived().Resubscribe({this, &ServerWithdrawHandler::OnError});
}

void ServerWithdrawHandler::StopListening() {
  ServerRequestManager::WithdrawCompleted() -= {this, &ServerWithdrawHandler::OnAnswer};
  SatoshiSystemErrorHandler::ErrorReceived() -= {this, &ServerWithdrawHandler::OnError};
}

void ServerWithdrawHandler::OnAnswer(const RequestResponse& answer) {
  if (!request) return;
  // Neither line has the packet, which the answer echoes and which holds the token.
  kLog.Info("RESPONSE: " + answer.GetResponse("vuz"));
  kLog.Info("REQUEST: " + request->id);
  // An answer to another request is passed over, and the listeners stay on for the right one.
  if (ResponseHelper::IdMatches(answer, *request)) Deliver(WithdrawHelper::ResultOfAnswer(answer));
}

void ServerWithdrawHandler::OnError(const SatoshiSystemError& error, const ServerRequestHandlerBase* handler,
                                    const RequestResponse* answer) {
  // The event carries errors of other requests too, and those must not end this withdrawal.
  if (!request || handler->ClientRequestId() != request->id) return;
  kLog.Info(error.errorCode ? engine::EnumName(*error.errorCode)
                            : std::to_string(error.ErrorCode()) + " (no enum code found)");
  kLog.Info(error.message);
  // The backend may yet pay: the time-out asks again.
  if (error.Is(Code::PlayFabErrorHttpRequestTimeout) && !WithdrawTimeoutHandler::HasProcessed()) return;
  Deliver(WithdrawHelper::ResultOfError(error, answer, request->isRetry));
}

// The listeners go first, so one request gives one result. Stopping them after the callback would
// also cut off a withdrawal that a handler had just begun. The flag is set only while the handlers
// run.
void ServerWithdrawHandler::Deliver(const ActionResponse& result) {
  StopListening();
  isDeliveringResult = true;
  callback.RaiseGuarded(result);
  isDeliveringResult = false;
}

}  // namespace Game::Vuz
