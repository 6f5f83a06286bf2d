// Credits reach the ledger exactly once, whatever comes between.
#include "game/sats/requests/initial_status.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/remote_options.h"
#include "game/sats/requests/retry_handler.h"
#include "game/sats/requests/sats_fixture_test.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"

namespace Zorv::Security {
namespace {

using services::Outside::SetOnline;
using testing::ElementsAre;
using testing::IsEmpty;
using CreditsTest = SatsFixture;

TEST_F(CreditsTest, TheFifteenthCreditSendsTheBatchAndItsReceiptIsClearedAway) {
  Open();
  Earn(14, 2);
  // Amounts of 0 and -3 make no credit, so 14 are waiting and no batch leaves.
  Earn(1, 0);
  Earn(1, -3);
  Wait(1);
  EXPECT_EQ(Books(), "28 = 0 + 28, paid 0");

  std::shared_ptr<Request> sent;
  ServerRequestManager::RequestMade() += [&](RequestType, const auto& request) { sent = request; };
  // The first of these two is the fifteenth credit: 28 + 1 = 29 sats leave and 1 waits.
  Earn(2);
  Wait(1);
  EXPECT_EQ(Books(), "30 = 29 + 1, paid 0");
  // The dots at both ends and after postData match braces and brackets, which would need escaping
  // in a regular expression.
  EXPECT_THAT(
      sent->ToJson(),
      testing::MatchesRegex(
          R"(."id":"[-0-9a-f]{36}","type":"AddRequestHandler","source":"","postData":..,"value":".*","sats":29,"iteration":-1,"isRetry":false.)"));
  EXPECT_THAT(
      sent->value,
      testing::ContainsRegex(
          R"(^."data":.."id":"[-0-9a-f]{36}","addTime":"[0-9]{2}/[0-9]{2}/[0-9]{4} [0-9:]{8}","source":"DailyReward","amount":"2".,)"));

  KillAndOpen();
  EXPECT_FALSE(ReceiptHandler::Receipts().contains(sent->id));
  EXPECT_EQ(Books(), "30 = 30 + 0, paid 0") << "The login sends the rest.";
  EXPECT_THAT(reported, IsEmpty());
}

TEST_F(CreditsTest, AKillAsTheBatchLeavesLosesNothing) {
  Open();
  Earn(15);
  while (Calls("addRequest") == 0) Step();
  // Kills the game when the call has been made but no answer handled. Only the stored receipt can
  // tell the next run about the 15 credits.
  KillAndOpen();
  EXPECT_EQ(Books(), "15 = 15 + 0, paid 0");
}

TEST_F(CreditsTest, NothingLeavesWhileItsReceiptCannotBeStored) {
  Open();
  // With saves blocked no receipt can be stored, and a batch without one would be lost in a crash.
  // So neither the first call nor the retry may go out.
  Save::SaveManager::BlockAllSaves(true);
  Earn(15);
  Wait(20);
  EXPECT_EQ(Calls("addRequest") + Calls("handleBatchedRequests"), 0);

  Save::SaveManager::BlockAllSaves(false);
  Wait(16);
  EXPECT_EQ(Books(), "15 = 15 + 0, paid 0");
}

TEST_F(CreditsTest, FailedBatchesGoOutAgainThreeAtATime) {
  Open();
  Backend().FailWith(1199);
  // 75 credits make five batches, and each reports its own failure.
  Earn(5 * 15);
  Wait(2);
  EXPECT_THAT(reported, ElementsAre(203, 203, 203, 203, 203));

  Backend().AnswerNormally();
  Wait(15);
  // The first retry takes three receipts, 3 * 15 = 45, and the next one the other two.
  EXPECT_EQ(Books(), "75 = 45 + 30, paid 0");
  Wait(15);
  EXPECT_EQ(Books(), "75 = 75 + 0, paid 0");
  EXPECT_FALSE(RetryHandler::HasReceiptsToRetry());
}

TEST_F(CreditsTest, ABatchWhoseAnswerIsLostCountsOnceAndIsClosedWithinTheRun) {
  Open();
  // The ledger counts the batch, but the phone doesn't hear of it and asks again. The repeated ids
  // must add nothing.
  Backend().LoseAnswers();
  Earn(15);
  Wait(2);
  Backend().AnswerNormally();
  Wait(200);
  EXPECT_EQ(Books(), "15 = 15 + 0, paid 0");
}

TEST_F(CreditsTest, SatsEarnedBeforeTheFirstLoginAreNotCountedAgainInTheStartingBalance) {
  SetOnline(false);
  Open();
  Earn(4 * 15 + 2);
  // Offers the 62 sats as a starting balance too. If the ledger believed it, they would count
  // twice, as 124.
  ServerRequestManager::SetInitial(VuzManager::Satoshis());
  Wait(1);
  CloseAndReopen();
  SetOnline(true);
  Open();
  // Four full batches leave at the login, 4 * 15 = 60, and the last 2 credits follow later.
  EXPECT_EQ(Books(), "62 = 60 + 2, paid 0");
  Wait(200);
  EXPECT_EQ(Books(), "62 = 62 + 0, paid 0");
}

TEST_F(CreditsTest, ANewLedgerBeginsWithTheCreditsAndBelievesNoBalance) {
  SetOnline(false);
  Open();
  // Sets the balance without any credit behind it, so the ledger gets only the 3 sats earned after
  // it.
  VuzManager::SetSatoshis(100);
  Earn(3);
  CloseAndReopen();
  SetOnline(true);
  Open();
  EXPECT_EQ(Books(), "3 = 3 + 0, paid 0");
}

TEST_F(CreditsTest, ACreditThatNothingInTheGamePaysIsRefused) {
  Open();
  Earn(15, 100'000);
  // The credits end as refused: they neither reach the ledger nor stay among the unsent.
  Wait(220);
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 0");
}

TEST_F(CreditsTest, WhoEarnsFasterThanAnybodyCanHasToWait) {
  Open();
  Earn(15, 100);
  Wait(1);
  // The batch is held back, not refused, so its sats still show as unsent.
  EXPECT_EQ(Books(), "1500 = 0 + 1500, paid 0");
  // The hours add up: one isn't enough, but nine in all are.
  for (const auto& [hours, books] : {std::pair{1, "1500 = 0 + 1500, paid 0"}, {8, "1500 = 1500 + 0, paid 0"}}) {
    CloseAndReopen(hours * 3600);
    Open();
    EXPECT_EQ(Books(), books);
  }
  // An old account doesn't make a day longer.
  CloseAndReopen(100 * 24 * 3600);
  Open();
  Earn(15, 200);
  Earn(15, 200);
  Wait(1);
  // After 100 days only one of the two batches of 15 * 200 = 3000 is counted, 1500 + 3000 = 4500.
  // The other waits, so the long pause saved up no allowance.
  EXPECT_EQ(Books(), "7500 = 4500 + 3000, paid 0");
}

TEST_F(CreditsTest, ASpecialOfferOfTheHubIsPaidEachDayAndWhoHasMoreWaits) {
  Open();
  const auto take = [this](int offers) {
    for (int offer = 0; offer < offers; ++offer) {
      VuzManager::Instance()->AddSatoshis(900, Game::Vuz::SatoshiSourceType::EarnHub, {});
      // A single credit is far from a full batch, so each offer is sent by force.
      AddBatchManager::ForceSendAddRequests();
      Wait(1);
    }
  };
  const auto returnAfter = [this](int hours) {
    CloseAndReopen(hours * 3600);
    Open();
  };
  take(1);
  EXPECT_EQ(Books(), "900 = 900 + 0, paid 0") << "On the first evening,";
  returnAfter(15);
  take(1);
  EXPECT_EQ(Books(), "1800 = 1800 + 0, paid 0") << "the next morning,";
  returnAfter(24);
  take(2);
  // Of the two offers taken on this day one is paid, 1800 + 900 = 2700, and the second waits for
  // the next day.
  EXPECT_EQ(Books(), "3600 = 2700 + 900, paid 0") << "and the next, when there was a second.";
  returnAfter(24);
  EXPECT_EQ(Books(), "3600 = 3600 + 0, paid 0");
}

TEST_F(CreditsTest, WhoWinsAWeeksPrizesManyTimesWaitsForWeeks) {
  Open();
  for (int claim = 0; claim < 15; ++claim) {
    VuzManager::Instance()->AddSatoshis(30, Game::Vuz::SatoshiSourceType::EventLarge, {});
  }
  Wait(1);
  EXPECT_EQ(Books(), "450 = 0 + 450, paid 0");
  // 15 prizes of 30 make 450 sats. They still wait after 8 days and are counted after 16.
  for (const auto& [days, books] : {std::pair{8, "450 = 0 + 450, paid 0"}, {8, "450 = 450 + 0, paid 0"}}) {
    CloseAndReopen(days * 24 * 3600);
    Open();
    EXPECT_EQ(Books(), books);
  }
}

TEST_F(CreditsTest, ACreditThatAnOlderSaveSendsAgainCountsOnce) {
  Open();
  Earn(5);
  const std::string older = Save::SaveStateManager::GetCurrentSaveStateSerialized();
  AddBatchManager::ForceSendAddRequests();
  Wait(1);

  const auto state = Save::SaveStateManager::TryDeserializeToSaveState(older);
  const std::string key = "ServerSatsAddRequestBatch";
  // Puts back only the waiting list, so the same five credits are now on the ledger and in the
  // list.
  Save::SaveStateManager::LoadSaveValue(key, state->saveStateEntries.at(key));
  ASSERT_EQ(AddBatchManager::CurrentBatchSize(), 5);
  const std::string id = Backend().Database().Value("SELECT id FROM sats_entries WHERE sats = 1").AsText();
  // Ten new credits fill the batch with the five old ones. The ledger adds only the ten: 5 + 10 =
  // 15, not 20.
  Earn(10);
  Wait(1);
  EXPECT_EQ(Books(), "15 = 15 + 0, paid 0");

  services::SatsLedger another(Backend().Database(), "another player");
  // An id is used up for all players, so nobody else can be credited for it.
  another.Credit(id, 1, "TappedSat");
  EXPECT_EQ(another.Balance(), 0);
}

TEST_F(CreditsTest, OnlyWhatTheBackendHasProcessedIsDropped) {
  Open();
  Backend().FailWith(1);
  Earn(15);
  Wait(2);
  Backend().AnswerNormally();
  // The first call has failed already; now the retry is refused as well. It was made, but its
  // receipt must stay open and keep the 15 sats among the unsent.
  services::RefuseSatsRequestsWith(11);
  Wait(16);
  EXPECT_EQ(Calls("handleBatchedRequests"), 1);
  EXPECT_EQ(Books(), "15 = 0 + 15, paid 0");

  services::RefuseSatsRequestsWith(std::nullopt);
  Wait(16);
  EXPECT_EQ(Books(), "15 = 15 + 0, paid 0");
}

TEST_F(CreditsTest, AnErrorCodeIsReportedAndOnlyAnInvalidIterationClosesTheReceipt) {
  Open();
  // The order matters, since both checks look at all receipts: 102 closes its own and leaves none,
  // 10 leaves one open that isn't retried, and 101 leaves one that is.
  for (const auto& [code, isOpen, isRetried] : {std::tuple{102, false, false}, {10, true, false}, {101, true, true}}) {
    SCOPED_TRACE(code);
    services::RefuseSatsRequestsWith(code);
    Earn(15);
    Wait(1);
    // The exchange empties the list, so each round sees only its own code.
    EXPECT_THAT(std::exchange(reported, {}), ElementsAre(code));
    EXPECT_EQ(ReceiptHandler::HasAnyNotProcessedOfType(RequestKinds::Add), isOpen);
    EXPECT_EQ(RetryHandler::HasReceiptsToRetry(), isRetried);
  }
}

TEST_F(CreditsTest, RemoteValuesThatMakeNoSenseGiveWayToSoundOnes) {
  // Text that is no number gives the default of 15, and 0 is raised to 1, as a batch needs at
  // least one credit.
  for (const auto& [text, size] : {std::pair{"many", 15}, {"0", 1}, {"4", 4}}) {
    services::RemoteConfigTable::Set("satsSystemAddRequestBatchSize", text);
    KillAndOpen();
    EXPECT_EQ(RemoteOptions::AddRequestBatchSize(), size) << text;
  }
}

TEST_F(CreditsTest, AForcedSendTakesWhatThereIsOrSaysThatItSkipped) {
  Open();
  int skips = 0;
  ServerRequestManager::AddSkipped() += [&] { ++skips; };
  Earn(2);
  AddBatchManager::ForceSendAddRequests();
  // The credits left the list with the first call, so this one finds none and is the one that
  // skips.
  AddBatchManager::ForceSendAddRequests();
  Wait(1);
  EXPECT_EQ(skips, 1);
  EXPECT_EQ(Books(), "2 = 2 + 0, paid 0");
}

TEST_F(CreditsTest, OneStartingBalanceIsUnderWayAtATimeAndNoneFollowsAnAnswer) {
  Backend().StaySilent();
  Backend().MisbehaveOnlyIn("setInitial");
  Open();
  // Six seconds outlast the five that InitialStatus waits for an answer, so another request is
  // allowed.
  Wait(6);
  EXPECT_TRUE(ServerRequestManager::SetInitial(0));
  // Refused, because the request of the line before is still waiting.
  EXPECT_FALSE(ServerRequestManager::SetInitial(0));
  Wait(6);
  Backend().AnswerNormally();
  EXPECT_TRUE(ServerRequestManager::SetInitial(0));
  Wait(6);
  EXPECT_TRUE(InitialStatus::HasSentAndReceived());
  // Once an answer has come no further balance is sent in this run, whatever its amount.
  EXPECT_FALSE(ServerRequestManager::SetInitial(40));

  KillAndOpen();
  // Even when one is sent after a restart, the ledger doesn't take the 40 for a balance, and no
  // error is reported.
  ServerRequestManager::SendInitialSats(40);
  Wait(1);
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 0");
  EXPECT_THAT(reported, IsEmpty());
}

}  // namespace
}  // namespace Zorv::Security
