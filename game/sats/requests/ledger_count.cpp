/*
 * One routine gets the open records to the backend, then asks for its count and hands the sum to
 * the wallet. Ask starts it, after a login, a completed reset or an answer with an error, and
 * stops the one before. Each question holds its own answer and a mark that is set when another
 * request goes out meanwhile; a marked answer is thrown away and the round begins again.
 */
#include "game/sats/requests/ledger_count.h"

#include "engine/loop/hooks.h"
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/requests/initial_status.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/request_handlers.h"
#include "game/sats/requests/routine_instance.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Zorv::Security {
namespace {

using Authentication::AuthenticationController;
using Game::Vuz::VuzManager;
using Manager = ServerRequestManager;

constexpr double kSecondsBetweenLooks = 1;
constexpr float kSecondsToNextTry = 15;

struct State {
  engine::RoutineHandle counting;
};
constinit engine::Static<State> state;

// Shared by Count and the answer's callback, because an answer may come after Count has given up.
// It then fills a question that nobody reads, and can't be taken for the answer to a newer one.
struct Question : engine::Trackable {
  // What the ledger is told while it counts may be in the count or not.
  Question() {
    Manager::RequestMade() += {this, [this] { isOvertaken = true; }};
  }

  std::optional<int> sats;
  bool isOvertaken = false;
};

// Whether everything earned before this moment is in the ledger, and everything paid is off the balance.
bool HasToldAll() {
  // Each look takes one step at most and then gives false, so that the next look, a second later,
  // sees what came of it. An initial record that is still open isn't made a second time.
  if (!InitialStatus::HasSentAndReceived()) {
    if (!ReceiptHandler::HasAnyNotProcessedOfType(RequestKinds::Initial)) Manager::SetInitial(VuzManager::Satoshis());
    return false;
  }
  // While the backend lets some wait, the next ones had better wait together.
  if (!ReceiptHandler::UnprocessedRequests().empty()) return false;
  if (!AddBatchManager::HasAnyBatched()) return true;
  AddBatchManager::ForceSendAddRequests();
  return false;
}

void Send(const std::shared_ptr<Question>& question) {
  const auto onAnswer = [question](const engine::Backend::FunctionAnswer& answer) {
    // No result, no "sats" or no integer leaves the question unanswered, and Count asks anew when
    // the time is up.
    const engine::Json* sats = answer.FunctionResult ? answer.FunctionResult->Find("sats") : nullptr;
    if (sats) question->sats = engine::ParseInt(sats->ToText());
  };
  AuthenticationController::ExecuteServerFunction(
      {.FunctionName = std::string(RequestFunctionNames::GetSatsFunctionName), .GeneratePlayStreamEvent = true},
      onAnswer, {});
}

engine::Routine Count() {
  while (true) {
    // The count waits for whoever sends records at the login.
    do {
      co_await engine::RealSeconds{kSecondsBetweenLooks};
    } while (!HasToldAll());
    const auto question = std::make_shared<Question>();
    Send(question);
    const float nextTry = engine::Time::RealSinceStart() + kSecondsToNextTry;
    while (!question->sats && !question->isOvertaken && engine::Time::RealSinceStart() < nextTry) {
      co_await engine::NextFrame{};
    }
    if (question->sats && !question->isOvertaken) {
      // Sats earned while the question was out may still wait in a batch, which the count can't
      // include: 500 counted and 20 unsent make 520.
      co_return VuzManager::TakeOverCount(*question->sats + AddBatchManager::UnsentSats());
    }
  }
}

void OnError(const SatoshiSystemError&, const ServerRequestHandlerBase*, const RequestResponse* answer) {
  // The answer is null when the call itself failed. Nothing was refused then, so no count is
  // needed.
  if (answer && answer->HasError()) LedgerCount::Ask();
}

const engine::StartupHook hook([] {
  AuthenticationController::PrimaryAuthenticationCompleteAction() += &LedgerCount::Ask;
  Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += &LedgerCount::Ask;
  SatoshiSystemErrorHandler::ErrorReceived() += &OnError;
});

}  // namespace

void LedgerCount::Ask() {
  if (!AuthenticationController::IsAuthenticated()) return;  // The login will.
  // Stopped first, or two routines would each put their own sum into the wallet.
  state->counting.Stop();
  state->counting = RoutineInstance::Instance()->StartRoutine(Count());
}

}  // namespace Zorv::Security
