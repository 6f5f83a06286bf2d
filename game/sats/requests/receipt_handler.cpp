/*
 * Keeps the receipts in the save, one for each request id. AddReceipt enters a record,
 * LogAsProcessed marks it and RemoveAllProcessedReceipt drops the marked ones. Open receipts
 * become requests again, with a withdrawal's packet encrypted anew from its stored record, and go
 * to RetryHandler after the run's first login and after a completed reset. SettleWithdrawal also
 * takes a paid withdrawal off the balance.
 */
#include "game/sats/requests/receipt_handler.h"

#include "engine/loop/hooks.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/log_categories.h"
#include "game/sats/requests/retry_handler.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/packet/post_data_encryption.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"
#include "game/save/saved.h"

namespace Zorv::Security {
namespace {

using namespace Save;
using Authentication::AuthenticationController;
using SaveValueListReceipts = SaveValueDictionary<std::string, Receipt>;

constexpr Debugging::CategoryLog<Debugging::ServerSatsLog> kLog;

// Players' open receipts lie under this key, so another key would lose sight of them. "postData"
// is the field name that Receipt::Describe gives, and the two have to change together.
StaticSaved<ReceiptHandler, SaveValueListReceipts> savedReceipts("offlineRequestsQueueSaveKey",
                                                                 SecurityCheckAttribute{
                                                                     SaveValueSecurityCheckType::FlagAndResetOnTamper},
                                                                 ProtectedMemberAttribute{"postData"});
// Set once and kept apart from the receipts, which can't tell any more after the processed ones
// are erased.
StaticSaved<ReceiptHandler, SaveValueBool> isKnownToALedger("ServerSatsKnownToALedger");

// A save from the cloud may have been uploaded while some of its sats were on their way.
void SendWhatTheLoadedSaveOwes() {
  // UnprocessedRequests also gives open withdrawals, so nothing is sent while one is under way, or
  // it could go out twice. ReceiptCleanup's rounds send later what is skipped here.
  if (!AuthenticationController::IsAuthenticated() || ServerRequestManager::IsWithdrawalUnderWay()) return;
  RetryHandler::HandleSavedRequests(ReceiptHandler::UnprocessedRequests());
}

}  // namespace

std::optional<Request> Receipt::ToRequest() const {
  std::optional<Request> request = Request::FromJson(json);
  // The json was stored without its packet. FromJson alone would give a withdrawal that has
  // nothing to send.
  if (request) request->postData = ReceiptHandler::GeneratePostDataFromStored(*this);
  return request;
}

void Receipt::Describe(engine::TypeOf<Receipt>& type) {
  type.Field("json", &Receipt::json).Field("postData", &Receipt::postData).Field("processed", &Receipt::processed);
}
static const engine::Registered<Receipt> registered;

engine::OrderedMap<std::string, Receipt>& ReceiptHandler::Receipts() { return savedReceipts->Value(); }

void ReceiptHandler::AddReceipt(const Request& request) {
  // A withdrawal may take the last one's id again. Writing over that receipt would turn a
  // processed one back into an open one.
  if (Receipts().contains(request.id)) return;
  Request bare = request;
  bare.postData.clear();
  const bool isWithdrawal = request.type == RequestKinds::Withdraw;
  // LastPostData must still be that of this withdrawal when the receipt is made. Other kinds store
  // no withdraw record, which is how GeneratePostDataFromStored tells them apart.
  Receipts()[request.id] = {bare.ToJson(), isWithdrawal ? ServerRequestManager::LastPostData() : ""};
}

void ReceiptHandler::LogAsProcessed(const std::string& requestId) {
  // An unknown id changes nothing: neither the mark nor the flag for a known ledger is set, and
  // nothing is saved.
  if (!Receipts().contains(requestId)) return;
  kLog.Info("Processed");
  Receipts().at(requestId).processed = true;
  isKnownToALedger->SetValue(true);
  savedReceipts->Save();
}

bool ReceiptHandler::IsProcessed(const std::string& requestId) {
  return Receipts().contains(requestId) && Receipts().at(requestId).processed;
}

bool ReceiptHandler::WasAnyEverProcessed() { return isKnownToALedger->Value(); }

void ReceiptHandler::RemoveAllProcessedReceipt() {
  // Goes over a list of ids made beforehand, as erasing from the map while looping over it would
  // break the loop. What remains afterwards is open, hence the warnings.
  for (const std::string& id : ProcessedRequests()) Receipts().erase(id);
  for (const auto& [id, receipt] : Receipts()) kLog.Warning("Receipt not processed: " + id);
  kLog.Warning("Processed Receipts Removed");
  savedReceipts->Save();
}

bool ReceiptHandler::SettleWithdrawal(const std::string& requestId, int satsPaid) {
  LogAsProcessed(requestId);
  // TrySettle alone decides whether to deduct, not the mark, which an earlier answer may have set.
  // If two answers tell of 100 sats paid, the second ends here and the balance falls by 100, not
  // 200.
  if (!Game::Vuz::VuzPostWithdrawalStateHandler::TrySettle(requestId)) return false;
  Game::Vuz::VuzManager::DeductPaidSats(satsPaid);
  Game::Vuz::VuzManager::RecordWithdrawal(satsPaid);
  return true;
}

std::vector<std::string> ReceiptHandler::ProcessedRequests() {
  std::vector<std::string> ids;
  for (const auto& [id, receipt] : Receipts()) {
    if (receipt.processed) ids.push_back(id);
  }
  return ids;
}

std::vector<Receipt> ReceiptHandler::GetReceiptsOfType(std::string_view type) {
  std::vector<Receipt> found;
  for (const auto& [id, receipt] : Receipts()) {
    if (receipt.processed) continue;
    // The type is known only from the json, so each open receipt is parsed. One that can't be read
    // is skipped.
    const std::optional<Request> request = Request::FromJson(receipt.json);
    if (request && request->type == type) found.push_back(receipt);
  }
  return found;
}

std::vector<Request> ReceiptHandler::UnprocessedRequests() {
  std::vector<Request> requests;
  for (const auto& [id, receipt] : Receipts()) {
    if (receipt.processed) continue;
    // An unreadable receipt is left out of the list but stays in the map. Each call encrypts the
    // packets of open withdrawals again.
    if (std::optional<Request> request = receipt.ToRequest()) requests.push_back(std::move(*request));
  }
  return requests;
}

engine::Bytes ReceiptHandler::GeneratePostDataFromStored(const Receipt& receipt) {
  if (receipt.postData.empty()) {
    kLog.Info("No postdata present, skipping.");
    return {};
  }
  kLog.Info("Setting as Vuz PostData");
  // If the encryption gives nothing, the result is empty, just as for a receipt without a withdraw
  // record.
  const std::string packet = PostDataEncryption::EncryptPostData(receipt.postData).value_or("");
  return {packet.begin(), packet.end()};
}

void ReceiptHandler::Init() {
  Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += &SendWhatTheLoadedSaveOwes;
  // When the login is already done there may be no further event to wait for, so the work is done
  // at once. The reset is subscribed to above, before this return.
  if (AuthenticationController::IsAuthenticated()) return OnFirstTimeAuthenticated();
  AuthenticationController::PrimaryAuthenticationCompleteAction().Resubscribe(&OnFirstTimeAuthenticated);
}
static const engine::StartupHook hook(&ReceiptHandler::Init);

void ReceiptHandler::OnFirstTimeAuthenticated() {
  // The event comes at each login, but this sending is meant for the first, so the handler takes
  // itself off.
  AuthenticationController::PrimaryAuthenticationCompleteAction() -= &OnFirstTimeAuthenticated;
  kLog.Info("Is Auth");
  RetryHandler::HandleSavedRequests(UnprocessedRequests());
}

}  // namespace Zorv::Security
