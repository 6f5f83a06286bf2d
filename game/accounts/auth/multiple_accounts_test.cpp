// The choice between two accounts: whatever goes wrong, only the progress that the player gave up is lost.
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "game/accounts/auth/auth_fixture_test.h"
#include "game/accounts/auth/choosing_fixture_test.h"
#include "game/accounts/auth/multiple_accounts_display.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/bonus/bonus_satoshi_behaviours.h"
#include "game/sats/requests/satoshi_add.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/save_manager.h"
#include "loc_ids/accounts.h"
#include "services/device/alert_dialog_stand_in.h"
#include "services/sats/sats_ledger.h"

namespace Zorv::Authentication {
namespace {

using CloudSave::barrels;
using testing::Contains;
using testing::HasSubstr;

// The number of barrels tells which mine is which: after a choice, 3 means that the device's
// progress was kept and 7 that of the games account.
constexpr int kOnDevice = 3;
constexpr int kInGamesAccount = 7;
const services::Identity kDevice{services::Identity::Kind::AndroidDevice, "new"};

// The games account has a mine from an old phone, and the phone at hand an account and a mine of its own.
class TwoAccountsTest : public ChoosingFixture<AuthFixture> {
 protected:
  // The game runs afterwards, and hasn't logged in yet.
  void Prepare(double gamesSeconds = 3723, double deviceSeconds = 600) {
    SwitchToPhone(kDevice.id);
    // Both accounts exist at the backend before the game starts, so the games sign-in leads to an
    // account other than the device's, and there is something to choose.
    gamesAccount = Backend().Accounts().LogIn({services::Identity::Kind::Games, "miner"}, true);
    deviceAccount = Backend().Accounts().LogIn(kDevice, true);
    Start();
    Step(2);
    Consent();
    SetGamesSave(TextOf(RecordOf(kInGamesAccount, gamesSeconds)));
    SetTimePlayed(deviceSeconds);
    barrels->SetValue(kOnDevice);
    // Committed at once, so that a test may kill the game right after this and still find the
    // device's mine on the phone.
    ASSERT_TRUE(Save::SaveManager::CommitNow());
  }
  void Restart() {
    KillAndReopen();
    Start();
  }

  static void PressBack() {
    UI::UiScreenManager::OnBackButtonPressed();
    Play(0.4);
  }

  static std::string TextOf(const CloudSave::CloudSaveState& record) {
    return Serialization::Serializer::Serialize(record);
  }
  // Marks the save of the games account with overwriteLocal, which is how these tests represent a
  // save that support put back.
  void PutGamesSaveBack() const {
    auto record = Serialization::Serializer::Deserialize<CloudSave::CloudSaveState>(GamesSave());
    record.overwriteLocal = true;
    SetGamesSave(TextOf(record));
  }
  // Undoes a choice for the next round. The phone is wiped, the saves of all accounts are deleted,
  // and the device is linked to its own account again, since a choice that went through has moved
  // it to the other one.
  void SeparateAccounts() {
    WipePhone();
    Backend().Database().RunScript("DELETE FROM user_data");
    Backend().Accounts().Link(deviceAccount, kDevice, true);
  }

  std::string GamesSave() const { return Backend().Accounts().UserDataOf(gamesAccount)["SaveState"]; }
  void SetGamesSave(const std::string& text) const {
    Backend().Accounts().SetUserData(gamesAccount, "SaveState", text);
  }
  static size_t Dialogs() { return services::Get<services::AlertDialogStandIn>().Told().size(); }

  // Whichever progress was kept, the player ends up in the games account. The barrels are compared
  // on the phone and in the cloud, because a choice that reached just one of them would be undone
  // by the next sync. CanUpload shows that the resolution has ended.
  void ExpectResolved(bool keptDevice) {
    const int kept = keptDevice ? kOnDevice : kInGamesAccount;
    EXPECT_EQ(Auth::PlayerId(), gamesAccount);
    EXPECT_EQ(barrels->Value(), kept);
    EXPECT_EQ(BarrelsInCloud(), kept);
    EXPECT_FALSE(IsLoading() || IsChoiceOpen());
    EXPECT_TRUE(Manager::CanUpload());
  }
  // Checks the backend's session as well as the game's own player id, because the session may
  // belong to the other account during a resolution and has to be brought back. The games save is
  // compared as a whole text, so that even a change which leaves the barrels alone is noticed.
  void ExpectNothingChanged(const std::string& gamesSave) {
    EXPECT_EQ(Backend().SessionPlayerId(), deviceAccount);
    EXPECT_EQ(Auth::PlayerId(), deviceAccount);
    EXPECT_EQ(barrels->Value(), kOnDevice);
    EXPECT_EQ(GamesSave(), gamesSave);
    EXPECT_FALSE(IsLoading() || IsChoiceOpen());
    EXPECT_TRUE(Manager::CanUpload());
  }

  std::string gamesAccount;
  std::string deviceAccount;
};

TEST(PlayTimeText, ShowsHoursAndTwoDigitsOfMinutes) {
  // 90000 seconds are 1500 minutes, or 25 hours: the hours don't turn into days. 59 seconds
  // already get an hour of zero, unlike no time at all.
  const std::pair<double, const char*> cases[] = {{0, "00"},      {59, "0h00"},     {600, "0h10"},
                                                  {3723, "1h02"}, {36000, "10h00"}, {90000, "25h00"}};
  for (const auto& [seconds, text] : cases) EXPECT_EQ(MultipleAccountsDisplay::PlayTimeText(seconds), text);
}

TEST_F(TwoAccountsTest, NothingGoesOutUnderTheOtherAccountWhileThePlayerChooses) {
  Prepare();
  AwaitChoice();
  const std::string gamesSave = GamesSave();
  std::string heard;
  const auto call = [&heard] {
    Auth::ExecuteServerFunction(
        {"knock"}, [&heard] { heard = "answer"; },
        [&heard](const engine::BackendError& error) { heard = error.Name(); });
  };
  // This call is held back while the cards are open. The upload, the deletion and leaving the game
  // are tried as well, and none of them may reach the backend.
  call();
  Manager::UploadSaveState(true);
  Manager::DeleteCloudSaveData({}, {});
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("Failed to delete")));
  Leave(1);
  Wait(1);
  // Both counts must be zero for the sum to be zero.
  EXPECT_EQ(Uploads() + Requests("knock"), 0);

  // Closing the cards ends the resolution with the device's account still in place, so the call
  // that was held back goes out now and gets its answer.
  PressBack();
  Wait(1);
  EXPECT_EQ(heard, "answer");
  ExpectNothingChanged(gamesSave);

  // The choice returns. A call that was made for the account left behind never reaches the new one.
  Restart();
  AwaitChoice();
  call();
  // This time the player moves to the games account. The call belonged to the device's account, so
  // it ends with an error and isn't sent in the name of the new one.
  Choose(true);
  Wait(1);
  EXPECT_EQ(heard, "NotAuthenticated");
  EXPECT_EQ(Requests("knock"), 0);
}

TEST_F(TwoAccountsTest, TheBackKeyTakesBackTheQuestionBeforeTheChoiceAndPassesOverAScreenBelow) {
  Prepare();
  AwaitChoice();
  Tap("GamesAccount/Keep");
  Play(0.4);  // A question that is only sliding in takes no answer.
  // This screen opens after the question and would therefore get the back key. It lies in a canvas
  // of its own, outside the display, so the display has to claim the key again: the first press
  // then closes the question, the second the cards, and the screen below stays open.
  auto& below = Build(R"({ template: "ui/Popup" })", &Build(R"({ template: "ui/Canvas" })")).Require<UI::UiScreen>();
  below.Display(true);
  PressBack();
  EXPECT_TRUE(IsChoiceOpen());
  PressBack();
  EXPECT_FALSE(IsChoiceOpen());
  EXPECT_TRUE(below.IsDisplaying());
}

TEST_F(TwoAccountsTest, AGamesAccountWithoutASaveTakesTheDevicesUnasked) {
  Prepare();
  SetGamesSave("");
  Wait(3);
  // The outcome is the same as if the player had kept the device's progress: 3 barrels under the
  // id of the games account, with no cards shown.
  ExpectResolved(true);
}

TEST_F(TwoAccountsTest, TheQuestionTellsOfSatsOnlyWhereSomeStayBehind) {
  using Game::Vuz::VuzManager;
  struct Case {
    bool livesOn;
    int counted;
    int unsent;
    bool isTold;
  };
  // Sats stay behind only if the account has another identity and the backend has already counted
  // some. In the second case 15 of 28 do; in the third all 13 are still unsent, so none are left
  // there and the question doesn't mention any.
  for (const auto& [livesOn, counted, unsent, isTold] :
       {Case{false, 15, 0, false}, Case{true, 15, 13, true}, Case{true, 0, 13, false}, Case{true, 0, 0, false}}) {
    SCOPED_TRACE(std::to_string(counted) + " + " + std::to_string(unsent) + (livesOn ? " in a living account" : ""));
    Prepare();
    if (livesOn) Backend().Accounts().Link(deviceAccount, {services::Identity::Kind::Games, "former owner"}, false);
    Security::SatoshiAdd::Handler().Add(unsent, Game::Vuz::SatoshiSourceType::TappedSat, "");
    VuzManager::TakeOverCount(counted + unsent);
    AwaitChoice();
    Tap("DeviceAccount/Keep");
    const auto& display = UI::UiController::GetUiCanvas<MultipleAccountsDisplay>();
    const auto labels = display.Owner().AllBelow<engine::Label>();
    const std::string told = Localization::LocalizationManager::GetText(LocIdsAccounts::AccountConfirmSats);
    EXPECT_EQ(std::ranges::any_of(labels, [&](auto* label) { return engine::Contains(label->Text(), told); }), isTold);
    SeparateAccounts();
  }
}

TEST_F(TwoAccountsTest, AfterASlowSignInTheBonusesOfTheAccountThatIsTakenCount) {
  using Cache = Game::GoldenKPI::BonusSatoshi::BonusSatoshiInfoCache;
  Prepare();
  Backend().Database().Run("INSERT INTO bonus_claims VALUES (?, 'SignUp')", {gamesAccount});
  // The games sign-in answers late, so the bonuses are first fetched for the device's account,
  // where SignUp wasn't claimed. Once the games account is taken, its own claims have to replace
  // them, or a bonus could be claimed twice.
  Games().AnswerLate(6);
  PlayUntil(&Cache::HasCache);
  EXPECT_FALSE(Cache::HasClaimed("SignUp"));
  AwaitChoice();
  Choose(false);
  Wait(5);
  EXPECT_TRUE(Cache::HasClaimed("SignUp"));
}

TEST_F(TwoAccountsTest, ASignInIsNotTakenFromItsMineByAPhoneThatWasLinkedToAnotherPlayer) {
  Prepare();
  const services::Identity formerOwner{services::Identity::Kind::Games, "former owner"};
  // The device's account now has a second games identity. Moving this phone to the miner's account
  // must not take that identity along: the former owner still has to find the account afterwards.
  Backend().Accounts().Link(deviceAccount, formerOwner, false);
  AwaitChoice();
  Choose(false);
  Wait(5);
  ExpectResolved(false);
  EXPECT_EQ(Backend().Accounts().OwnerOf(formerOwner), deviceAccount);
}

TEST_F(TwoAccountsTest, WhatTheOldPhoneUploadsWhileTheCardsAreOpenIsNotReplacedByWhatTheyShowed) {
  Prepare();
  AwaitChoice();
  // The cards still show 7 barrels while the cloud now has 8. The choice has to read the save
  // again, or it would put the older one back over the newer.
  SetGamesSave(TextOf(RecordOf(kInGamesAccount + 1, 9000)));
  Choose(false);
  Wait(8);
  Leave(1);
  EXPECT_EQ(barrels->Value(), kInGamesAccount + 1);
  EXPECT_EQ(BarrelsInCloud(), kInGamesAccount + 1);
}

TEST_F(TwoAccountsTest, WhatIsPlayedOfAMineThatSupportPutBackStaysThoughItWasNotUploadedAtFirst) {
  Prepare();
  PutGamesSaveBack();
  AwaitChoice();
  // The upload that should follow the choice fails, so the save in the cloud keeps its
  // overwriteLocal mark. After the restart that mark must not be applied a second time, or the 8
  // barrels would fall back to 7.
  BackendIn("UpdateUserData").FailWith(kServerError);
  Choose(false);
  Wait(5);
  ASSERT_EQ(barrels->Value(), kInGamesAccount);
  barrels->SetValue(kInGamesAccount + 1);
  ASSERT_TRUE(Save::SaveManager::CommitNow());
  Restart();
  Wait(5);
  Backend().AnswerNormally();
  Restart();
  Wait(5);
  EXPECT_EQ(barrels->Value(), kInGamesAccount + 1);
  EXPECT_EQ(BarrelsInCloud(), kInGamesAccount + 1);
  TakeErrors();
}

const std::string kOld = "old";
const std::string kThird = "third";

// The old phone has the longer mine, which was given up on another.
class OldPhoneTest : public TwoAccountsTest {
 protected:
  // The phone at hand is prepared first, then the old phone signs in and gets the 7 barrels as its
  // local mine. Back on the first phone the cards are left open, so a test can begin with the
  // choice.
  void PrepareBothPhones() {
    Prepare();
    SwitchToPhone(kOld);
    LogInAndSync();
    Wait(5);
    ASSERT_EQ(barrels->Value(), kInGamesAccount);
    SwitchToPhone(kDevice.id);
    Start();
    AwaitChoice();
  }
  // One full visit on a phone: start, time to sync, and an upload at the end. The upload matters,
  // since it gives the phone the chance to spread a mine that should be gone.
  void GoOnWith(const std::string& phone) {
    SwitchToPhone(phone);
    Start();
    Consent();
    Wait(8);
    Upload();
  }
  // Each of the three phones has local state of its own, so wiping the current one isn't enough.
  // The third phone's link is deleted too, because its account is created anew in each round.
  void StartOver() {
    SeparateAccounts();
    Backend().Database().Run("DELETE FROM links WHERE id = ?", {kThird});
    for (const std::string& phone : {kDevice.id, kOld, kThird}) {
      SwitchToPhone(phone);
      WipePhone();
    }
  }
  static void Upload() {
    Manager::UploadSaveState();
    Wait(1);
  }
  // Adds play time and ten barrels together, so that the longer mine can also be told apart: 3
  // become 13, and 7 become 17.
  static void PlayFor(double seconds) {
    SetTimePlayed(PlayerStats::PlayerStatTimePlayed::TotalSecondsPlayed() + seconds);
    barrels->SetValue(barrels->Value() + 10);
    ASSERT_TRUE(Save::SaveManager::CommitNow());
  }
};

TEST_F(OldPhoneTest, TakesTheChosenMineHoweverLongItsOwnWasPlayedSince) {
  for (const bool isChoiceLate : {false, true}) {
    SCOPED_TRACE(isChoiceLate);
    PrepareBothPhones();
    // With this fault the old phone comes back before the choice has reached the cloud, and can
    // upload its own mine first.
    if (isChoiceLate) BackendIn("UpdateUserData").FailWith(kServerError);
    Choose(true);
    Wait(5);

    SwitchToPhone(kOld);
    Backend().FailWith(kServerError);
    Start();
    Wait(2);
    // The old phone plays on without a line and now has 17 barrels and far more time than the
    // chosen mine, so a comparison by play time would let it win.
    PlayFor(9000);
    TakeErrors();
    if (isChoiceLate) GoOnWith(kOld);
    // The first phone is visited again at the end, to see that the old one didn't leave its own
    // mine in the cloud.
    for (const std::string& phone : {kDevice.id, kOld, kDevice.id}) {
      GoOnWith(phone);
      EXPECT_EQ(barrels->Value(), kOnDevice);
      EXPECT_EQ(BarrelsInCloud(), kOnDevice);
    }
    StartOver();
  }
}

TEST_F(OldPhoneTest, TakesWhatSupportPutBackLikeTheOthersWhicheverIsFirst) {
  for (const std::string& first : {kOld, kDevice.id, kThird}) {
    SCOPED_TRACE(first);
    PrepareBothPhones();
    auto givenUp = Serialization::Serializer::Deserialize<CloudSave::CloudSaveState>(GamesSave());
    // The copy is taken before the choice and marked, then put in the cloud after the chosen mine
    // has grown to 13 barrels. It must win in spite of its shorter time.
    givenUp.overwriteLocal = true;
    Choose(true);
    Wait(5);
    PlayFor(9000);
    Upload();
    PutInCloud(givenUp);
    // The phone that takes the save first must not use up the mark for the others, so each
    // possible first phone gets a round.
    for (const std::string& phone : {first, kDevice.id, kOld}) {
      GoOnWith(phone);
      EXPECT_EQ(barrels->Value(), kInGamesAccount);
    }
    StartOver();
  }
}

TEST_F(OldPhoneTest, TakesTheMineThatWasChosenLastThoughAnotherChoiceIsCarriedOutLaterOrHasAWrongDate) {
  for (const int yearsAhead : {0, 3}) {
    SCOPED_TRACE(yearsAhead);
    PrepareBothPhones();
    engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(yearsAhead));
    // Without a shift of the clock, the first choice is delayed by a fault and carried out after
    // the second. With it, the first choice bears a date three years ahead. Neither may beat the
    // second choice, whose mine has 4 barrels.
    if (yearsAhead == 0) BackendIn("GetUserData").FailWith(kServerError);
    Choose(true);
    Wait(3);

    SwitchToPhone(kThird);
    engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(-yearsAhead));
    // The third phone needs an account of its own, or there would be nothing to choose between.
    Backend().Accounts().LogIn({services::Identity::Kind::AndroidDevice, kThird}, true);
    Start();
    Consent();
    barrels->SetValue(kOnDevice + 1);
    AwaitChoice();
    Choose(true);
    Wait(5);
    for (const std::string& phone : {kDevice.id, kOld, kThird}) {
      GoOnWith(phone);
      EXPECT_EQ(barrels->Value(), kOnDevice + 1);
    }
    StartOver();
  }
}

TEST_F(OldPhoneTest, WhatItAddsToTheChosenMineStaysThoughTheChoiceWasNeverConfirmed) {
  PrepareBothPhones();
  // The upload arrives, as the old phone's 3 barrels show, but the first phone never hears of it.
  // When it tries again, it must recognise its own choice in the cloud and not replace the 13
  // barrels that grew from it.
  BackendIn("UpdateUserData").LoseAnswers();
  Choose(true);
  Wait(1);
  GoOnWith(kOld);
  ASSERT_EQ(barrels->Value(), kOnDevice);
  PlayFor(100);
  Upload();
  GoOnWith(kDevice.id);
  EXPECT_EQ(barrels->Value(), kOnDevice + 10);
  EXPECT_EQ(BarrelsInCloud(), kOnDevice + 10);
  TakeErrors();
}

TEST_F(OldPhoneTest, TakesTheChosenMineThoughItsOwnWasDeletedInTheCloudMeanwhile) {
  PrepareBothPhones();
  // The old phone still has its 7 barrels, while the cloud no longer shows the save they came
  // from. The chosen 3 must replace them all the same.
  SetGamesSave("");
  Choose(true);
  Wait(5);
  GoOnWith(kOld);
  EXPECT_EQ(barrels->Value(), kOnDevice);
}

TEST_F(OldPhoneTest, DoesNotReplaceTheChosenMineInMidPlay) {
  PrepareBothPhones();
  const std::string givenUp = GamesSave();
  Choose(true);
  Wait(5);
  const std::string chosen = GamesSave();
  // The given-up save goes back into the cloud so that the old phone starts with it; the chosen
  // one then appears while the game is running.
  SetGamesSave(givenUp);
  GoOnWith(kOld);
  SetGamesSave(chosen);
  Wait(3);
  Upload();
  Leave(1);
  // An upload and a short absence must neither overwrite the chosen save nor change the mine under
  // the player's hands. The longer absence below is the moment when the phone may take it.
  EXPECT_EQ(GamesSave(), chosen);
  EXPECT_EQ(barrels->Value(), kInGamesAccount);
  Leave(10);
  Wait(8);
  EXPECT_EQ(barrels->Value(), kOnDevice);
}

TEST_F(TwoAccountsTest, AChoiceThatCameToNothingCostsNoProgressLater) {
  Prepare();
  AwaitChoice();
  Choose(false);
  // The chosen save disappears before the choice is carried out. A note of that choice which
  // outlived the restart could later throw away the device's mine, now at 4 barrels.
  SetGamesSave("");
  Restart();
  Wait(3);
  barrels->SetValue(kOnDevice + 1);
  Step();
  Restart();
  Wait(6);
  EXPECT_EQ(barrels->Value(), kOnDevice + 1);
}

TEST_F(TwoAccountsTest, ASaveThatCantBeReadIsReportedAndLeftAlone) {
  Prepare();
  const std::string sound = GamesSave();
  // A save cut in half, plain junk, very deep nesting, a record without usable entries and an
  // entry of an unknown type. None may be taken for an account without a save, because the
  // device's mine would then replace it unasked.
  for (const std::string& text : {sound.substr(0, sound.size() / 2), std::string("junk"), std::string(5000, '['),
                                  std::string(R"({"playTime":9,"saveState":{"saveStateEntries":{}}})"),
                                  std::string(R"({"saveState":{"saveStateEntries":{"A":{"$type":"No.Such"}}}})")}) {
    SCOPED_TRACE(text.substr(0, 60));
    SetGamesSave(text);
    Restart();
    Wait(3);
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("Cannot resolve accounts")));
    EXPECT_EQ(Dialogs(), 1u);
    Leave(1);
    ExpectNothingChanged(text);
  }
}

TEST_F(TwoAccountsTest, OnAWipedPhoneThisDeviceMeansItsCloudSave) {
  Prepare();
  AwaitChoice();
  PressBack();
  Wait(1);
  Leave(1);

  // The device's mine had time to reach its own account before this. Afterwards the phone has
  // none, so the 3 barrels can come only from the cloud.
  WipePhone();
  LogIn();
  AwaitChoice();
  PlayUntil([] { return !IsLoading(); });
  Choose(true);
  Wait(2);
  ExpectResolved(true);
}

TEST_F(TwoAccountsTest, ALineThatStaysDownDoesNotKeepThePlayerWaiting) {
  Prepare();
  AwaitChoice();
  const std::string gamesSave = GamesSave();
  Backend().StaySilent();
  Choose(false);
  Wait(21);
  // Checked second by second, as a retry in the background must not bring the loading view back.
  for (int second = 0; second < 15; ++second) {
    ASSERT_FALSE(IsLoading());
    Wait(1);
  }
  EXPECT_EQ(Dialogs(), 1u);

  Backend().AnswerNormally();
  Wait(15);
  ExpectNothingChanged(gamesSave);
  TakeErrors();
}

TEST_F(TwoAccountsTest, WhoPutsTheChoiceOffWithoutALineIsReportedOnce) {
  const auto reports = [] {
    return services::AnalyticsStandIn::Events("auth_process_start").size() +
           services::AnalyticsStandIn::Events("auth_process_concluded").size();
  };
  Prepare();
  AwaitChoice();
  Backend().FailWith(kServerError);
  const size_t before = reports();
  PressBack();
  Wait(30);
  // Returning to the device's account fails for as long as the line is down. However often that is
  // tried again, it may add just one start and one conclusion to the reports.
  EXPECT_LE(reports(), before + 2);
  TakeErrors();
}

// In each of these the chosen progress is the shorter one, which would lose by play time.
class ChoiceTest : public TwoAccountsTest, public testing::WithParamInterface<bool> {
 protected:
  void SetUp() override { keepsDevice ? Prepare(3723, 600) : Prepare(600, 3723); }

  // Whatever came between, the choice either holds or is asked again.
  void ExpectChoiceHolds() {
    Restart();
    Wait(6);
    // If the kill came too early for the choice to be kept, the cards return, and the phone must
    // still have the device's mine whole.
    if (IsChoiceOpen()) {
      EXPECT_EQ(barrels->Value(), kOnDevice);
      Choose(keepsDevice);
      Wait(9);
    }
    ExpectResolved(keepsDevice);
  }
  // Both accounts as they were at first, for one more round.
  void StartOver() {
    SeparateAccounts();
    SetUp();
  }

  // Set while the test is constructed, so SetUp can already use it to decide which mine is the
  // shorter.
  const bool keepsDevice = GetParam();
};

TEST_P(ChoiceTest, HoldsAtOnceAndAfterARestartAlsoAgainstWhatSupportPutBack) {
  for (const bool wasPutBack : {false, true}) {
    SCOPED_TRACE(wasPutBack);
    if (wasPutBack) PutGamesSaveBack();
    AwaitChoice();
    Choose(keepsDevice);
    Wait(9);
    ExpectResolved(keepsDevice);
    Restart();
    Wait(3);
    ExpectResolved(keepsDevice);
    StartOver();
  }
}

// Whoever is owed something in the progress that is given up, such as what was paid for, takes it along.
TEST_P(ChoiceTest, TheProgressThatGoesIsShownUnlessItsAccountLivesOnElsewhere) {
  for (const bool livesOn : {false, true}) {
    if (livesOn) Backend().Accounts().Link(deviceAccount, {services::Identity::Kind::Games, "former owner"}, false);
    std::vector<int> barrelsThatGo;
    Manager::SaveGivesWayAction() += [&](const Save::SaveState& save) {
      barrelsThatGo.push_back(Serialization::Serializer::Convert<int>(save.saveStateEntries.at("CellarBarrels")));
    };
    AwaitChoice();
    Choose(keepsDevice);
    Wait(5);
    const int givenUp = keepsDevice ? kInGamesAccount : kOnDevice;
    // When the device's progress is kept, the 7 barrels are given up and must be shown in both
    // rounds. When the games account's is kept, the device's 3 are shown only if no other identity
    // can still reach them.
    EXPECT_EQ(std::ranges::count(barrelsThatGo, givenUp) > 0, keepsDevice || !livesOn);
    StartOver();
  }
}

TEST_P(ChoiceTest, TheSatsOfBothAccountsAreThereAfterwardsAndAnOfferThatPaidSomeStaysPaid) {
  Backend().Database().Run("INSERT INTO hub_offer_receipts VALUES (?, 'tip')", {deviceAccount});
  services::SatsLedger(Backend().Database(), deviceAccount).Credit("on the device", 40, "TappedSat");
  services::SatsLedger(Backend().Database(), gamesAccount).Credit("on the old phone", 7, "TappedSat");
  AwaitChoice();
  Choose(keepsDevice);
  Wait(30);  // A request that was held back during the choice is sent again first.
  // 40 from the device's account and 7 from the other make 47, whichever mine was kept.
  EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), 47);
  EXPECT_EQ(Backend().Database().Value("SELECT uid FROM hub_offer_receipts WHERE player = ?", {gamesAccount}),
            engine::Json("tip"));
}

TEST_P(ChoiceTest, OutlastsAKillAfterAnyStep) {
  for (const bool wasPutBack : {false, true}) {
    // Each delay kills the game at another point between the answer and the finished move, from at
    // once to more than three seconds later.
    for (const double seconds : {0.0, 0.12, 0.3, 3.3}) {
      SCOPED_TRACE(std::to_string(seconds) + (wasPutBack ? " against what support put back" : ""));
      if (wasPutBack) PutGamesSaveBack();
      AwaitChoice();
      Choose(keepsDevice);
      Play(seconds);
      ExpectChoiceHolds();
      StartOver();
    }
  }
}

TEST_P(ChoiceTest, OutlastsEachFaultOfEachRequest) {
  for (const char* request : {"LinkAndroidDeviceID", "GetPlayerCombinedInfo"}) {
    for (const BackendFault& fault : kBackendFaults) {
      SCOPED_TRACE(std::string(request) + " " + fault.name);
      AwaitChoice();
      const std::string gamesSave = GamesSave();
      fault.begin(BackendIn(request));
      Choose(keepsDevice);
      Wait(1);
      Backend().AnswerNormally();
      Wait(15);
      Leave(1);
      // Some faults strike after the backend has done its part, so both outcomes are allowed. What
      // may not happen is a mixture, such as the new account with the mine that was given up.
      Auth::PlayerId() == gamesAccount ? ExpectResolved(keepsDevice) : ExpectNothingChanged(gamesSave);
      TakeErrors();
      StartOver();
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Keeping, ChoiceTest, testing::Bool(),
                         [](const auto& test) { return test.param ? "TheDevice" : "TheGamesAccount"; });

TEST_F(TwoAccountsTest, WhenTheOtherAccountCantBeReachedTheDeviceGoesOnWithItsOwn) {
  Prepare();
  const std::string gamesSave = GamesSave();
  for (const char* request : {"LoginWithGooglePlayGamesServices", "GetPlayerCombinedInfo"}) {
    for (const BackendFault& fault : std::span(kBackendFaults).subspan(1)) {
      SCOPED_TRACE(std::string(request) + " " + fault.name);
      Restart();
      PlayUntil(&IsLoading);
      fault.begin(BackendIn(request));
      // The fault must last until the game has asked for the other account, or the round would end
      // without having met it.
      PlayUntil([] { return Requests("LoginWithGooglePlayGamesServices") > 0; });
      Step(10);
      Backend().AnswerNormally();
      Wait(15);
      Leave(1);
      ExpectNothingChanged(gamesSave);
      EXPECT_THAT(TakeErrors(), Contains(HasSubstr("Cannot resolve accounts")));
    }
  }
}

}  // namespace
}  // namespace Zorv::Authentication
