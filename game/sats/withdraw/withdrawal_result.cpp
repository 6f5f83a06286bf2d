// What the wallet does with the result of a withdrawal. None of it needs a scene: an answer may come at any time.
#include "engine/json/plain_record.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/screens/vuz_screen.h"
#include "game/sats/withdraw/screens/withdraw_loading_screen.h"
#include "game/sats/withdraw/server_withdraw_handler.h"
#include "game/sats/withdraw/vuz_analytics_events.h"
#include "game/sats/withdraw/vuz_withdraw_data.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Security;
using Zorv::Analytics::AnalyticsManager;

constexpr double kCooldownMinutes = 10;

struct State {
  // Set when a result goes to the screen; until it is cleared through the setter, further results
  // aren't shown.
  bool isDisplayingPostMessage = false;
};
constinit engine::Static<State> state;

// A paid withdrawal can still carry an error in its data. That is reported with wasSuccess true,
// which tells it apart from a refusal.
void ReportErrorBesideThePayment(const ActionResponse& result) {
  try {
    const auto beside = engine::FromPlainJson<VuzDataResponseError>(result.data);
    if (beside.error) VuzManager::SendWithdrawalErrorEvent(std::to_string(beside.code), /*wasSuccess=*/true);
  } catch (const engine::Error&) {
    // Data that doesn't read tells of no error.
  }
}

}  // namespace

bool VuzManager::IsDisplayingPostMessage() { return state->isDisplayingPostMessage; }

void VuzManager::SetIsDisplayingPostMessage(bool value) { state->isDisplayingPostMessage = value; }

// Works in two stages: a payment is settled whatever happens, then the result is shown unless
// another one is on display. A failure that arrives during a display is neither shown nor
// reported, and leaves the waiting time alone.
void VuzManager::PostWithdrawalSent(const ActionResponse& result, int toClaim) {
  WithdrawLoadingScreen::Release();
  const int withdrawn = result.error ? 0 : result.WithdrawnSats(toClaim);
  // A payment is booked whatever is on the screen.
  if (!result.error) {
    // The request's id is taken from the withdraw handler, so this has to run while the handler
    // still holds the request that the result answers.
    ReceiptHandler::SettleWithdrawal(SatoshiWithdraw::ServerHandlerClass().Request()->id, withdrawn);
    ReportErrorBesideThePayment(result);
  }
  // Tests and sets the flag in one step. Moving this above the settling would lose a payment whose
  // answer arrives while another message is open.
  if (std::exchange(state->isDisplayingPostMessage, true)) return;

  if (result.error) {
    // A failure ends the wait at the present moment, so no cooldown applies. After a success at
    // 12:00 the wait lasts until 12:10.
    SetWaitAfterCashOut(Now());
    SendWithdrawalErrorEvent(std::to_string(result.responseCode), /*wasSuccess=*/false);
  }
  VuzScreen::HandleResult(result, withdrawn);
}

// Does the bookkeeping of one paid withdrawal, so it has to be called once for each. Time, total
// and cooldown are updated before the success action, and its subscribers see the new values.
void VuzManager::RecordWithdrawal(int withdrawn) {
  VuzWithdrawData::TrackCurrent();
  NoteWithdrawal();
  SetWaitAfterCashOut(Now().AddMinutes(kCooldownMinutes));

  const engine::Ref<VuzManager> wallet = Instance();
  // Without a wallet in the scene the event goes out with no categories, rather than not at all.
  Zorv::Analytics::AnalyticsEventCurrencySpend spend("sats", "sats", withdrawn, Satoshis(),
                                                     wallet ? wallet->analyticsCategories : std::vector<std::string>());
  spend.SetBatchEnabled(false);
  AnalyticsManager::SendAnalyticEvent(std::move(spend));
  AnalyticsManager::SendAnalyticEvent(Analytics::AnalyticsEventWithdrawalComplete());
  WithdrawSuccessAction().RaiseGuarded(withdrawn);
}

void VuzManager::SendWithdrawalErrorEvent(const std::string& error, bool wasSuccess) {
  // An empty error is sent as "undefined", so the event has a text in either case.
  AnalyticsManager::SendAnalyticEvent(
      Analytics::AnalyticsEventWithdrawalFailed(error.empty() ? "undefined" : error, wasSuccess));
}

}  // namespace Game::Vuz
