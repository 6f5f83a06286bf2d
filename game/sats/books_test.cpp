// The books balance, whatever the network, the backend and the phone do: seeded random histories.
//
// The suite plays a few of them, and tools/histories plays thousands. A failing one prints what happened.
#include <cstdlib>

#include "engine/loop/loop.h"
#include "engine/random/random.h"
#include "engine/storage/preferences.h"
#include "engine/text/format.h"
#include "game/sats/books_fixture_test.h"
#include "game/save/save_manager.h"
#include "services/outside.h"
#include "services/vuz/vuz_stand_in.h"

namespace Game::Vuz {
namespace {

using engine::FormatInvariant;
using services::Outside::SetOnline;

constexpr int kSeedsInTheSuite = 2;  // A history takes several seconds under the sanitizers.
constexpr int kMostEvents = 50;

int SeedCount() {
  const char* asked = std::getenv("MINE_HISTORIES");
  return asked ? std::atoi(asked) : kSeedsInTheSuite;
}

class BooksTest : public BooksFixture, public testing::WithParamInterface<int> {
 public:
  // Something that may happen next, and how often it does beside the others.
  struct Happening {
    int weight;
    void (BooksTest::*happen)();
  };

  void TearDown() override {
    BooksFixture::TearDown();
    if (HasFailure())
      ADD_FAILURE() << "The history of seed " << GetParam() << ", with the books before each line:" << history;
  }

  void PlayHistory(Happening changeOfPhone, bool isAllSaved = false) {
    std::vector<Happening> happenings;
    for (const Happening& happening : {Happening{8, &BooksTest::Credit},
                                       {4, &BooksTest::CreditStars},
                                       {7, &BooksTest::Withdraw},
                                       {9, &BooksTest::Wait},
                                       {7, &BooksTest::UpsetBackend},
                                       {1, &BooksTest::UpsetVuz},
                                       {1, &BooksTest::GoOffline},
                                       {1, &BooksTest::FillDisk},
                                       {4, &BooksTest::EndTroubles},
                                       {3, &BooksTest::Kill},
                                       {1, &BooksTest::Restart},
                                       {1, &BooksTest::StayAway},
                                       changeOfPhone}) {
      // Two phones that earn the same star are paid once.
      const bool mayCostSats = happening.happen == &BooksTest::Kill || happening.happen == &BooksTest::FillDisk ||
                               happening.happen == &BooksTest::CreditStars;
      if (!isAllSaved || !mayCostSats) happenings.insert(happenings.end(), happening.weight, happening);
    }

    if (random.Chance(0.1)) GoOffline();
    Launch();
    for (int left = random.Range(5, kMostEvents); left > 0; --left) {
      (this->*happenings[random.Next(static_cast<int>(happenings.size()))].happen)();
    }
    EndQuietly();
  }

  void EndQuietly() {
    EndTroubles();
    // Who has earned more than the backend believes has to wait, from the first credits that it hears of.
    Pass(60);
    Note("a quiet week");
    Leave(7 * 24 * 3600);
    PassQuietMinutes();
    EXPECT_FALSE(IsLoading());
  }

  void SendTheRest() {
    Note("the last credits are sent");
    AddBatchManager::ForceSendAddRequests();
    Pass(kSecondsToCount);
    EXPECT_EQ(AddBatchManager::UnsentSats(), 0);
  }

  static void ExpectTheLedgersBalance() {
    EXPECT_EQ(VuzManager::Satoshis(), Ledger().Balance() + AddBatchManager::UnsentSats());
  }

  void ExpectTheNextWithdrawalToBePaid() {
    SitOutTheCooldown();
    Credit();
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
    const int earned = earnedInThisSave->Value();
    Note("the save is uploaded, and goes on on a new phone");
    SwitchToPhone("phone " + std::to_string(++phones));
    LaunchAndSync();
    EXPECT_EQ(earnedInThisSave->Value(), earned);
  }

  // Both play on as they are: neither waits for what the other has uploaded.
  void GoOnWithTheOtherPhone() {
    phones = 1 - phones;
    const std::string phone = phones == 0 ? "" : "phone 1";
    Note("meanwhile on " + phone);
    Leave(1);
    SwitchToPhone(phone);
    Relaunch();
  }

  // Whatever the cloud has just now, and whatever that phone had.
  void PickUpAnyPhone() {
    const std::string phone = "phone " + std::to_string(random.Next(3));
    const bool isWiped = random.Chance(0.2);
    Note("on to " + phone + (isWiped ? ", wiped" : ""));
    SwitchToPhone(phone);
    EmptyDisk();
    if (isWiped) WipePhone();
    random.Chance(0.7) ? LaunchAndSync() : Relaunch();
  }

 private:
  template <class T>
  T OneOf(std::initializer_list<T> choices) {
    return choices.begin()[random.Next(static_cast<int>(choices.size()))];
  }

  void Note(const std::string& line) {
    history += FormatInvariant("\n  {0,-34} {1}", IsRunning() ? Books() : "", line);
  }
  static bool IsRunning() { return Zorv::Save::SaveManager::IsIntialized(); }
  void OnPress(const std::string& message, const std::string& button) override {
    Note("  \"" + message.substr(0, message.find_first_of(".:")) + "\": " + button);
  }

  void Credit() {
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
    if (seconds > 0) WaitFor(seconds + 1);
  }

  // Around the periods of the client: 7 s, 15 s, 28 s, 180 s.
  void Wait() { WaitFor(OneOf({0.1, 0.2, 0.5, 1.0, 3.0, 7.0, 8.0, 16.0, 30.0, 30.0, 190.0})); }
  void WaitFor(double seconds) {
    Note(FormatInvariant("{0:0.0} s pass", seconds));
    Pass(seconds);
  }

  void UpsetBackend() {
    const std::string where = OneOf({"", "", "withdrawRequest", "withdrawRequest", "withdrawRequest", "addRequest",
                                     "handleBatchedRequests", "setInitial", "processCompletedRequests"});
    const int lateness = OneOf({0, 0, 0, 2, 6, 10, 25, 40, 200});
    Backend().AnswerNormally();
    services::RefuseSatsRequestsWith(std::nullopt);
    Backend().MisbehaveOnlyIn(where);
    Backend().AnswerLate(lateness);
    Note(
        FormatInvariant("the backend is {0} s late in {1}, and {2}", lateness, where.empty() ? "all" : where, Upset()));
  }

  std::string Upset() {
    switch (random.Next(7)) {
      case 0:
        Backend().StaySilent();
        return "stays silent";
      case 1:
        Backend().LoseAnswers();
        return "acts, but its answers are lost";
      case 2:
        Backend().BreakOffAnswers();
        return "acts, but the connection breaks";
      case 3: {
        const std::string error = OneOf({"CloudScriptHTTPRequestError", "JavascriptException"});
        Backend().BreakOffFunctions(error);
        return "acts, but ends with " + error;
      }
      case 4: {
        const int code = OneOf({1211, 1199, 1123});
        Backend().FailWith(code);
        return "fails with " + std::to_string(code);
      }
      case 5: {
        // Not 102, which tells the game to drop the credits, nor 33, which says that it has paid.
        const int code = OneOf({11, 31, 35, 101, 400});
        services::RefuseSatsRequestsWith(code);
        return "refuses everything with " + std::to_string(code);
      }
      default:
        return "answers";
    }
  }

  void UpsetVuz() {
    auto& vuz = services::Get<services::VuzStandIn>();
    const int how = random.Next(3);
    Note(std::array{"VUZ is 12 s late", "VUZ fails", "VUZ stays silent"}[how]);
    how == 0 ? vuz.AnswerLate(12) : how == 1 ? vuz.FailWith(500) : vuz.StaySilent();
  }

  void GoOffline() {
    Note("offline");
    SetOnline(false);
  }

  void FillDisk() {
    if (fullDisk) return;
    Note("the disk is full");
    fullDisk = Disk();
    fullDisk->RunScript("CREATE TRIGGER full BEFORE INSERT ON preferences BEGIN SELECT RAISE(FAIL, 'full'); END");
  }
  void EmptyDisk() {
    if (fullDisk) fullDisk->RunScript("DROP TRIGGER full");
    fullDisk.reset();
  }

  void EndTroubles() {
    Note("all is well");
    SetOnline(true);
    EmptyDisk();
    Backend().AnswerNormally();
    services::RefuseSatsRequestsWith(std::nullopt);
    services::Get<services::VuzStandIn>().AnswerNormally();
  }

  void Kill() {
    Note("killed");
    StartAgain();
  }

  void Restart() {
    Note("closed and opened");
    engine::Loop::Quit();
    StartAgain();
  }

  void StartAgain() {
    const bool isDiskBehind = engine::Preferences::HasLastFlushFailed();
    KillAndReopen(OneOf({0.0, 700.0, 200'000.0}));
    if (!isDiskBehind) return Relaunch();

    // The cloud may have more than the full disk took. Playing on before it arrives would be playing an older save.
    EndTroubles();
    LaunchAndSync();
  }

  // A run's troubles end with it, so the next may begin in some of its own.
  void Relaunch() {
    EmptyDisk();
    SetOnline(true);
    if (random.Chance(0.15)) GoOffline();
    if (random.Chance(0.3)) UpsetBackend();
    Launch();
  }

  void StayAway() {
    const int seconds = OneOf({2, 30, 700});
    Note(FormatInvariant("{0} s in the background", seconds));
    Leave(seconds);
  }

  engine::RandomGenerator random{GetParam()};
  std::string history;
  int phones = 0;
  std::optional<services::Database> fullDisk;
};
INSTANTIATE_TEST_SUITE_P(Seed, BooksTest, testing::Range(0, SeedCount()));

TEST_P(BooksTest, EverySavedSatIsInTheLedgerOrPaidExactlyOnce) {
  PlayHistory({1, &BooksTest::MoveToNewPhoneByTheCloud});
  ExpectTheLedgersBalance();
  SendTheRest();
  EXPECT_EQ(Ledger().Balance() + Ledger().Paid(), earnedInThisSave->Value());
  ExpectTheNextWithdrawalToBePaid();
}

TEST_P(BooksTest, BetweenOlderSavesNoSatIsCountedOrPaidTwice) {
  PlayHistory({4, &BooksTest::PickUpAnyPhone});
  SendTheRest();
  ExpectTheLedgersBalance();
  EXPECT_GE(Ledger().Balance() + Ledger().Paid(), earnedInThisSave->Value());
  EXPECT_LE(Ledger().Balance() + Ledger().Paid(), earnedEver);
}

TEST_P(BooksTest, TwoPhonesAtOnceHaveWhatBothEarned) {
  PlayHistory({12, &BooksTest::GoOnWithTheOtherPhone}, /*isAllSaved=*/true);
  for (int phone = 0; phone < 2; ++phone) {
    GoOnWithTheOtherPhone();
    EndQuietly();
    ExpectTheLedgersBalance();
  }
  EXPECT_EQ(Ledger().Balance() + Ledger().Paid(), earnedEver);
}

}  // namespace
}  // namespace Game::Vuz
