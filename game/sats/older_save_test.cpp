// The books balance also when the game goes on from a save that is behind the ledger, and nothing is paid twice.
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/events/checklist/post_checklist_event_rewards.h"
#include "game/events/checklist/task_point_counter.h"
#include "game/sats/books_fixture_test.h"
#include "services/backend/games_sign_in_stand_in.h"
#include "services/outside.h"

namespace Game::Vuz {
namespace {

using Zorv::Security::SatoshiSystemError;
using Code = Zorv::Security::SatoshiSystemErrorCode;

// Each test begins on a phone whose save is in the cloud with 30 sats, then lets another phone go
// on from that save while the ledger has moved on. Books() gives the sats shown, those on the
// ledger plus those not confirmed yet, and those paid out: "49 = 45 + 4, paid 0".
class OlderSaveTest : public BooksFixture {
 protected:
  OlderSaveTest() {
    LaunchAndSync();
    // 15 credits of 2 sats fill a batch, so the upload holds 30 sats that the ledger has counted
    // and none that wait.
    Earn(15, 2);
    Pass(20);
    Upload();
  }

  // The phone in use dies, so that it uploads nothing more.
  void GoOnWith(const std::string& phone) {
    SwitchToPhone(phone);
    LaunchAndSync();
    Pass(kSecondsToCount);
  }
  void RedeemAndWait() {
    // Forgets the dialog of an earlier withdrawal, which WasTold could otherwise take for the
    // answer to this one.
    lastDialog.clear();
    Redeem();
    Pass(3);
  }
  bool WasTold(Code code) const { return lastDialog == SatoshiSystemError(code).message; }

 private:
  void OnPress(const std::string& message, const std::string& /*button*/) override { lastDialog = message; }

  std::string lastDialog;
};

TEST_F(OlderSaveTest, SatsEarnedSinceAreThereOnTheNextPhone) {
  // The first 15 of these 19 credits leave as a batch, 30 + 15 = 45. The other 4 exist only on
  // this phone and are gone with it.
  Earn(15 + 4, 1);
  Pass(1);
  EXPECT_EQ(Books(), "49 = 45 + 4, paid 0");

  GoOnWith("new");
  EXPECT_EQ(Books(), "45 = 45 + 0, paid 0");
}

TEST_F(OlderSaveTest, SatsThatWereOnTheirWayWhenItWasUploadedAreCountedAtOnce) {
  Backend().MisbehaveOnlyIn("addRequest");
  Backend().StaySilent();
  // The batch gets no answer, so the upload carries its 15 credits in an open receipt and not in
  // the waiting list.
  Earn(15, 1);
  Pass(1);
  Upload();
  GoOnWith("new");
  EXPECT_EQ(Books(), "45 = 45 + 0, paid 0");
}

TEST_F(OlderSaveTest, APhoneLostSecondsAfterAPaymentLeavesNoPaidSatsBehind) {
  RedeemAndWait();
  GoOnWith("new");
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 30");
}

TEST_F(OlderSaveTest, StarsThatItEarnsAgainPayOnceAndSpoilNoWithdrawal) {
  EarnStars(20);
  Pass(1);
  GoOnWith("second");
  EXPECT_EQ(Books(), "45 = 45 + 0, paid 0");
  // The second phone starts without these stars. 15 of them were counted for the first phone, so
  // only 5 are new to the ledger: 45 + 5 = 50.
  EarnStars(20);
  Pass(kSecondsToCount);
  EXPECT_EQ(Books(), "50 = 50 + 0, paid 0");

  GoOnWith("third");
  // These four were counted before, so the 54 shown is four too high until the ledger answers. The
  // withdrawal then pays 50 and leaves nothing over.
  EarnStars(4);
  EXPECT_EQ(Books(), "54 = 50 + 4, paid 0");
  RedeemAndWait();
  Pass(kSecondsToCount);
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 50");
  EXPECT_THAT(Logged(engine::LogLevel::Error), testing::IsEmpty());
}

TEST_F(OlderSaveTest, WhatIsLeftOfAWeekPaysOnceHoweverManyPhonesCollectIt) {
  using namespace Gameplay::Events;
  using Leftovers = PostChecklistEventRewardHandler;
  constexpr int kPoints = 80;  // They reach two prizes of sats.
  ChecklistEvent::ChecklistEventCurrencyManager::AddCurrency(ChecklistEvent::ChecklistEventCurrencyType::TaskPoint,
                                                             kPoints, {});
  ChecklistEvent::ChecklistEventTaskPointDisplayEffect::OnUpdateAmount().Raise(kPoints);
  Pass(1);
  // Eight days take the game past the week of the event, so its unclaimed prizes become leftovers.
  CloseAndReopen(8 * 86400);
  LaunchAndSync();
  Pass(1);
  const auto shown = Leftovers::CompileRewards();
  // Both prizes of sats are merged into one reward, worth 5 sats in all.
  EXPECT_EQ(std::ranges::count(shown, Gameplay::Castle::CastleRewardType::reward_sats,
                               &Gameplay::Castle::CastleReward::RewardType),
            1);
  Upload();
  GoOnWith("second");
  GoOnWith("third");

  // The empty name is the first phone. All three hold the same unclaimed leftovers by now.
  for (const char* phone : {"", "second", "third"}) {
    SwitchToPhone(phone);
    // Offline, a phone can't learn that another one has claimed already, so each shows 30 + 5.
    // Once online, the ledger must stay at 35 and not grow to 40 or 45.
    services::Outside::SetOnline(false);
    Launch();
    Build(R"({ template: "ui/Canvas", children: [{ template: "rewards/Dispatcher" }] })");
    Pass(1);
    ASSERT_TRUE(Leftovers::AnyRewardsToClaim()) << phone;
    Leftovers::ClaimAll();
    EXPECT_EQ(VuzManager::Satoshis(), 30 + 5) << phone;
    services::Outside::SetOnline(true);
    PassQuietMinutes();
    AddBatchManager::ForceSendAddRequests();
    Pass(kSecondsToCount);
    EXPECT_EQ(Books(), "35 = 35 + 0, paid 0") << phone;
  }
}

TEST_F(OlderSaveTest, SatsPaidSinceAreNotShownAgain) {
  // The phone dies before the upload that follows a payment.
  Redeem();
  // Goes in steps of a tenth of a second, for three seconds at most, to leave the phone as soon as
  // the payment shows.
  for (int frame = 0; frame < 30 && VuzManager::Satoshis() > 0; ++frame) Pass(0.1);
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 30");

  GoOnWith("new");
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 30");
}

TEST_F(OlderSaveTest, ARefusalTellsWhatAnotherPhoneHasLeft) {
  // The ledger falls to 10 while this phone still shows 30, so its request for 30 is refused and
  // the balance shown is then corrected.
  Ledger().Pay("by another phone", 20, "digger");
  RedeemAndWait();
  EXPECT_TRUE(WasTold(Code::NotEnoughSatsOnServer));
  Pass(kSecondsToCount);
  EXPECT_EQ(Books(), "10 = 10 + 0, paid 20");
}

TEST_F(OlderSaveTest, TwoPhonesWithTheSamePendingCreditsArePaidForThemOnce) {
  // Five credits are too few for a batch. They are uploaded while they wait, so both phones hold
  // them under the same ids.
  Earn(5, 1);
  Upload();
  GoOnWith("second");
  RedeemAndWait();
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 35");

  GoOnWith("");
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 35");
}

// As when the player chooses the progress of their other account.
TEST_F(OlderSaveTest, WhatWasNotSentYetComesAlongIntoTheSaveThatIsChosen) {
  // This copy is made before the five credits are earned. Loading it replaces the waiting list, so
  // they survive only because AddBatchManager carries them across: 30 + 5.
  const auto chosen = CloudSaveManager::ConvertLocalSaveToCloudSave(engine::TimeSpan(), false);
  Earn(5, 1);
  CloudSaveManager::LoadIntoGame(chosen, {});
  PassQuietMinutes();
  EXPECT_EQ(Books(), "35 = 35 + 0, paid 0");
}

TEST_F(OlderSaveTest, ANewPhoneThatIsPlayedOfflineForLongerHasTheOldSatsToo) {
  SwitchToPhone("new");
  services::Outside::SetOnline(false);
  Launch();
  // Makes this phone's save the longer one, so that it is kept. The 30 old sats can then come only
  // from the ledger.
  Pass(60);
  Earn(15, 1);
  services::Outside::SetOnline(true);
  PassQuietMinutes();
  EXPECT_EQ(Books(), "45 = 45 + 0, paid 0");
}

TEST_F(OlderSaveTest, ANewPhoneThatIsPlayedBeforeItsFirstLoginIsPaidForNoStarAgain) {
  EarnStars(20);
  Pass(kSecondsToCount);
  SwitchToPhone("new");
  services::Outside::SetOnline(false);
  Launch();
  // Without a login these credits have only draft ids. When the player id arrives they get their
  // final ones, by which the ledger knows 20 of the 24 stars: 30 + 24, not 30 + 20 + 24.
  EarnStars(24);
  Pass(60);
  services::Outside::SetOnline(true);
  PassQuietMinutes();
  EXPECT_EQ(Ledger().Balance(), 30 + 24);
}

// As a phone's backup is restored, for a player who isn't signed in or is another.
TEST_F(OlderSaveTest, ASaveThatIsCopiedToAnotherAccountBringsNoSats) {
  CloseAndReopen();
  const std::filesystem::path backup = folder / "backup.sqlite";
  // VACUUM INTO writes the open database into one complete file, which can be copied without its
  // journal.
  Disk().Run("VACUUM INTO ?", {backup.string()});
  services::GamesSignInStandIn::SetAccount("other");
  SwitchToPhone("clone");
  // Has to come after the switch, which selects the phone, and before the launch, which reads the
  // save.
  std::filesystem::copy(backup, dataFolder / "preferences.sqlite");
  LaunchAndSync();
  Pass(kSecondsToCount);
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 0");
}

// A receipt travels without its withdraw record, so the new phone can ask about the withdrawal, but not make it.
TEST_F(OlderSaveTest, AnOpenWithdrawalIsDeductedOnEachPhoneIfItWasPaidAndElseOnNone) {
  // The unpaid round comes first, since it leaves the 30 sats on the ledger for the paid round to
  // withdraw.
  for (const bool wasPaid : {false, true}) {
    SCOPED_TRACE(wasPaid);
    Backend().MisbehaveOnlyIn("withdrawRequest");
    // With lost answers the backend pays but the phone doesn't hear of it; with silence nothing is
    // paid. The phone sees no difference.
    wasPaid ? Backend().LoseAnswers() : Backend().StaySilent();
    RedeemAndWait();
    Upload();
    // Each round takes a phone that hasn't been used yet, then returns to the one that asked.
    for (const char* phone : {wasPaid ? "third" : "second", ""}) {
      GoOnWith(phone);
      PassQuietMinutes();
      EXPECT_EQ(Books(), wasPaid ? "0 = 0 + 0, paid 30" : "30 = 30 + 0, paid 0") << phone;
    }
  }
}

TEST_F(OlderSaveTest, AWithdrawalThatTimedOutAndWasThenRefusedIsNotRepeated) {
  Backend().MisbehaveOnlyIn("withdrawRequest");
  Backend().StaySilent();
  Redeem();
  // Long enough for the request to time out, so the save is uploaded with the withdrawal still
  // undecided.
  Pass(35);
  Upload();
  GoOnWith("new");
  PassQuietMinutes();
  RedeemAndWait();
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 30");
}

}  // namespace
}  // namespace Game::Vuz
