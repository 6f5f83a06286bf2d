// A small damage to the phone's save costs no more than what the cloud doesn't have either.
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/accounts/cloudsave/cloud_fixture_test.h"
#include "game/accounts/cloudsave/save_claim.h"
#include "game/save/save_manager.h"
#include "services/outside.h"

namespace Zorv::CloudSave {
namespace {

using namespace testing;

// The undamaged neighbour of the barrels, which shows whether a repair leaves the other entries
// alone.
Save::StaticSaved<Cellar, Save::SaveValueInt> bottles("CellarBottles", Save::SaveOnChange());

class DamagedSaveTest : public CloudFixture, public WithParamInterface<bool> {
 protected:
  // Some time passes between the last upload and the damage, which is to a whole entry or to the text in it.
  void PlayAndLoseTheBarrels(bool hasUploaded = true) {
    LogInAndSync();
    SetTimePlayed(100);
    barrels->SetValue(5);
    bottles->SetValue(7);
    Wait(3);
    if (hasUploaded) Manager::UploadSaveState(true);
    Wait(1);
    // The phone is now far ahead of the upload, with 9000 seconds against 100 and 8 bottles
    // against 7. A repair that simply took over the cloud's record would show by the 7.
    SetTimePlayed(9000);
    bottles->SetValue(8);
    ASSERT_TRUE(Save::SaveManager::CommitNow());
    // The key stays and its text no longer reads as a number.
    if (!GetParam()) engine::Preferences::SetString("CellarBarrels", "5]");
    engine::Preferences::Flush();
    KillAndReopen();
    if (!GetParam()) return;
    std::string file = engine::Files::ReadText(engine::Folders::PreferencesFile());
    // Turns the last "CellarBarrels" in the file into "BellarBarrels", so that nothing is found
    // under the real key.
    file[file.rfind("CellarBarrels")] = 'B';
    engine::Files::WriteText(engine::Folders::PreferencesFile(), file);
  }

  // Past each dialog, and gives the texts of those about the damage.
  static std::vector<std::string> PlayAndListen(int seconds) {
    std::vector<std::string> news;
    for (int frame = 0; frame < seconds * 10; ++frame) {
      if (const engine::Overlay* overlay = engine::SystemOverlay::Current()) {
        if (overlay->title == "Your saved game was damaged") news.push_back(overlay->message);
        // Other dialogs are pressed away too, but only those with the damage title are collected.
        engine::SystemOverlay::Press(0);
      }
      Step(1, 0.1);
    }
    return news;
  }
};

TEST_P(DamagedSaveTest, WhatIsLostComesBackFromTheCloudAndTheRestStays) {
  PlayAndLoseTheBarrels();
  LogIn();
  // Until the cloud has answered, the lost value reads as 0. Then 5 comes from the cloud, while
  // the 8 bottles are the phone's own.
  EXPECT_EQ(barrels->Value(), 0);
  EXPECT_THAT(PlayAndListen(10), ElementsAre(HasSubstr("has come back")));
  EXPECT_EQ(barrels->Value(), 5);
  EXPECT_EQ(bottles->Value(), 8);
  Manager::UploadSaveState();
  Wait(1);
  EXPECT_EQ(BarrelsInCloud(), 5);

  CloseAndReopen();
  LogInAndSync();
  // The repair is finished for good: a second start has nothing to tell.
  EXPECT_THAT(PlayAndListen(15), IsEmpty());
  EXPECT_THAT(TakeErrors(), SizeIs(1));
}

TEST_P(DamagedSaveTest, AMineThatWasGivenUpDoesNotComeBackByADamage) {
  PlayAndLoseTheBarrels();
  LogIn();
  CloudSaveState chosen = RecordOf(2, 20);
  chosen.saveState->saveStateEntries["CellarBottles"] = engine::Any::Of(1);
  // The noted decision makes this record win in spite of its 20 seconds against 9000. It is taken
  // whole, so the bottles become 1 and don't stay at 8.
  NoteDecisionIn(chosen, engine::Time::TrustedUtcNow());
  PutInCloud(chosen);
  PlayAndListen(10);
  EXPECT_EQ(bottles->Value(), 1);
  EXPECT_THAT(TakeErrors(), SizeIs(1));
}

TEST_P(DamagedSaveTest, WhatIsPlayedOfflineMeanwhileDoesNotReplaceTheCloudsCopy) {
  PlayAndLoseTheBarrels();
  services::Outside::SetOnline(false);
  Start();
  EXPECT_THAT(PlayAndListen(15), ElementsAre(HasSubstr("as soon as you are online")));
  // Set while the repair is still pending. The pending state has to outlast the restart, or this 1
  // would pass for the true value and the cloud's 5 would be lost.
  barrels->SetValue(1);
  CloseAndReopen();
  services::Outside::SetOnline(true);
  LogIn();
  EXPECT_THAT(PlayAndListen(10), ElementsAre(HasSubstr("has come back")));
  EXPECT_EQ(barrels->Value(), 5);
  EXPECT_EQ(bottles->Value(), 8);
  EXPECT_THAT(TakeErrors(), SizeIs(1));
}

TEST_P(DamagedSaveTest, WithoutACopyInTheCloudTheGameGoesOnWithWhatIsLeft) {
  PlayAndLoseTheBarrels(false);
  SetCloudText("");
  LogIn();
  EXPECT_THAT(PlayAndListen(10), ElementsAre(HasSubstr("no copy")));
  // With no copy to wait for, the repair must end here. If it stayed pending, this new count might
  // never be uploaded.
  barrels->SetValue(1);
  Manager::UploadSaveState();
  Wait(1);
  EXPECT_EQ(BarrelsInCloud(), 1);
  EXPECT_THAT(TakeErrors(), SizeIs(2));
}

// True damages the entry's key in the file, false the text of its value.
INSTANTIATE_TEST_SUITE_P(OfARowOrAValue, DamagedSaveTest, Bool(),
                         [](const auto& test) { return test.param ? "Row" : "Value"; });

}  // namespace
}  // namespace Zorv::CloudSave
