// The fixture of tests that earn and withdraw sats against the backend's ledger, with no screen in between.
#pragma once

#include "engine/json/json.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/guid.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/sats/books_in_words_test.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/requests/request_handlers.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/packet/post_data_encryption.h"
#include "game/sats/withdraw/withdraw_timeout_handler.h"
#include "services/backend/backend_stand_in.h"
#include "services/sats/sats_ledger.h"
#include "services/vuz/vuz_accounts.h"
#include "testing/consenting_fixture.h"

namespace Zorv::Security {

using Game::Vuz::Books;

// Tests follow one path: open the game, earn or withdraw, let time run with Wait, then compare the
// books of phone and backend. Error codes and late deductions pile up in the two members at the
// end, so a test sees what was reported along the way as well as the final balance.
class SatsFixture : public ConsentingFixture {
 protected:
  using VuzManager = Game::Vuz::VuzManager;

  // Logged in, unless the test has gone offline.
  void Open(std::string_view wallet = R"({ name: "Wallet", VuzManager: {} })") {
    Start();
    Build(wallet);
    // Subscribed before the first frames run, so that errors raised while the game logs in are
    // recorded too.
    SatoshiSystemErrorHandler::ErrorReceived() +=
        [this](const SatoshiSystemError& error, auto, auto) { reported.push_back(error.ErrorCode()); };
    Play(0.5);
    Consent();
    Wait(6);
  }
  void KillAndOpen() {
    KillAndReopen();
    Open();
  }
  // In long frames. No withdraw screen listens here, so each deduction is a late one: its dialog is counted and closed.
  void Wait(double seconds) {
    // The timer is stopped at the start of each Wait, so a withdrawal must be sent before the Wait
    // that is to cover it.
    Game::Vuz::WithdrawTimeoutHandler::StopTimer();  // Its re-sends would hide those of the receipts.
    const SatoshiSystemError late(SatoshiSystemErrorCode::WithdrawalNotProcessedClientSide);
    // Each turn is a quarter of a second: Wait(1) takes four turns, and Wait(0.1) still takes one.
    for (int frame = 0; frame < seconds * 4; ++frame) {
      Step(1, 0.25);
      const engine::Overlay* dialog = engine::SystemOverlay::Current();
      // The dialog is told apart by its text. One with another message stays open, so a test can
      // still examine it after waiting.
      if (!dialog || dialog->message != late.message) continue;
      ++lateDeductions;
      engine::SystemOverlay::Press(0);
    }
  }

  static services::BackendStandIn& Backend() { return services::Get<services::BackendStandIn>(); }
  static int Calls(const std::string& function) {
    return static_cast<int>(std::ranges::count(Backend().Told(), function));
  }

  // Makes separate credits, not one sum: Earn(15, 2) adds 2 sats fifteen times, 30 in all.
  static void Earn(int credits, int satsEach = 1) {
    for (int i = 0; i < credits; ++i) VuzManager::Instance()->AddSatsFromDailyReward(satsEach);
  }

  // The record counts in thousandths of a sat, so 20 sats are written as 20000. Each record gets a
  // nonce of its own, because the backend refuses one that it has already paid.
  static engine::Json WithdrawRecord(int sats) {
    return engine::Json::Object{{"amount", sats * 1000},
                                {"playfabId", Authentication::AuthenticationController::PlayerId()},
                                {"gamerTag", "digger"},
                                {"gamerTagId", services::VuzAccounts::Find("digger")->id},
                                {"nonce", engine::Guid::New().ToString()},
                                {"authToken", services::VuzAccounts::IssueTokens("digger").accessToken}};
  }
  // The plain record must be set as the last post data before the withdrawal is sent, since the
  // receipt takes it from there. With several packets made in a row, the last one's record is what
  // remains.
  static std::string PacketOf(const engine::Json& record) {
    ServerRequestManager::SetLastPostData(record.Print());
    return PostDataEncryption::EncryptPostData(record.Print()).value();
  }
  static std::shared_ptr<Request> Withdraw(int sats, const std::string& packet) {
    return ServerRequestManager::SendWithdrawRequest(sats, {packet.begin(), packet.end()}, VuzManager::Satoshis(),
                                                     false);
  }
  // The argument is evaluated first, so the record is in place by the time the request is built.
  static std::shared_ptr<Request> Withdraw(int sats) { return Withdraw(sats, PacketOf(WithdrawRecord(sats))); }

  // In the order of arrival. A test that checks several cases has to empty it between them.
  std::vector<int> reported;
  int lateDeductions = 0;
};

}  // namespace Zorv::Security
