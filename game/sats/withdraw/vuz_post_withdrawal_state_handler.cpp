/*
 * Keeps on the device the last withdrawal's state, data and request id, with a list of request ids
 * whose payment was booked. At startup it subscribes to the wallet and the time-out handler: a
 * starting withdrawal stores its data, a result sets the state to synchronised, and a time-out
 * sets it to desynchronised unless the answer came another way. TrySettle is the gate for booking
 * a payment, and it passes through NoteDecided, so settling the last request also synchronises the
 * state. All four values are declared to be saved on change, so a restart between request and
 * answer loses neither the open question nor the settled ids.
 */
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/withdraw_timeout_handler.h"
#include "game/save/saved.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Save;
using Handler = VuzPostWithdrawalStateHandler;

// Far more than can be unanswered at a time.
constexpr std::size_t kSettledIdsKept = 32;

StaticSaved<Handler, SaveValueOf<PostWithdrawalState>> savedState("PostWithdrawalState", SaveOnChange());
StaticSaved<Handler, SaveValueOf<VuzBasicWithdrawalData>> savedData("LastWithdrawalBasicData", SaveOnChange());
StaticSaved<Handler, SaveValueString> savedRequestId("LastWithdrawalRequestId", SaveOnChange());
StaticSaved<Handler, SaveValueListString> settledIds("SettledWithdrawalRequestIds", SaveOnChange());

bool IsSettled(const std::string& requestId) { return std::ranges::count(settledIds->Value(), requestId) > 0; }

// A batched re-send may have brought the answer that the time-out waited for in vain.
void OnTimeout() {
  // By the time the time-out is raised, the request may be known from either of two records: the
  // ids settled here or those the receipt handler has processed. Without this check a paid
  // withdrawal would be repeated.
  const std::string id = Handler::LastWithdrawalRequestId();
  if (IsSettled(id) || Zorv::Security::ReceiptHandler::IsProcessed(id)) return;
  Handler::SetLastPostWithdrawalState(PostWithdrawalState::DesyncedWithServer);
}

void Initialize() {
  // Fills in a state only where none is stored. A desynchronised state from an earlier run has to
  // survive, or the next withdrawal would leave under new ids.
  if (!savedState->IsPopulated()) savedState->SetValue(PostWithdrawalState::SyncedWithServer);
  VuzManager::WithdrawalStartedAction() += &Handler::SetLastWithdrawalData;
  WithdrawTimeoutHandler::WithdrawCompleteDetected() +=
      [] { Handler::SetLastPostWithdrawalState(PostWithdrawalState::SyncedWithServer); };
  WithdrawTimeoutHandler::WithdrawTimeoutDetected() += &OnTimeout;
}
const engine::StartupHook hook(&Initialize);

}  // namespace

void VuzBasicWithdrawalData::SetRequestId(const std::string& id) {
  // A re-send carries the id that is already stored, so it writes nothing.
  if (!id.empty() && id != Handler::LastWithdrawalRequestId()) Handler::SetLastWithdrawalRequestId(id);
}

void VuzBasicWithdrawalData::Describe(engine::TypeOf<VuzBasicWithdrawalData>& type) {
  type.Field("withdrawalAmount", &VuzBasicWithdrawalData::withdrawalAmount)
      .Field("transactionId", &VuzBasicWithdrawalData::transactionId);
}

PostWithdrawalState Handler::LastPostWithdrawalState() { return savedState->Value(); }

// Raises the event on each call, also when the value is the same as before.
void Handler::SetLastPostWithdrawalState(PostWithdrawalState value) {
  savedState->SetValue(value);
  PostWithdrawalStateUpdatedAction().Raise(value);
}

VuzBasicWithdrawalData Handler::LastWithdrawalData() { return savedData->Value(); }

void Handler::SetLastWithdrawalData(const VuzBasicWithdrawalData& value) { savedData->SetValue(value); }

std::string Handler::LastWithdrawalRequestId() { return savedRequestId->Value().value_or(""); }

void Handler::SetLastWithdrawalRequestId(const std::string& value) { savedRequestId->SetValue(value); }

void Handler::NoteDecided(const std::string& requestId) {
  if (requestId == LastWithdrawalRequestId()) SetLastPostWithdrawalState(PostWithdrawalState::SyncedWithServer);
}

bool Handler::TrySettle(const std::string& requestId) {
  // Comes before the check for repeats, so that a second answer for the last request still
  // synchronises the state although it returns false.
  NoteDecided(requestId);
  if (IsSettled(requestId)) return false;
  std::vector<std::string> ids = settledIds->Value();
  ids.push_back(requestId);
  // The oldest id is at the front. With 32 ids kept, the 33rd pushes out the first, and that one
  // would then count as unsettled again.
  if (ids.size() > kSettledIdsKept) ids.erase(ids.begin());
  settledIds->SetValue(std::move(ids));
  return true;
}

}  // namespace Game::Vuz
