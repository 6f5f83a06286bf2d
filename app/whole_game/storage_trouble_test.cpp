// How a run ends when its data folder is taken or broken, or its terminal goes away.
#include <SDL.h>
#include <sqlite3.h>

#include <csignal>

#include "app/session.h"
#include "app/window/window_run.h"
#include "app/windowless_run.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "engine/storage/storage_error.h"
#include "engine/types/describe.h"
#include "game/save/saved.h"
#include "testing/engine_fixture.h"

namespace app {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// Has something that only the last save will keep, and may then lose its terminal.
class Hoarder : public engine::Component {
 public:
  // The field's name here is the key by which the scene text in the tests below sets the member,
  // as in "hangsUp: true". Without that key it stays false.
  static void Describe(engine::TypeOf<Hoarder>& type) {
    type.Base<engine::Component>().Field("hangsUp", &Hoarder::hangsUp);
  }

 private:
  void WhenStarted() override {
    if (hangsUp) std::raise(SIGHUP);
  }
  void WhenCreated() override { hoard = Zorv::Save::SaveValue::CreateInstance<Zorv::Save::SaveValueInt>("Hoard"); }
  // The flag is ignored, so gaining and losing the focus both store 7. That number is what the
  // tests look for on the disk.
  void WhenFocusChanged(bool) override { hoard->SetValue(7); }

  bool hangsUp = false;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> hoard;
};
// A constant at namespace scope is built before the tests run, so a scene may name Hoarder without
// any further call.
const engine::Registered<Hoarder> registered;

class StorageTroubleTest : public EngineFixture {
 protected:
  // SDL reads its drivers from the environment when it starts up, so they are set before any test
  // body runs. With the dummy ones a window needs neither a display nor a sound device.
  StorageTroubleTest() {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
    WriteAsset("scenes/Den.scene", R"([{ name: "Hoarder", Hoarder: {} }])");
  }

  // The game is killed and reopened first, so the answer comes from the disk and not from what the
  // last run still held in memory.
  std::string SavedHoard() {
    KillAndReopen();
    return engine::Preferences::GetString("Hoard");
  }

  // 0.01 minutes are 0.6 seconds, so a run ends by itself unless a test sets another length.
  Options options{.minutes = 0.01, .data = folder, .scene = "Den"};
};

TEST_F(StorageTroubleTest, ASecondGameOnOneFolderIsRefusedUntilTheFirstHasEnded) {
  {
    // The inner block matters: the session gives the folder back when it is destroyed at the
    // closing brace, and only then may the next one begin.
    const Session first(options);
    EXPECT_THAT([&] { RunWithoutWindow(options); }, ThrowsMessage<engine::StorageError>(HasSubstr("already running")));
  }
  EXPECT_NO_THROW(const Session next(options));
}

TEST_F(StorageTroubleTest, AStoreThatCannotBeOpenedIsToldOnTheScreenAndOnStandardErrorAndFailsTheRun) {
  // A folder lies where the database file belongs. Opening it as a file fails for every user, even
  // one whom file permissions don't stop.
  engine::Files::MakeFolders(folder / "preferences.sqlite");
  EXPECT_THROW(RunWithoutWindow(options), engine::StorageError);

  // The request to close is queued before the run begins, as nobody is there to close the window
  // that tells of the trouble. SDL needs its event subsystem for that queue.
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  SDL_Event close{.type = SDL_QUIT};
  SDL_PushEvent(&close);
  options.picture = folder / "refusal.png";
  testing::internal::CaptureStderr();
  EXPECT_THROW(RunInWindow(options), engine::Error);
  EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr("preferences.sqlite can't be used"));
  EXPECT_TRUE(engine::Files::Exists(options.picture));
}

TEST_F(StorageTroubleTest, AWindowWhoseLastSaveFailsEndsWithAnError) {
  WriteAsset("scenes/Den.scene", R"([{ name: "Hoarder", Hoarder: { hangsUp: true } }])");
  // A trigger can only be made on a table that exists, so the store is opened before the second
  // connection adds one to it.
  engine::Preferences::Open();
  sqlite3* database = nullptr;
  sqlite3_open((folder / "preferences.sqlite").c_str(), &database);
  // The trigger is kept in the database file, so it outlives this connection and makes the inserts
  // of the coming run fail too.
  sqlite3_exec(database, "CREATE TRIGGER full BEFORE INSERT ON preferences BEGIN SELECT RAISE(FAIL, 'full'); END",
               nullptr, nullptr, nullptr);
  sqlite3_close(database);
  EXPECT_THROW(RunInWindow(options), engine::Error);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("can't be saved")));
}

TEST_F(StorageTroubleTest, TheLastSaveHappensThoughTheEndTimeCannotBeNoted) {
  engine::Files::MakeFolders(folder / "last_run_ended.txt");
  EXPECT_THROW(RunWithoutWindow(options), engine::Error);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("last_run_ended.txt")));
  EXPECT_EQ(SavedHoard(), "7");
}

TEST_F(StorageTroubleTest, AHangUpClosesTheGameProperlyWithAndWithoutAWindow) {
  std::signal(SIGHUP, SIG_DFL);  // The tests may run under nohup.
  WriteAsset("scenes/Den.scene", R"([{ name: "Hoarder", Hoarder: { hangsUp: true } }])");
  // A million minutes are almost two years, so it is the signal that ends the run and not the
  // clock.
  options.minutes = 1e6;
  for (const auto run : {&RunInWindow, &RunWithoutWindow}) {
    run(options);
    EXPECT_EQ(SavedHoard(), "7");
    // The second run must write its own 7. What the first one left is deleted, and the deletion is
    // flushed to the disk.
    engine::Preferences::DeleteAll();
    engine::Preferences::Flush();
  }
}

}  // namespace
}  // namespace app
