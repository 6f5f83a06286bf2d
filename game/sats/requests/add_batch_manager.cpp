/*
 * Collects credits in a saved list and sends them in batches from its front. A batch goes to
 * ServerRequestManager, and only when that returns a request do its credits leave the list; from
 * then on the receipt stands for them. Loading a cloud save would replace both list and receipts,
 * so hooks take the unconfirmed credits out before the load and put them back after it. Ids tie
 * all this together: they prevent duplicates here and let the ledger count a credit once.
 */
#include "game/sats/requests/add_batch_manager.h"

#include <algorithm>

#include "engine/json/plain_record.h"
#include "engine/loop/hooks.h"
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/remote_options.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/save/saved.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::Security {
namespace {

using namespace Save;
using Authentication::AuthenticationController;
using Credits = std::vector<AddRequestData>;
using SaveValueListAddReq = SaveValueOf<Credits>;

// The text is the key of the list within a save. Under another key, credits waiting in existing
// saves wouldn't be found.
StaticSaved<AddBatchManager, SaveValueListAddReq> batchedRequestSave(
    "ServerSatsAddRequestBatch", SecurityCheckAttribute{SaveValueSecurityCheckType::FlagAndResetOnTamper});

Credits& Pending() { return batchedRequestSave->Value(); }

bool Holds(const Credits& credits, const std::string& id) {
  return std::ranges::find(credits, id, &AddRequestData::id) != credits.end();
}

// Those that the backend hasn't confirmed: here, and in open receipts.
Credits Unsent() {
  Credits unsent = Pending();
  for (const Receipt& receipt : ReceiptHandler::GetReceiptsOfType(RequestKinds::Add)) {
    for (AddRequestData& credit : AddRequestBatchContainer::Of(*receipt.ToRequest()).data) unsent.push_back(credit);
  }
  return unsent;
}

// The cloud's save takes the place of this phone's: the account's longer one, or another account's that was chosen. What
// was earned here is owed all the same, and the ledger counts each credit once.
constinit engine::Static<Credits> onTheMove;

void TakeUnsentAlong() {
  // Other loads of a save state leave onTheMove as it is.
  if (CloudSave::CloudSaveManager::IsLoadingRecord()) *onTheMove = Unsent();
}

void PutUnsentDown() {
  // The exchange empties onTheMove, so a later load that takes nothing along also puts nothing
  // down.
  for (const AddRequestData& credit : std::exchange(*onTheMove, {})) {
    // The loaded save may hold some of the same credits in its own list.
    if (!Holds(Pending(), credit.id)) Pending().push_back(credit);
  }
}

void NameDrafts() {
  for (AddRequestData& credit : Pending()) credit.id = OneTimeClaims::CreditIdOfDraft(credit.id);
}

const engine::StartupHook hook([] {
  // Credits earned before the first login can't be sent until this has run, as SendBatched takes
  // none without a player id.
  AuthenticationController::AssignedPlayerIdAction() += [](const std::string&) { NameDrafts(); };
  SaveStateManager::LoadingSaveStateAction() += &TakeUnsentAlong;
  SaveStateManager::LoadedSaveStateAction() += &PutUnsentDown;
});

int Sum(const Credits& credits) {
  int sats = 0;
  // Amounts are stored as text; one that is no number counts as 0.
  for (const AddRequestData& credit : credits) sats += engine::ParseInt(credit.amount).value_or(0);
  return sats;
}

}  // namespace

void AddRequestData::Describe(engine::TypeOf<AddRequestData>& type) {
  type.Field("id", &AddRequestData::id)
      .Field("addTime", &AddRequestData::addTime)
      .Field("source", &AddRequestData::source)
      .Field("amount", &AddRequestData::amount);
}
static const engine::Registered<AddRequestData> registered;

AddRequestBatchContainer AddRequestBatchContainer::Of(const Request& request) {
  try {
    return engine::FromPlainJson<AddRequestBatchContainer>(request.value);
  } catch (const engine::Error&) {
    return {};
  }
}

std::string AddRequestBatchContainer::ToJson() const { return engine::ToPlainJson(*this); }

void AddRequestBatchContainer::Describe(engine::TypeOf<AddRequestBatchContainer>& type) {
  type.Field("data", &AddRequestBatchContainer::data);
}

void AddBatchManager::AddRequestToBatch(const Request& credit) {
  if (credit.type != RequestKinds::Add || HasRequest(credit)) return;
  Pending().push_back({credit.id, engine::Time::UtcNow().ToString("MM/dd/yyyy HH:mm:ss"), credit.source, credit.value});
  TrySendAddRequests();
}

void AddBatchManager::TrySendAddRequests() {
  if (!CanSendBatch()) return;
  // Listens before sending, so that the answer can't be missed.
  ServerRequestManager::AddCompleted().Resubscribe(&OnAddRequestCompleted);
  SendBatched();
}

void AddBatchManager::ForceSendAddRequests() { SendBatched(); }

void AddBatchManager::SendBatched() {
  AddRequestBatchContainer batch;
  // Before the phone's first login they have no ids to go by.
  const int count = AuthenticationController::PlayerId().empty() ? 0 : std::min(CurrentBatchSize(), MaxAutoBatchSize());
  for (const AddRequestData& credit : std::span(Pending()).first(count)) {
    // An id that is in the list twice goes out once.
    if (!Holds(batch.data, credit.id)) batch.data.push_back(credit);
  }
  // Without a request, as when its receipt can't be stored, the credits stay and are sent another
  // time.
  if (const auto request = ServerRequestManager::SendSatsAddition(batch)) RemoveLastSend(*request);
}

void AddBatchManager::RemoveLastSend(const Request& batch) {
  const AddRequestBatchContainer sent = AddRequestBatchContainer::Of(batch);
  if (!sent.HasAnyToSend()) return;
  for (const AddRequestData& credit : sent.data) {
    const auto pending = std::ranges::find(Pending(), credit.id, &AddRequestData::id);
    // A credit that is no longer in the list is passed over, so the same batch can be removed
    // twice, first on sending and then on its answer.
    if (pending != Pending().end()) Pending().erase(pending);
  }
  // Saves at once, so that a restart doesn't find credits here that the receipt holds too.
  batchedRequestSave->Save();
}

void AddBatchManager::OnAddRequestCompleted(const RequestResponse& response) {
  ServerRequestManager::AddCompleted() -= &OnAddRequestCompleted;
  // The backend sends the request back in its answer. An answer without a readable one changes
  // nothing.
  if (const auto echo = Request::FromJson(response.GetResponse("request"))) RemoveLastSend(*echo);
}

bool AddBatchManager::HasRequest(const Request& credit) { return Holds(Pending(), credit.id); }
int AddBatchManager::CurrentBatchSize() { return static_cast<int>(Pending().size()); }
int AddBatchManager::MaxAutoBatchSize() { return RemoteOptions::AddRequestBatchSize(); }

int AddBatchManager::UnsentSats() { return Sum(Unsent()); }
// An empty id identifies no credit, so it is never reported as unsent.
bool AddBatchManager::IsUnsent(const std::string& creditId) { return !creditId.empty() && Holds(Unsent(), creditId); }

}  // namespace Zorv::Security
