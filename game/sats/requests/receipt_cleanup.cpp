#include "game/sats/requests/receipt_cleanup.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/retry_handler.h"
#include "game/sats/requests/routine_instance.h"
#include "game/sats/requests/server_request_manager.h"

namespace Zorv::Security {
namespace {

using Authentication::AuthenticationController;

constinit engine::Static<engine::Ref<ReceiptCleanup>> instance;

// A receipt whose answer was lost, or that the re-send after the login had no room for, has nobody else to send it
// before the next run. Until then its sats couldn't be withdrawn, or would be shown though they are paid.
void SendOpenReceiptsAgain() {
  if (!AuthenticationController::IsAuthenticated()) return;
  for (const Request& request : ReceiptHandler::UnprocessedRequests()) {
    if (request.type != RequestKinds::Withdraw) {
      RetryHandler::TryAdd(request);
    } else if (!ServerRequestManager::IsWithdrawalUnderWay()) {
      ServerRequestManager::SendRetryRequest(RetryRequestData({request}));
    }
  }
}

engine::Routine Loop() {
  while (true) {
    co_await engine::RealSeconds{ReceiptCleanup::ReceiptWait};
    ReceiptCleanup::TryClearProcessedReceipts();
    SendOpenReceiptsAgain();
  }
}

}  // namespace

void ReceiptCleanup::Init() {
  if (*instance) return;
  *instance = Helper::InstantiateHelper::InstantiateComponent<ReceiptCleanup>(true, "Server Log Handler");
  AuthenticationController::PrimaryAuthenticationCompleteAction().Resubscribe(&TryClearProcessedReceipts);
  (*instance)->receiptCleanupLoop = RoutineInstance::Instance()->StartRoutine(Loop());
}
static const engine::StartupHook hook(&ReceiptCleanup::Init, engine::HookPhase::AfterFirstScene);

void ReceiptCleanup::TryClearProcessedReceipts() {
  AuthenticationController::PrimaryAuthenticationCompleteAction() -= &TryClearProcessedReceipts;
  if (ReceiptHandler::HasAnyProcessed()) ServerRequestManager::SendUpdateLog(ReceiptHandler::ProcessedRequests());
}

void ReceiptCleanup::Describe(engine::TypeOf<ReceiptCleanup>& type) { type.Base<engine::Component>(); }
static const engine::Registered<ReceiptCleanup> registered;

}  // namespace Zorv::Security
