// What is on the disk is the game as it stood at the end of one frame.
#include <sqlite3.h>

#include "engine/loop/loop.h"
#include "engine/storage/folders.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/save_fixture_test.h"

namespace Zorv::Save {
namespace {

using namespace testing;

// Another program with the file open.
class Onlooker {
 public:
  // A connection of its own sees only committed data, so a value that is still in the game's
  // memory or in an open transaction doesn't show here.
  Onlooker() { sqlite3_open(engine::Folders::PreferencesFile().c_str(), &database); }
  ~Onlooker() { sqlite3_close(database); }

  // Gives the first column of the last row, or an empty text when there is no row. Statements that
  // return nothing can therefore go through it too.
  std::string Run(const std::string& sql) {
    std::string answer;
    // The comma keeps the assignment and returns 0, because any other result would make SQLite
    // abort the query.
    const auto note = [](void* into, int, char** values, char**) {
      return *static_cast<std::string*>(into) = *values, 0;
    };
    EXPECT_EQ(sqlite3_exec(database, sql.c_str(), note, &answer, nullptr), SQLITE_OK) << sqlite3_errmsg(database);
    return answer;
  }
  std::string Read(const std::string& key) { return Run("SELECT value FROM preferences WHERE key = '" + key + "'"); }

 private:
  sqlite3* database = nullptr;
};

class SaveCommitTest : public SaveFixture {
 protected:
  // The counters are hooked up after the start and two frames, so that a save during these isn't
  // counted and the tests begin from zero.
  SaveCommitTest() {
    Start();
    Step(2);
    SaveManager::PreSaveAction() += [this] { ++preSaves; };
    SaveManager::SavedAllAction() += [this] { ++saves; };
  }

  static std::string OnDisk(const std::string& key) { return Onlooker().Read(key); }

  // Runs the work in the middle of one frame. Step() has ended that frame when this returns, so
  // checks inside the work see the disk before the commit of the frame's end, and checks after the
  // call see it afterwards.
  void InAFrame(std::function<void()> work) {
    const engine::Trackable frame;
    engine::Loop::ReadyToDraw() += {&frame, std::move(work)};
    Step();
  }

  int preSaves = 0;
  int saves = 0;
};

TEST_F(SaveCommitTest, OneWriteTakesEveryValueAlongHoweverItWasChangedAndRaisesNoEventOfASave) {
  const auto grabbed = SaveValue::CreateInstance<SaveValueInt>("Grabbed");
  const auto copied = SaveValue::CreateInstance<SaveValueInt>("Copied");
  const auto pick = std::make_shared<Pick>();
  int live = 0;
  grabbed->SetGrabSaveValueFunction([&] { return live; });
  SaveManager::PreCommitAction() += [&] { copied->SetValue(live); };
  Purse::state->pick->SetValue(pick);
  // These references reach into the stored values. Writing through them, or into the shared
  // `pick`, calls no SetValue, so the commit has to notice such changes by itself.
  std::vector<std::string>& ores = Purse::state->ores->Value();
  int& launches = Keepsakes::state->launches->Value();

  // The second round shows that a value is still followed after it has been committed once.
  for (const int round : {1, 2}) {
    const std::string number = std::to_string(round);
    Purse::state->coins->SetValue(round);
    Purse::state->gold->SetValue(round);
    live = launches = pick->level = round;
    ores = {number};
    Step();
    for (const char* key : {"Grabbed", "Copied", "Launches"}) EXPECT_EQ(OnDisk(key), number) << key;
    // Coins and Gold are doubles and are stored with a fraction: round 2 gives "2.0", where the
    // integers give "2".
    for (const char* key : {"Coins", "Gold"}) EXPECT_EQ(OnDisk(key), number + ".0") << key;
    EXPECT_EQ(OnDisk("Ores"), "[\"" + number + "\"]");
    EXPECT_EQ(OnDisk("Pick"), "{\"level\":" + number + "}");
  }
  // Neither counter ever goes down, so a sum of 0 means that both are 0.
  EXPECT_EQ(preSaves + saves, 0);
  EXPECT_EQ(OnDisk("Consent"), "") << "The next run would take a stored default for the player's choice.";
}

TEST_F(SaveCommitTest, ASaveInTheMiddleOfAFrameReachesTheDiskWithTheRestOfThatFrame) {
  InAFrame([&] {
    Purse::state->gold->SetValue(1);
    SaveManager::SaveAll();
    // The event comes within the call, but the flush waits for the end of the frame, so Gold has
    // no entry yet.
    EXPECT_EQ(saves, 1);
    EXPECT_EQ(OnDisk("Gold"), "");
    Purse::state->ores->SetValue({"tin"});
  });
  EXPECT_EQ(OnDisk("Gold"), "1.0");
  EXPECT_EQ(OnDisk("Ores"), R"(["tin"])");
}

TEST_F(SaveCommitTest, AValueThatChangesAllTheTimeIsNeverFiveSecondsBehindAndCostsFewCommits) {
  int commits = 0;
  SaveManager::PreCommitAction() += [&] { ++commits; };
  Onlooker onlooker;
  // 600 steps of 0.1 seconds make one minute. A lag of 50 tenths would be five seconds, and 29
  // commits at most means one in about two seconds on average.
  for (int tenth = 0; tenth < 600; ++tenth) {
    Purse::state->gems->SetValue(tenth);
    Step(1, 0.1);
    // The very first step must already store a number, since stoi throws on the empty text of an
    // absent entry.
    ASSERT_LT(tenth - std::stoi(onlooker.Read("Gems")), 50);
  }
  EXPECT_LT(commits, 30);
}

TEST_F(SaveCommitTest, CommitNowIsOnTheDiskWhenItSaysSo) {
  InAFrame([&] {
    Purse::state->gold->SetValue(1);
    EXPECT_TRUE(SaveManager::CommitNow());
    EXPECT_EQ(OnDisk("Gold"), "1.0");
    // Set after the immediate commit but within the same frame, so it must go with the commit at
    // the frame's end.
    Purse::state->gold->SetValue(2);
  });
  EXPECT_EQ(OnDisk("Gold"), "2.0");
  EXPECT_EQ(preSaves + saves, 0);

  // Makes each update of a stored row fail. Gold already has its row from above, so writing 3 runs
  // into it.
  Onlooker().Run("CREATE TRIGGER full BEFORE UPDATE ON preferences BEGIN SELECT RAISE(FAIL, 'full'); END");
  Purse::state->gold->SetValue(3);
  EXPECT_FALSE(SaveManager::CommitNow());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("full")));

  // The trigger goes first, so that the refusal below can come only from the block.
  Onlooker().Run("DROP TRIGGER full");
  SaveManager::BlockAllSaves(true);
  EXPECT_FALSE(SaveManager::CommitNow());
}

TEST_F(SaveCommitTest, ALockedFileIsReportedOnceAndEndsNeitherTheSaveNorTheAutosave) {
  int warnings = 0;
  engine::Preferences::KeepsFailing() += [&](const std::string&) { ++warnings; };
  Onlooker onlooker;
  // Takes the write lock at once and holds it, so the game can't write until the rollback.
  onlooker.Run("BEGIN IMMEDIATE");
  Purse::state->gold->SetValue(1);
  Step(640, 1);
  // The autosave still runs and raises its event while nothing can be written. Many attempts fail
  // in 640 seconds, yet there is one warning and one error.
  EXPECT_EQ(saves, 1);
  EXPECT_EQ(warnings, 1);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("database is locked")));

  onlooker.Run("ROLLBACK");
  // Gold isn't set again: the value that couldn't be written must arrive by itself within five
  // seconds of the lock's end.
  Step(5, 1);
  EXPECT_EQ(OnDisk("Gold"), "1.0");
  Step(600, 1);
  EXPECT_EQ(saves, 2);
}

TEST_F(SaveCommitTest, ASceneChangeRightAfterASaveKeepsItsValuesAndGetsItsEventsLater) {
  WriteAsset("scenes/Other.scene", "[]");
  engine::Object& owner = engine::Object::Create("Owner");
  // The value comes from an object of the scene that is about to go, so it must be grabbed while
  // that object still exists.
  Keepsakes::state->launches->SetGrabSaveValueFunction({&owner, &engine::Object::Layer});
  InAFrame([&] {
    SaveManager::SaveAll();
    owner.SetLayer(7);
    // Unloading asks for a second save within 10 ms of the first. It must take the 7 at once,
    // while its events wait for a later frame, which is why `saves` is still 1 below.
    Lifecycle::SceneLoader::LoadScene("Other");
  });
  EXPECT_EQ(OnDisk("Launches"), "7");
  EXPECT_EQ(saves, 1);
  Step(5);
  EXPECT_EQ(saves, 2);
  EXPECT_EQ(preSaves, 2);
}

TEST_F(SaveCommitTest, TheSaveAtQuittingHappensHoweverSoonAfterAnother) {
  SaveManager::SaveAll();
  // Added after the first save, so the 5 can reach the disk only if quitting runs a full save with
  // its events.
  SaveManager::PreSaveAction() += [] { Purse::state->gold->SetValue(5); };
  engine::Loop::Quit();
  EXPECT_EQ(OnDisk("Gold"), "5.0");
}

}  // namespace
}  // namespace Zorv::Save
