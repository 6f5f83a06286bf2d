// A withdraw request is paid once and deducted once, and the backend pays only what it has checked.
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "game/sats/requests/ip_register_request.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/retry_handler.h"
#include "game/sats/requests/sats_fixture_test.h"
#include "game/save/states/save_state_manager.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"

namespace Zorv::Security {
namespace {

using engine::Json;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class WithdrawRequestsTest : public SatsFixture {
 protected:
  // Fifteen credits of 2 make the 30 sats that the expected books start from. The second of
  // waiting lets them reach the ledger before the test goes on.
  void OpenWithThirtySats() {
    Open();
    Earn(15, 2);
    Wait(1);
  }
};

// One request goes out three times under one id: directly, again, and in a batched re-send. With
// 30 - 20 = 10 on both sides and one late deduction, the repeats changed nothing.
TEST_F(WithdrawRequestsTest, HoweverOftenItIsSentItIsPaidAndDeductedOnce) {
  OpenWithThirtySats();
  const auto request = Withdraw(20);
  ServerRequestManager::SendWithdrawRequest(request);
  ServerRequestManager::SendRetryRequest(RetryRequestData({*request}));
  Wait(1);
  EXPECT_EQ(Books(), "10 = 10 + 0, paid 20");
  EXPECT_THAT(reported, ElementsAre(33));
  EXPECT_EQ(lateDeductions, 1);
}

TEST_F(WithdrawRequestsTest, AfterAKillTheNextLoginFinishesItWhetherOrNotItHadArrived) {
  OpenWithThirtySats();
  Withdraw(20);
  KillAndOpen();
  EXPECT_EQ(Books(), "10 = 10 + 0, paid 20");

  // A withdrawal soon after a paid one would be refused, so time has to pass before the second.
  Wait(600);
  Backend().LoseAnswers();
  Withdraw(6);
  Wait(1);
  // The backend has paid 6 more and its ledger holds 4, but the phone never heard of it and still
  // shows 10. The next login brings the phone down to 4.
  EXPECT_EQ(Books(), "10 = 4 + 0, paid 26");
  KillAndOpen();
  EXPECT_EQ(Books(), "4 = 4 + 0, paid 26");
}

TEST_F(WithdrawRequestsTest, ALostAnswerIsMadeGoodWithinTheRunThoughAResendBrokeOff) {
  OpenWithThirtySats();
  Backend().LoseAnswers();
  const auto request = Withdraw(20);
  Wait(1);
  Backend().AnswerNormally();
  request->SetAsRetry();
  // Hands the handler a broken-off answer directly, as if a re-send had failed. The error is
  // reported, but it must not close the receipt, or the payment whose answer was lost would never
  // be deducted.
  WithdrawRequestHandler(request).OnRequestCompleted({RequestResponse(std::nullopt), "JavascriptException"});
  EXPECT_THAT(reported, ElementsAre(205));
  Wait(180);
  EXPECT_EQ(Books(), "10 = 10 + 0, paid 20");
}

TEST_F(WithdrawRequestsTest, AFunctionThatBreaksOffAfterPayingIsAskedAgain) {
  OpenWithThirtySats();
  Backend().BreakOffFunctions("CloudScriptHTTPRequestError");
  Withdraw(20);
  Wait(1);
  // The ledger went down to 10 before the function broke off, while the phone still shows 30. So a
  // script error can't be taken to mean that nothing was paid.
  EXPECT_EQ(Books(), "30 = 10 + 0, paid 20");
  KillAndOpen();
  EXPECT_EQ(Books(), "10 = 10 + 0, paid 20");
}

TEST_F(WithdrawRequestsTest, TheRefusalOfAResendSaysNothingOfTheSendingThatItOvertook) {
  OpenWithThirtySats();
  // The first sending is answered late and its answer is lost. The backend's behaviour is switched
  // only after that request has left, so that the re-send meets a refusal while the first is still
  // open.
  Backend().AnswerLate(5);
  Backend().LoseAnswers();
  const auto request = Withdraw(20);
  Backend().AnswerNormally();
  services::RefuseSatsRequestsWith(35);
  request->SetAsRetry();
  ServerRequestManager::SendWithdrawRequest(request);
  Wait(1);
  services::RefuseSatsRequestsWith(std::nullopt);
  Wait(180);
  // Had the refusal closed the receipt, the phone would have stayed at 30 although 20 were paid.
  EXPECT_EQ(Books(), "10 = 10 + 0, paid 20");
}

TEST_F(WithdrawRequestsTest, ALateAnswerDeductsWhatItSaysWasPaid) {
  OpenWithThirtySats();
  // The backend gives no answers of its own here, so the balance moves only through those fed to
  // the handler below.
  Backend().StaySilent();
  // Amounts are in thousandths. From 30, 4000 leaves 26, and the same amount inside tx leaves 22.
  // 6000 with 2 retained deducts only 4 and leaves 18. The empty answer names no amount, so the 6
  // that were asked for are deducted, leaving 12.
  const std::pair<const char*, int> answers[] = {
      {R"({"vuz": {"data": {"data": {"amount": 4000}}}})", 26},
      {R"({"vuz": {"data": {"tx": {"success": true, "data": {"amount": 4000}}}}})", 22},
      {R"({"vuz": {"data": {"data": {"amount": 6000}}}, "retainedSats": 2})", 18},
      {"{}", 12},
  };
  for (const auto& [answer, balance] : answers) {
    WithdrawRequestHandler(Withdraw(6)).OnRequestCompleted({RequestResponse(Json::Parse(answer))});
    EXPECT_EQ(VuzManager::Satoshis(), balance) << answer;
    Wait(1);
  }
}

// A refusal with this code must leave both sides at 30, with nothing deducted on the phone.
TEST_F(WithdrawRequestsTest, TheCodeThatStopsNoHandlerIsNoPayment) {
  OpenWithThirtySats();
  services::RefuseSatsRequestsWith(101);
  Withdraw(20);
  Wait(1);
  EXPECT_EQ(Books(), "30 = 30 + 0, paid 0");
}

// 40 is more than the 30 there are, so it is refused. After 15 more sats the 45 would cover it,
// yet the same request gets the same refusal again. The 30s in the reported list are error codes,
// not sats.
TEST_F(WithdrawRequestsTest, ARefusedOneStaysRefused) {
  OpenWithThirtySats();
  const auto request = Withdraw(40);
  Wait(1);
  Earn(15);
  Wait(1);
  ServerRequestManager::SendWithdrawRequest(request);
  Wait(1);
  EXPECT_THAT(reported, ElementsAre(30, 30));
  EXPECT_EQ(Books(), "45 = 45 + 0, paid 0");
}

TEST_F(WithdrawRequestsTest, TheBackendRefusesWhatDoesNotAddUp) {
  OpenWithThirtySats();
  // Changes the record before it is encrypted, so the packet is well formed and only its content
  // is wrong. The next helper does the opposite and damages a finished packet.
  const auto with = [](const char* member, Json value) {
    Json record = WithdrawRecord(5);
    record.Set(member, std::move(value));
    return PacketOf(record);
  };
  const auto packetWith = [](const char* member, const char* text) {
    Json packet = Json::Parse(PacketOf(WithdrawRecord(5)));
    packet.Set(member, text);
    return packet.Print();
  };
  // The order matters: the first case is paid and uses up its nonce, the second repeats that
  // nonce, and the third has a fresh one but comes too early. A code of 0 stands for no error.
  const std::tuple<const char*, std::string, int> cases[] = {
      {"paid", with("nonce", "once"), 0},
      {"the same transaction", with("nonce", "once"), 100},
      {"too soon after it", with("nonce", "twice"), 35},
      {"another's token", with("authToken", services::VuzAccounts::IssueTokens("rookie").accessToken), 306},
      {"no token", with("authToken", ""), 306},
      {"another player", with("playfabId", "somebody"), 306},
      {"another amount", with("amount", 6000), 32},
      {"a wrong hash", packetWith("hash", "d41d8cd98f00b204e9800998ecf8427e"), 32},
      {"damaged data", packetWith("data", "1,2,3,"), 32},
      {"a short vector", packetWith("iv", "1,2"), 32},
      {"no packet", "", 32},
  };
  for (const auto& [name, packet, code] : cases) {
    Withdraw(5, packet);
    Wait(1);
    // The exchange empties the list, so each case is judged only by its own errors.
    EXPECT_EQ(std::exchange(reported, {}), code ? std::vector{code} : std::vector<int>{}) << name;
  }
  // Only the first case was paid, 30 - 5 = 25, and the refused ones left no open receipt that
  // would be sent again.
  EXPECT_EQ(Books(), "25 = 25 + 0, paid 5");
  EXPECT_FALSE(ReceiptHandler::HasAnyNotProcessedOfType(RequestKinds::Withdraw));

  // With this setting at false, a token that was refused above no longer stops the payment. The
  // long wait keeps the earlier payment from making this one too soon.
  services::RemoteConfigTable::Set("vuzLogin", "false");
  Wait(600);
  Withdraw(5, with("authToken", ""));
  Wait(1);
  EXPECT_EQ(Books(), "20 = 20 + 0, paid 10");
}

TEST_F(WithdrawRequestsTest, CreditsThatWereOpenBehindItFollowTheNextGoodBatch) {
  OpenWithThirtySats();
  Backend().StaySilent();
  Earn(15);
  Wait(1);
  Backend().AnswerNormally();
  Withdraw(10);
  Wait(1);
  // Of 45 sats earned 10 are withdrawn, so the phone has 35. The ledger holds 30 - 10 = 20, and
  // the 15 unanswered credits are still open. They go through with the next batch that succeeds,
  // which brings both sides to 50.
  EXPECT_EQ(Books(), "35 = 20 + 15, paid 10");
  Earn(15);
  Wait(2);
  EXPECT_EQ(Books(), "50 = 50 + 0, paid 10");
}

TEST_F(WithdrawRequestsTest, AfterALoginAWithdrawalIsSentAloneAndNeverBeforeOlderCredits) {
  OpenWithThirtySats();
  Backend().StaySilent();
  Earn(15);
  // The ledger's 30 can't cover 40 without the 15 credits earned just before, so the order of
  // sending decides whether this is paid.
  Withdraw(40);
  Earn(15);
  Wait(1);
  KillAndOpen();
  // The first login brings in only the older credits: 30 + 15 = 45. The next one sends the
  // withdrawal by itself, 45 - 40 = 5, while the later 15 credits still wait.
  EXPECT_EQ(Books(), "60 = 45 + 15, paid 0");
  CloseAndReopen();
  Open();
  EXPECT_EQ(Books(), "20 = 5 + 15, paid 40");
}

TEST_F(WithdrawRequestsTest, TheReceiptsTokenIsInNoFileNoSaveStateAndNoLog) {
  OpenWithThirtySats();
  const Json record = WithdrawRecord(20);
  const std::string token = record.Find("authToken")->AsText();
  const std::string id = Withdraw(20, PacketOf(record))->id;

  // The receipt has to be on the disk for the withdrawal to survive the kill, but the save state
  // may carry neither the token nor its sealed form.
  EXPECT_THAT(engine::Preferences::GetString("offlineRequestsQueueSaveKey"), HasSubstr(id));
  EXPECT_THAT(Save::SaveStateManager::GetCurrentSaveStateSerialized(),
              testing::AllOf(HasSubstr("WithdrawRequestHandler"), Not(HasSubstr(token)), Not(HasSubstr("sealed:"))));
  KillAndOpen();
  EXPECT_EQ(Books(), "10 = 10 + 0, paid 20");
  // Searched after the restart, so files written during the kill, the reopening and the finished
  // withdrawal are covered too.
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (file.is_regular_file()) EXPECT_EQ(engine::Files::ReadText(file).find(token), std::string::npos) << file;
  }
  for (const engine::LogEntry& entry : log) EXPECT_THAT(entry.text, Not(HasSubstr(token)));
}

TEST_F(WithdrawRequestsTest, TheAddressIsRegisteredOrTheFailureToldOnce) {
  Open();
  std::string outcomes;
  const auto registerIp = [&] {
    IpRegisterRequest request;
    request.IpRegisterSuccess += [&] { outcomes += "+"; };
    request.IpRegisterFailed += [&] { outcomes += "-"; };
    request.RegisterUserIp();
  };
  registerIp();
  Wait(1);
  services::Outside::SetOnline(false);
  registerIp();
  // Long enough for the failure to be told. The error dialog stays open because Wait closes only
  // the one for late deductions.
  Wait(7);
  EXPECT_EQ(outcomes, "+-");
  EXPECT_EQ(engine::SystemOverlay::Current()->message,
            SatoshiSystemError(SatoshiSystemErrorCode::IpRegistrationError).message);
  EXPECT_THAT(TakeErrors(), testing::Contains(HasSubstr("Ip request failed due to an error: ")));

  KillAndReopen();
  services::Outside::SetOnline(false);
  Open();
  registerIp();
  Wait(7);
  // Offline from before the login, the player isn't authenticated. Neither event fires then, and
  // the attempt shows only as an error in the log.
  EXPECT_EQ(outcomes, "+-");
  EXPECT_THAT(TakeErrors(), testing::Contains(HasSubstr("not authenticated")));
}

}  // namespace
}  // namespace Zorv::Security
