/*
 * Tests the reset in three ways: all registered handlers against real files and preferences,
 * handlers that answer late, and the Remote Config handler alone. The final actions and the slow
 * handlers write into one list, events, so a check on it covers order as well as outcome.
 */
#include "game/save/reset/reset_persistent_data_manager.h"

#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "game/save/reset/reset_persistent_data_handlers.h"
#include "game/save/save_fixture_test.h"

namespace Zorv::Save {
namespace {

using namespace testing;
namespace Files = engine::Files;

class PersistentDataResetTest : public SaveFixture {
 protected:
  // Answers when the test says so.
  struct Slow : ResetPersistentDataHandler {
    Slow(int priority, PersistentDataResetTest& test) : priority(priority), test(test) {}
    int Priority() const override { return priority; }
    void ResetData(engine::Action<> onComplete, OnFail) override {
      // Logs its priority when it starts and keeps the answer back, so a test can give the answers
      // in an order of its own.
      test.events.push_back(std::to_string(priority));
      test.answers.push_back(onComplete);
    }
    std::string Description() const override { return "Slow"; }
    Save::PersistentDataType PersistentDataType() const override { return PersistentDataType::Any; }

    int priority;
    PersistentDataResetTest& test;
  };

  std::vector<std::string> events;
  std::vector<engine::Action<>> answers;
  const engine::Action<> onComplete = [this] { events.emplace_back("complete"); };
  // Replaces the whole list, unlike onComplete, which appends. After a failure events holds the
  // failed names and nothing from before.
  const ResetPersistentDataManager::OnFail onFail = [this](const std::vector<std::string>& names) { events = names; };
};

TEST_F(PersistentDataResetTest, AFullResetWipesTheDeviceForGoodAndNamesTheCloudThatItCouldntReach) {
  Start();
  // Leaves a value both in memory and in the preferences, so that a later save would have
  // something to write back.
  Purse::state->ores->SetValue({"tin"});
  SaveAll();
  // One file for the handler of the app's files and one for that of the download cache.
  const Files::Path files[] = {engine::Folders::PersistentData() / "a" / "b", engine::Folders::DownloadCache() / "c"};
  for (const Files::Path& file : files) Files::WriteText(file, "x");

  ResetPersistentDataManager::ResetData(onComplete, onFail);
  // One failure is enough for onFail, but it doesn't undo or stop the others: the files are gone
  // all the same.
  EXPECT_THAT(events, ElementsAre("ResetPersistentDataHandlerCloudSave"));
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("Failed to delete cloud save")));
  for (const Files::Path& file : files) EXPECT_FALSE(Files::Exists(file));
  // Has to write nothing, since the preferences handler has blocked saves. Otherwise the keys
  // would be back after the reopening.
  SaveAll();
  CloseAndReopen();
  EXPECT_THAT(engine::Preferences::Keys(), IsEmpty());
}

TEST_F(PersistentDataResetTest, StartsByPriorityAndReportsWhenTheLastHasAnswered) {
  // An empty list completes at once, which gives the first "complete".
  ResetPersistentDataManager::ResetData({}, onComplete, onFail);
  ResetPersistentDataManager::ResetData({std::make_shared<Slow>(2, *this), std::make_shared<Slow>(-1, *this)},
                                        onComplete, onFail);
  // The handlers are given as 2, -1 but start as -1, 2, so answers[1] belongs to priority 2. Its
  // answer takes the count from 2 to 1, and no second "complete" appears yet.
  answers.at(1)();
  EXPECT_THAT(events, ElementsAre("complete", "-1", "2"));
  // The answer of priority -1 takes the count to 0, which ends the reset although it started
  // first.
  answers.at(0)();
  EXPECT_THAT(events, ElementsAre("complete", "-1", "2", "complete"));
}

TEST_F(PersistentDataResetTest, TheRemoteConfigCacheCanBeWipedAlone) {
  using Handler = ResetPersistentDataHandlerRemoteConfigCache;
  const auto wipe = [&] { ResetPersistentDataManager::ResetData({std::make_shared<Handler>()}, onComplete, onFail); };
  // There is no file yet, and the wipe still counts as complete.
  wipe();
  Files::WriteText(Handler::GetRemoteConfigPath(), "x");
  wipe();
  EXPECT_FALSE(Files::Exists(Handler::GetRemoteConfigPath()));
  EXPECT_THAT(events, ElementsAre("complete", "complete"));

  // A file below the path turns the path itself into a folder with something in it, which Delete
  // fails on. That is how the test reaches the catch branch.
  Files::WriteText(Handler::GetRemoteConfigPath() + "/in the way", "x");
  wipe();
  // The two earlier "complete" entries are gone because onFail replaces the list.
  EXPECT_THAT(events, ElementsAre("ResetPersistentDataHandlerRemoteConfigCache"));
  EXPECT_THAT(TakeErrors(), ElementsAre(StartsWith("Failed to delete Firebase Remote Config cache: ")));
}

}  // namespace
}  // namespace Zorv::Save
