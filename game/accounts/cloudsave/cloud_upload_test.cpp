// When the save goes to the cloud, and with what.
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/accounts/cloudsave/cloud_fixture_test.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/save/reset/reset_persistent_data_manager.h"
#include "game/save/save_manager.h"

namespace Zorv::CloudSave {
namespace {

using namespace testing;

class CloudUploadTest : public CloudFixture {
 protected:
  // Waits for the upload that follows the first sync, so the tests that start here count on from
  // one.
  void LogInAndUpload() {
    LogInAndSync();
    PlayUntil([] { return Uploads() == 1; });
    Play(0.5);
  }
  static void Buy() { Purchasing::PurchasingManager::PurchaseSucceededAction().Raise("gems"); }
};

TEST_F(CloudUploadTest, PlayIsUploadedEveryTwoMinutesAlsoWhenTheClockWasSetBack) {
  LogInAndUpload();
  barrels->SetValue(5);
  // The half second after the first upload and these 118 seconds make 118.5, just short of two
  // minutes. The next 30 steps take it to 121.5.
  Step(1180, 0.1);
  EXPECT_EQ(Uploads(), 1);
  Step(30, 0.1);
  EXPECT_EQ(Uploads(), 2);
  EXPECT_EQ(BarrelsInCloud(), 5);
  EXPECT_NEAR(CloudRecord().playTime, Manager::LocalTimePlayed(), 2);

  // A last upload that lies a day ahead stands for a clock that was set back. Waiting until that
  // time has passed would stop uploads for a day.
  Manager::SetCloudSaveLastUploadTime(engine::Time::UtcNow() + engine::TimeSpan::FromSeconds(86400));
  Play(3);
  EXPECT_EQ(Uploads(), 3);
}

TEST_F(CloudUploadTest, WhatAnotherPhoneUploadsMeanwhileIsReplacedOnlyByASaveThatIsAsLong) {
  LogInAndUpload();
  SetTimePlayed(100);
  barrels->SetValue(1);
  const auto textOf = [](const CloudSaveState& record) { return Serialization::Serializer::Serialize(record); };
  // The phone has played 100 seconds. A record of 500 stays because it is longer, one of 50
  // because it is marked to overwrite the local save, and the third because it can't be read as a
  // record. Only the plain record of 50 gives way.
  const std::pair<std::string, bool> cases[] = {{textOf(RecordOf(2, 500)), true},
                                                {textOf(RecordOf(2, 50, /*overwriteLocal=*/true)), true},
                                                {"of a later version", true},
                                                {textOf(RecordOf(2, 50)), false}};
  for (const auto& [text, stays] : cases) {
    SCOPED_TRACE(text.substr(0, 30));
    SetCloudText(text);
    Wait(3);
    // Each round tries both ways to upload, a purchase and leaving the game, and neither may get
    // past the comparison.
    Buy();
    Wait(2);
    Leave(1);
    EXPECT_EQ(CloudText() == text, stays);
    EXPECT_EQ(barrels->Value(), 1);
  }
  EXPECT_THAT(ReportedUploadErrors(), Contains("CloudIsAhead"));
  TakeErrors();
}

// No frame is left in which to look what it has done.
TEST_F(CloudUploadTest, WhoeverLeavesReplacesOnlyWhatThisPhoneKnowsToBeThere) {
  LogInAndUpload();
  // In the second round the upload arrives but its answer doesn't. The cloud must hold the new
  // count all the same, 1 and then 2.
  for (const bool isAnswerLost : {false, true}) {
    barrels->SetValue(isAnswerLost ? 2 : 1);
    if (isAnswerLost) Backend().LoseAnswers();
    Leave(1);
    Backend().AnswerNormally();
    EXPECT_EQ(BarrelsInCloud(), barrels->Value());
  }
  // This record comes from elsewhere, so the phone doesn't know of it and must leave it in place.
  const std::string text = Serialization::Serializer::Serialize(RecordOf(5, 500));
  SetCloudText(text);
  Leave(1);
  EXPECT_EQ(CloudText(), text);
}

TEST_F(CloudUploadTest, NothingIsUploadedAfterALookThatFailedOrWasOvertakenByAChoice) {
  LogInAndUpload();
  Wait(3);
  // The look at the cloud's record fails, so the upload that depends on it must not follow.
  BackendIn("GetUserData").FailWith(kServerError);
  Manager::UploadSaveState();
  Backend().AnswerNormally();
  Wait(1);
  Manager::UploadSaveState(true);
  // The block is set while the look is still under way, so it has to be checked again when the
  // answer arrives. Once it is lifted, the upload that was held back goes out.
  Manager::SetMultipleAccountResolutionBlock(true);
  Wait(1);
  EXPECT_EQ(Uploads(), 1);

  Manager::SetMultipleAccountResolutionBlock(false);
  Wait(1);
  EXPECT_EQ(Uploads(), 2);
}

TEST_F(CloudUploadTest, LeavingUploadsButAnAdvertDoesNot) {
  LogInAndUpload();
  Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("advert");
  Leave(5);
  // The trigger info covers one absence only: the next one, with no new info set, uploads.
  Play(2);
  EXPECT_EQ(Uploads(), 1);

  barrels->SetValue(5);
  Leave(1);
  EXPECT_EQ(Uploads(), 2);
  EXPECT_EQ(BarrelsInCloud(), 5);
}

TEST_F(CloudUploadTest, APurchaseIsUploadedASecondLaterButWaitsForAnOpenChoice) {
  LogInAndUpload();
  Buy();
  // At 0.8 seconds the purchase still waits; at 1.3 it has gone up.
  Play(0.8);
  EXPECT_EQ(Uploads(), 1);
  Play(0.5);
  EXPECT_EQ(Uploads(), 2);

  Manager::SetMultipleAccountResolutionBlock(true);
  Buy();
  Play(2);
  // A direct call is refused as well while the choice is open, and is reported as an error. The
  // purchase isn't forgotten: it goes up soon after the block is lifted.
  Manager::UploadSaveState();
  EXPECT_EQ(Uploads(), 2);
  Manager::SetMultipleAccountResolutionBlock(false);
  Play(0.5);
  EXPECT_EQ(Uploads(), 3);
  EXPECT_THAT(ReportedUploadErrors(), Contains("MultipleAccountResolutionBlock"));
}

TEST_F(CloudUploadTest, APurchaseDuringASyncDoesNotUploadTheSaveThatLost) {
  LogIn();
  barrels->SetValue(1);
  PutInCloud(RecordOf(2, 500));
  PlayUntil(&Manager::HasResolvedInitialCloudSync);
  // Bought after the sync is decided but before it has finished. An upload now would put the
  // phone's 1 barrel over the 2 of the longer record, so it has to wait for the sync to end.
  Buy();
  Play(2);
  EXPECT_EQ(Uploads(), 0);
  AwaitSync();
  Play(0.2);
  EXPECT_EQ(Uploads(), 1);
  EXPECT_EQ(BarrelsInCloud(), 2);
}

TEST_F(CloudUploadTest, WhatLivesOutsideItsValueIsUploadedToo) {
  LogInAndUpload();
  // The value changes only during the commit, so the upload must commit before it gathers the
  // entries, or the 8 would be left out.
  Save::SaveManager::PreCommitAction() += [] { barrels->SetValue(8); };
  Manager::UploadSaveState();
  Play(0.2);
  EXPECT_EQ(BarrelsInCloud(), 8);
}

TEST_F(CloudUploadTest, AValueThatThePhoneCantReadKeepsItsEntryInTheCloud) {
  LogIn();
  CloudSaveState record = RecordOf(0, 500);
  // A text where the phone expects a number: the entry can't be loaded, yet the next upload has to
  // carry it along unchanged.
  record.saveState->saveStateEntries["CellarBarrels"] = engine::Any::Of(std::string("as a later version has them"));
  PutInCloud(record);
  AwaitSync();
  EXPECT_THAT(TakeErrors(), AllOf(SizeIs(2), Each(HasSubstr("CellarBarrels"))));

  Wait(3);
  Manager::UploadSaveState();
  Wait(1);
  EXPECT_GT(Uploads(), 0);
  EXPECT_THAT(CloudText(), HasSubstr("as a later version has them"));
}

TEST_F(CloudUploadTest, EachFailureIsToldOnceAndOnlyTheBackendsOwnAreReported) {
  LogInAndUpload();
  int failures = 0;
  Manager::UploadStateFailAction() += [&] { ++failures; };
  Manager::UploadStateCompleteAction() += [] { ADD_FAILURE(); };

  // The first answer comes after 12 seconds, and the 13 played below outlast it. If it were
  // counted again on arrival, there would be four failures, or a completion.
  BackendIn("UpdateUserData").AnswerLate(12);
  Manager::UploadSaveState();
  Backend().AnswerNormally();
  BackendIn("UpdateUserData").FailWith(static_cast<int>(engine::BackendErrorCode::InvalidParams));
  Manager::UploadSaveState();
  Backend().FailWith(static_cast<int>(engine::BackendErrorCode::ConnectionError));
  Manager::UploadSaveState();
  Play(13);
  EXPECT_EQ(failures, 3);
  EXPECT_THAT(ReportedUploadErrors(), AllOf(Contains("InvalidParams"), Not(Contains("ConnectionError"))));
}

TEST_F(CloudUploadTest, AFullResetEmptiesTheCloudForGood) {
  LogInAndUpload();
  bool isDone = false;
  Save::ResetPersistentDataManager::ResetData([&] { isDone = true; }, {});
  PlayUntil([&] { return isDone; });
  // Still the same run: an upload after the reset must not bring the old save back. A new one
  // appears only after reopening and logging in again.
  Manager::UploadSaveState();
  EXPECT_EQ(CloudText(), "");

  KillAndReopen();
  LogInAndUpload();
  EXPECT_NE(CloudText(), "");
}

}  // namespace
}  // namespace Zorv::CloudSave
