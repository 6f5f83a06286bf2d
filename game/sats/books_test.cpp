// The books balance, whatever the network, the backend and the phone do.
#include "game/sats/history_fixture_test.h"

namespace Game::Vuz {
namespace {

using engine::FormatInvariant;

// Plays histories of credits, withdrawals, troubles and changes of phone, then compares three
// counts: the wallet's balance, the ledger and the tests' own tally of what was earned.
class BooksTest : public HistoryFixture {
 public:
  using Choice = Happening<BooksTest>;

  void PlayHistory(Choice changeOfPhone, bool isAllSaved = false) {
    std::vector<Choice> choices{{8, &BooksTest::Credit},      {7, &BooksTest::Withdraw},
                                {9, &BooksTest::Wait},        {7, &BooksTest::UpsetBackend},
                                {1, &BooksTest::UpsetVuz},    {1, &BooksTest::GoOffline},
                                {4, &BooksTest::EndTroubles}, {1, &BooksTest::Restart},
                                {1, &BooksTest::StayAway},    changeOfPhone};
    // These may cost sats, and two phones that earn the same star are paid once.
    if (!isAllSaved) {
      choices.insert(choices.end(), {{4, &BooksTest::CreditStars}, {1, &BooksTest::FillDisk}, {3, &BooksTest::Kill}});
    }
    HistoryFixture::PlayHistory(choices);
    EndQuietly();
  }

  // Unsent credits are in neither the ledger's balance nor its paid sum, so they have to go out
  // before those two are compared with what was earned.
  void SendTheRest() {
    Note("the last credits are sent");
    AddBatchManager::ForceSendAddRequests();
    Pass(kSecondsToCount);
    EXPECT_EQ(AddBatchManager::UnsentSats(), 0);
  }

  // This also holds while credits are unsent: a wallet of 20 may be 15 in the ledger and 5 still
  // on the phone.
  static void ExpectTheLedgersBalance() {
    EXPECT_EQ(VuzManager::Satoshis(), Ledger().Balance() + AddBatchManager::UnsentSats());
  }

  void ExpectTheNextWithdrawalToBePaid() {
    SitOutTheCooldown();
    Credit();
    // Taken after the credit and before the withdrawal, as both change the balance. With 30 sats
    // and a limit of 20, the paid sum has to grow by 20, and 10 stay.
    const int paid = Ledger().Paid() + std::min(VuzManager::Satoshis(), VuzManager::Instance()->MaxClaimable());
    Withdraw();
    WaitFor(3);
    EXPECT_EQ(Ledger().Paid(), paid);
    EXPECT_EQ(VuzManager::Satoshis(), earnedInThisSave->Value() - paid);
  }

  // The save arrives as it is, with its open receipts.
  void MoveToNewPhoneByTheCloud() {
    EndTroubles();
    // The login may still have to be tried again.
    bool isUploaded = false;
    for (int tries = 0; tries < 10 && !isUploaded; ++tries) {
      WaitFor(15);
      isUploaded = TryUpload();
    }
    ASSERT_TRUE(isUploaded);
    // The tally travels with the save, so finding the same number on the new phone shows that the
    // uploaded save was taken over.
    const int earned = earnedInThisSave->Value();
    Note("the save is uploaded, and goes on on a new phone");
    SwitchToPhone("phone " + std::to_string(++phones));
    LaunchAndSync();
    EXPECT_EQ(earnedInThisSave->Value(), earned);
  }

 private:
  void Credit() {
    // A happening may come when there is no wallet or nothing can be earned, and is then skipped.
    if (!VuzManager::Instance() || !VuzManager::CanEarnSats()) return;
    const int credits = OneOf({1, 1, 3, 14, 15, 16, 50});
    const int satsEach = OneOf({1, 1, 2, 7});
    Note(FormatInvariant("{0} credits of {1}", credits, satsEach));
    Earn(credits, satsEach);
  }

  void CreditStars() {
    if (!VuzManager::Instance() || !VuzManager::CanEarnSats()) return;
    const int stars = OneOf({1, 4, 16});
    Note(FormatInvariant("{0} stars", stars));
    EarnStars(stars);
  }

  void Withdraw() {
    if (!VuzManager::Instance() || IsLoading()) return Wait();
    // An empty wallet would leave nothing to withdraw.
    if (VuzManager::Satoshis() == 0) Credit();
    // A phone that has forgotten the wait meets the backend's own.
    random.Chance(0.2) ? VuzManager::SetNextWithdraw(VuzManager::Now().AddMinutes(-1)) : SitOutTheCooldown();
    Note("redeem");
    Redeem();
    // A withdrawal takes about ten frames, and what comes next may come in any of them.
    WaitFor(0.1 * random.Next(15));
  }

  void SitOutTheCooldown() {
    const double seconds = (VuzManager::NextWithdraw() - VuzManager::Now()).TotalSeconds();
    // The extra second makes sure that the wait is over; a time already past needs none.
    if (seconds > 0) WaitFor(seconds + 1);
  }
};
INSTANTIATE_TEST_SUITE_P(Seed, BooksTest, Seeds());

// The wallet is checked once with credits possibly unsent, and the totals after they are sent.
TEST_P(BooksTest, EverySavedSatIsInTheLedgerOrPaidExactlyOnce) {
  PlayHistory({1, &BooksTest::MoveToNewPhoneByTheCloud});
  ExpectTheLedgersBalance();
  SendTheRest();
  EXPECT_EQ(Ledger().Balance() + Ledger().Paid(), earnedInThisSave->Value());
  ExpectTheNextWithdrawalToBePaid();
}

// An older save may not know of sats that the ledger already has, so the total is only bounded. If
// the save counts 10 and 25 were earned on all phones, it may be anything from 10 to 25.
TEST_P(BooksTest, BetweenOlderSavesNoSatIsCountedOrPaidTwice) {
  PlayHistory({4, &BooksTest::PickUpAnyPhone});
  SendTheRest();
  ExpectTheLedgersBalance();
  EXPECT_GE(Ledger().Balance() + Ledger().Paid(), earnedInThisSave->Value());
  EXPECT_LE(Ledger().Balance() + Ledger().Paid(), earnedEver);
}

// Happenings that may cost sats are left out, so the total has to equal all that was ever earned.
TEST_P(BooksTest, TwoPhonesAtOnceHaveWhatBothEarned) {
  PlayHistory({12, &BooksTest::GoOnWithTheOtherPhone}, /*isAllSaved=*/true);
  // The first turn settles the other phone, and the second the one on which the history ended, so
  // neither holds anything back from the final sum.
  for (int phone = 0; phone < 2; ++phone) {
    GoOnWithTheOtherPhone();
    EndQuietly();
    ExpectTheLedgersBalance();
  }
  EXPECT_EQ(Ledger().Balance() + Ledger().Paid(), earnedEver);
}

}  // namespace
}  // namespace Game::Vuz
