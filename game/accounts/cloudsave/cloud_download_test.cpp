// Which save stays, the phone's or the cloud's.
#include "engine/time/time.h"
#include "game/accounts/cloudsave/cloud_fixture_test.h"
#include "game/accounts/cloudsave/cloud_save_verification.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/save/save_manager.h"
#include "services/crash_reports/crash_reports_stand_in.h"
#include "testing/condition_fixture.h"

namespace Zorv::CloudSave {

// Lets a test break the save on purpose: a barrel count of kBroken makes the text hold ":-66613",
// and this check then fails. Other texts pass it, so the tests with ordinary counts aren't
// disturbed.
struct VerificationOfBarrels : ICloudSaveVerification {
  static constexpr int kBroken = -66613;

  // The colon tells the number from the same digits in somebody's random id.
  bool VerifyState(std::string_view text) const override {
    return text.find(':' + std::to_string(kBroken)) == text.npos;
  }
  static void Describe(engine::TypeOf<VerificationOfBarrels>& type) { type.Implements<ICloudSaveVerification>(); }
};

namespace {

using namespace testing;

const engine::Registered<VerificationOfBarrels> verification;

// The block is put in as raw text, so it has to be a complete object with its own braces.
std::string SettingsWith(const std::string& cloudBlock) {
  return R"({ $type: "SaveSettings", cloudSaveSettings: )" + cloudBlock + R"(,
    multiSaveSettings: { groupInfos: [["GameplayType", [""]], ["GameplayTypeRetryPersist", [""]]] } })";
}

class CloudDownloadTest : public CloudFixture {
 protected:
  static std::string CrashKey() { return services::Get<services::CrashReportsStandIn>().Keys().at("cloud_save_state"); }
  // The count is set before the consent, because the save is checked when the initialization
  // concludes after the login, and it has to be broken by then.
  void LogInWithABrokenSave() {
    Start();
    barrels->SetValue(VerificationOfBarrels::kBroken);
    Manager::DetectedBrokenSaveStateThatCannotBeFixedAction() += [this] { ++timesBeyondRepair; };
    Step(2);
    Consent();
    PlayUntil(&Auth::IsAuthenticated);
  }

  int timesBeyondRepair = 0;
};

// The phone has played 100 seconds. A record of 105 is exactly five ahead, which isn't enough, so
// its barrel stays at 1; one of 105.5 wins and brings 2.
TEST_F(CloudDownloadTest, TheCloudWinsOnlyWhenItIsMoreThanFiveSecondsAhead) {
  for (const auto& [playTime, barrelsAfter] : {std::pair(105.0, 1), {105.5, 2}}) {
    SwitchToPhone(std::to_string(barrelsAfter));
    LogIn();
    // Scaled time stands still from here on while frames go on, so the wait for the sync doesn't
    // carry the play time past the narrow limit.
    engine::Time::SetScale(0);
    Step();
    SetTimePlayed(100);
    barrels->SetValue(1);
    PutInCloud(RecordOf(2, playTime));
    AwaitSync();
    EXPECT_EQ(barrels->Value(), barrelsAfter);
    EXPECT_TRUE(Manager::HasResolvedInitialCloudSync());
  }
}

TEST_F(CloudDownloadTest, ASyncLeavesAloneWhatBelongsToThePhone) {
  LogIn();
  thisPhonesOnly->SetValue(1);
  password->SetValue("sesame");
  CloudSaveState record = RecordOf(2, 500);
  // The record names both excluded values, as a real upload wouldn't, to show that the loading
  // side leaves them out too.
  record.saveState->saveStateEntries["CellarPhone"] = engine::Any::Of(2);
  record.saveState->saveStateEntries["CellarPassword"] = engine::Any::Of(std::string("planted"));
  PutInCloud(record);
  // The decision is known before its execution is over: the crash key still tells of a running
  // sync here, and of a finished one after AwaitSync().
  PlayUntil(&Manager::HasResolvedInitialCloudSync);
  EXPECT_EQ(CrashKey(), "SyncingCloudToLocal");
  AwaitSync();
  EXPECT_EQ(CrashKey(), "SyncedCloudToLocal");
  EXPECT_EQ(barrels->Value(), 2);
  EXPECT_EQ(thisPhonesOnly->Value(), 1);
  EXPECT_EQ(password->Value(), "sesame");
}

TEST_F(CloudDownloadTest, AWaitOfTheSaveThatLostDoesNotGetIntoTheOneThatWon) {
  using Gameplay::Economy::ProcessTimerManager;
  LogIn();
  PutInCloud(RecordOf(2, 500));
  ProcessTimerManager::CreateTimer("of the old mine", 600);
  // Committing from within the completion action is the earliest chance for something left over
  // from the losing save to be written into the winning one. The timer from before the sync must
  // not turn up again.
  Manager::SyncCloudToLocalCompleteAction() += [] { EXPECT_TRUE(Save::SaveManager::CommitNow()); };
  AwaitSync();
  Wait(1);
  EXPECT_FALSE(ProcessTimerManager::CheckTimerExists("of the old mine"));
}

// With 0 seconds against 100 the record can win only by its flag. If the flag weren't cleared in
// the cloud, the next run would load the 2 barrels again over the 3 that were set since.
TEST_F(CloudDownloadTest, ARecordThatOverwritesDoesSoOnceEvenAcrossAKill) {
  LogIn();
  SetTimePlayed(100);
  barrels->SetValue(1);
  PutInCloud(RecordOf(2, 0, true));
  PlayUntil(&Manager::HasResolvedInitialCloudSync);
  EXPECT_FALSE(CloudRecord().overwriteLocal);
  EXPECT_EQ(BarrelsInCloud(), 2);

  // The run ends after the decision but before anybody has waited for the sync, so the next one
  // has to arrive at the record's barrels by itself.
  KillAndReopen();
  LogInAndSync();
  EXPECT_EQ(barrels->Value(), 2);

  SetTimePlayed(200);
  barrels->SetValue(3);
  Step();
  KillAndReopen();
  LogInAndSync();
  EXPECT_EQ(barrels->Value(), 3);
}

// Here the upload that takes the flag out of the cloud fails for three seconds. The record still
// has to be loaded, and the flag has to be gone once the backend answers again.
TEST_F(CloudDownloadTest, ARecordThatOverwritesDoesSoOnceThoughItsUploadFailedAtFirst) {
  LogIn();
  SetTimePlayed(100);
  PutInCloud(RecordOf(2, 0, true));
  BackendIn("UpdateUserData").FailWith(kServerError);
  Wait(3);
  Backend().AnswerNormally();
  Wait(9);
  EXPECT_EQ(barrels->Value(), 2);

  barrels->SetValue(3);
  // Writes the 3 before the kill, which could otherwise lose it and leave the last check without
  // meaning.
  ASSERT_TRUE(Save::SaveManager::CommitNow());
  KillAndReopen();
  LogInAndSync();
  EXPECT_EQ(barrels->Value(), 3);
}

// The phone now holds a save of 0 seconds where it had one of 100. Uploads that were still
// measured against the old play time would be refused, and the cloud would stay at 2 barrels.
TEST_F(CloudDownloadTest, ARecordThatOverwroteALongerSaveDoesNotHoldUpUploads) {
  LogIn();
  SetTimePlayed(100);
  PutInCloud(RecordOf(2, 0, true));
  AwaitSync();
  barrels->SetValue(3);
  Wait(3);
  Manager::UploadSaveState();
  Wait(1);
  EXPECT_EQ(BarrelsInCloud(), 3);
}

// The record's 500 seconds would win by play time. The wish lives in the preferences and is
// withdrawn only when an upload has succeeded: it is still there after the failed one, outlasts
// the kill, and is gone after the second run.
TEST_F(CloudDownloadTest, TheLocalSaveCanBeMadeToOverwriteTheCloudOnce) {
  Manager::SetOverwriteCloudSaveWithLocal(true);
  BackendIn("UpdateUserData").FailWith(kServerError);
  LogIn();
  barrels->SetValue(1);
  PutInCloud(RecordOf(2, 500));
  AwaitSync();
  Play(0.5);
  EXPECT_TRUE(Manager::OverwriteCloudSaveWithLocal());

  KillAndReopen();
  LogInAndSync();
  Play(0.5);
  EXPECT_EQ(BarrelsInCloud(), 1);
  EXPECT_FALSE(Manager::OverwriteCloudSaveWithLocal());
}

// The phone has played 100 seconds and has 1 barrel, the record has 2. For this account the choice
// wins against the times: Local keeps 1 against 500 seconds, Cloud brings 2 with only 20. A choice
// made for another account is ignored, so 500 seconds bring 2 and 20 leave 1.
TEST_F(CloudDownloadTest, AChoiceBeatsThePlayTimesAfterAKillButOnlyForItsAccount) {
  using enum Manager::Progress;
  const struct {
    Manager::Progress chosen;
    bool isThisAccount;
    double cloudPlayTime;
    int barrelsAfter;
  } cases[] = {{Local, true, 500, 1}, {Cloud, true, 20, 2}, {Local, false, 500, 2}, {Cloud, false, 20, 1}};
  for (const auto& [chosen, isThisAccount, cloudPlayTime, barrelsAfter] : cases) {
    WipePhone();
    LogIn();
    SetTimePlayed(100);
    barrels->SetValue(1);
    PutInCloud(RecordOf(2, cloudPlayTime));
    Manager::RememberChoice(isThisAccount ? Auth::PlayerId() : "another", CloudRecord(), chosen);
    KillAndReopen();
    LogInAndSync();
    Play(1.5);
    EXPECT_EQ(barrels->Value(), barrelsAfter);
    EXPECT_EQ(BarrelsInCloud(), barrelsAfter);

    // It has been carried out, and the play times decide again.
    PutInCloud(RecordOf(3, 9000));
    KillAndReopen();
    LogInAndSync();
    EXPECT_EQ(barrels->Value(), 3);
  }
}

// Both rounds use the same record, so the second choice concerns the very save that the first one
// turned down. A leftover of the first would keep the barrels at 1.
TEST_F(CloudDownloadTest, AChoiceOfTheCloudsAlsoBeatsAnEarlierOneOfThePhones) {
  using enum Manager::Progress;
  LogInAndSync();
  const CloudSaveState record = RecordOf(2, 20);
  for (const auto& [chosen, barrelsAfter] : {std::pair(Local, 1), {Cloud, 2}}) {
    barrels->SetValue(1);
    ASSERT_TRUE(Save::SaveManager::CommitNow());
    PutInCloud(record);
    Manager::RememberChoice(Auth::PlayerId(), record, chosen);
    KillAndReopen();
    LogInAndSync();
    EXPECT_EQ(barrels->Value(), barrelsAfter);
  }
}

// At 20 seconds against 100 the record loses by play time, so 2 barrels mean that its decision was
// followed. That takes a dictionary with this account's id and a readable date; an unreadable
// date, another's id, or a bare date without a dictionary leave 1.
TEST_F(CloudDownloadTest, ADecisionBeatsThePlayTimesButOnlyForItsAccountAndIfItCanBeRead) {
  using Decision = Save::SaveValueDictionaryStringString::ValueType;
  LogInAndSync();
  const std::string date = engine::Time::TrustedUtcNow().ToString();
  const std::pair<engine::Any, int> cases[] = {{engine::Any::Of(Decision{{Auth::PlayerId(), "soon"}}), 1},
                                               {engine::Any::Of(Decision{{"another", date}}), 1},
                                               {engine::Any::Of(date), 1},
                                               {engine::Any::Of(Decision{{Auth::PlayerId(), date}}), 2}};
  for (const auto& [decision, barrelsAfter] : cases) {
    SetTimePlayed(100);
    barrels->SetValue(1);
    ASSERT_TRUE(Save::SaveManager::CommitNow());
    CloudSaveState record = RecordOf(2, 20);
    record.saveState->saveStateEntries["CloudSaveDecision"] = decision;
    PutInCloud(record);
    KillAndReopen();
    LogInAndSync();
    EXPECT_EQ(barrels->Value(), barrelsAfter);
  }
}

// The one download of the eight seconds is answered but not used, hence the 0 barrels. Lifting the
// block has to fetch anew, because the old answer may be out of date by then.
TEST_F(CloudDownloadTest, AnAnswerThatArrivesDuringAChoiceIsFetchedAgainAfterIt) {
  LogIn();
  PutInCloud(RecordOf(2, 500));
  Manager::SetMultipleAccountResolutionBlock(true);
  Play(8);
  EXPECT_EQ(barrels->Value(), 0);
  EXPECT_EQ(Downloads(), 1);
  Manager::SetMultipleAccountResolutionBlock(false);
  AwaitSync();
  EXPECT_EQ(barrels->Value(), 2);
}

// Four seconds away are too short to matter and leave the count of downloads at 1. After twenty
// the earlier download no longer counts, and the better record that came in meanwhile is loaded.
TEST_F(CloudDownloadTest, APhoneThatWasPutAsideForAnotherDownloadsAgain) {
  LogInAndSync();
  Leave(4);
  Play(1);
  EXPECT_EQ(Downloads(), 1);

  engine::SystemOverlay::SetPlayerAway(true);
  PutInCloud(RecordOf(2, 500));
  Leave(20);
  AwaitSync();
  EXPECT_EQ(barrels->Value(), 2);
  EXPECT_EQ(BarrelsInCloud(), 2);
}

// Logged in but without consent, nothing is fetched. After it the tries come at about 0, 5 and 10
// seconds, which makes three within the eleven. An upload, even a forced one, is refused until a
// download has succeeded.
TEST_F(CloudDownloadTest, ItWaitsForConsentAndThenTriesEveryFiveSeconds) {
  BackendIn("GetUserData").FailWith(kServerError);
  Start();
  PlayUntil(&Auth::IsAuthenticated);
  Play(2);
  EXPECT_EQ(Downloads(), 0);
  Consent();
  Play(11);
  EXPECT_EQ(Downloads(), 3);
  EXPECT_EQ(CrashKey(), "FailedToFetch");
  Manager::UploadSaveState(true);
  EXPECT_EQ(Uploads(), 0);
  EXPECT_THAT(ReportedUploadErrors(), ElementsAre("NotDownloadedYet")) << "Only what was asked for.";
}

// With the automatic reset blocked, the record of 500 seconds can't be loaded. The forced upload
// must not replace it either, or the better save would be lost for good.
TEST_F(CloudDownloadTest, WithoutTheResetABetterCloudSaveIsNeitherLoadedNorReplaced) {
  WriteAsset("Zorv/SaveSettings.asset", SettingsWith("{ blockAutoResetOnSync: true }"));
  LogIn();
  PutInCloud(RecordOf(2, 500));
  Manager::StartSyncCloudToLocalAction() += [] { ADD_FAILURE(); };
  Play(5);
  Manager::UploadSaveState(true);
  EXPECT_EQ(CrashKey(), "Fetched");
  EXPECT_EQ(barrels->Value(), 0);
  EXPECT_EQ(Uploads(), 0);
}

// The broken save has played 500 seconds and the record 10, so the play times alone would keep the
// broken one. The count of syncs shows that the failed tries don't leave actions behind that would
// each start a sync later.
TEST_F(CloudDownloadTest, ABrokenSaveIsReplacedOnceHoweverOftenTheDownloadFailedBefore) {
  BackendIn("GetUserData").FailWith(kServerError);
  LogInWithABrokenSave();
  SetTimePlayed(500);
  PutInCloud(RecordOf(2, 10));
  int syncs = 0;
  Manager::StartSyncCloudToLocalAction() += [&] { ++syncs; };
  Play(12);
  EXPECT_THAT(Downloads(), AllOf(Gt(3), Lt(8)));
  Backend().AnswerNormally();
  AwaitSync();
  Play(7);
  EXPECT_EQ(barrels->Value(), 2);
  EXPECT_EQ(syncs, 1);
  EXPECT_EQ(timesBeyondRepair, 0);
  EXPECT_TRUE(Manager::CanUpload());
}

// In the three rounds the cloud has no save, one that can't be read, and one that fails the same
// check as the phone's. None of them can help, so the player has to be told once a round.
TEST_F(CloudDownloadTest, ABrokenSaveWithoutAGoodOneInTheCloudIsAnnouncedAndNeverUploaded) {
  for (const std::string cloud : {"none", "junk", "broken"}) {
    SCOPED_TRACE(cloud);
    WipePhone();
    LogInWithABrokenSave();
    if (cloud == "junk") SetCloudText("junk");
    if (cloud == "broken") PutInCloud(RecordOf(VerificationOfBarrels::kBroken, 500));
    Play(5);  // Three of them in the mail to the support.
    Manager::UploadSaveState(true);
    // Reads the counter and sets it back to 0, since the rounds share one fixture.
    EXPECT_EQ(std::exchange(timesBeyondRepair, 0), 1);
    EXPECT_EQ(Uploads(), 0);
    EXPECT_THAT(TakeErrors(), Not(IsEmpty()));
    EXPECT_THAT(ReportedUploadErrors(), Contains("LocalStateBroken"));
  }
}

using CloudConditionTest = Conditions::ConditionFixture;

// The login is over after four seconds, so it is the condition alone that holds the initialization
// back. Pulling the lever concludes it without another login.
TEST_F(CloudConditionTest, TheSettingsCanMakeItWaitForACondition) {
  WriteConditions(R"(["Go", "ALL", { CriterionLever: "go" }])");
  WriteAsset("Zorv/SaveSettings.asset",
             SettingsWith(R"({ waitForConditionUntilConcludeInitialize: true, initializeConcludeConditionId: "Go" })"));
  Start();
  Play(4);
  ASSERT_TRUE(Authentication::AuthenticationController::IsAuthenticated());
  EXPECT_FALSE(CloudSaveManager::IsInitialized());
  Pull("go", true);
  EXPECT_TRUE(CloudSaveManager::IsInitialized());
}

}  // namespace
}  // namespace Zorv::CloudSave
