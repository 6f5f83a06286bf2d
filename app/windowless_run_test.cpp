/*
 * Runs short games without a window on a scene with one Diarist and checks the printed line, the
 * errors and the files that are left. The Diarist reports figures from its creation on and writes
 * "closed" when the game quits, which tells a proper closing from a kill. Runs that end in a kill
 * go through EXPECT_EXIT, since they would take the test's own process with them.
 */
#include "app/windowless_run.h"

#include "engine/platform/run_figures.h"
#include "engine/scene/component.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "testing/engine_fixture.h"

namespace app {
namespace {

// Leaves a file when the game closes, and reports a figure.
class Diarist : public engine::Component {
 public:
  static void Describe(engine::TypeOf<Diarist>& type) {
    // The field is registered so that a scene's text can set it; one of the tests does.
    type.Base<engine::Component>().Field("clumsy", &Diarist::clumsy);
  }

 private:
  void WhenStarted() override {
    if (clumsy) throw engine::Error("The ink is spilt.");
  }
  void WhenCreated() override {
    // Hooked up at creation and not at the start, so a clumsy Diarist, whose start throws, still
    // reports its coins.
    engine::RunFigures::Collecting() += [](engine::Json& figures) {
      figures.Set("coins", 12);
      figures.Set("day", engine::Time::UtcNow().Day());
    };
  }
  void WhenQuitting() override { engine::Files::WriteText(engine::Folders::Root() / "closed", ""); }

  bool clumsy = false;
};
const engine::Registered<Diarist> registered;

class WindowlessRunTest : public EngineFixture {
 protected:
  WindowlessRunTest() { WriteAsset("scenes/Study.scene", R"([{ name: "Diarist", Diarist: {} }])"); }

  Options WithScript(std::string_view script) const {
    // A second call overwrites the first script, so each one has to be run before the next is
    // made.
    engine::Files::WriteText(folder / "script.txt", script);
    return {.data = folder, .script = folder / "script.txt", .scene = "Study"};
  }

  std::string LineOf(const Options& options) {
    testing::internal::CaptureStdout();
    EXPECT_NO_THROW(RunWithoutWindow(options));
    KillAndReopen();
    return testing::internal::GetCapturedStdout();
  }
};

// The regex allows no white space before its last dot, which stands for the newline, so there can
// be only one line. The coins must be the Diarist's 12 and not the default 0.
TEST_F(WindowlessRunTest, ClosesTheGameAndPrintsOneLineOfFigures) {
  EXPECT_THAT(LineOf({.minutes = 0.1, .data = folder, .scene = "Study"}),
              testing::MatchesRegex(R"(\{"stage":[0-9]+,"coins":12,"gems":[0-9]+,"served":[0-9]+,)"
                                    R"("frames":[1-9][0-9]+,"seconds":[0-9.]+,[^[:space:]]*"day":6[^[:space:]]*\}.)"));
  EXPECT_TRUE(engine::Files::Exists(folder / "closed"));
}

TEST_F(WindowlessRunTest, TheNextRunGoesOnFromTheTimeAtWhichTheLastEnded) {
  // An absence of 86400 seconds is one day, so the 6 of the test above becomes 7, and the second
  // run must start from there.
  LineOf(WithScript("0 leave 86400"));
  EXPECT_THAT(LineOf(WithScript("")), testing::HasSubstr(R"("day":7)"));
}

TEST_F(WindowlessRunTest, AKillEndsTheProcessWithoutClosingTheGame) {
  EXPECT_EXIT(RunWithoutWindow(WithScript("1 kill")), testing::ExitedWithCode(0), "");
  // The child process shares the disk with the test, so a file written there would be seen here.
  EXPECT_FALSE(engine::Files::Exists(folder / "closed"));
}

TEST_F(WindowlessRunTest, AnErrorInTheLogFailsTheRunAfterItsLine) {
  WriteAsset("scenes/Study.scene", R"([{ name: "Diarist", Diarist: { clumsy: true } }])");
  EXPECT_EXIT(RunWithoutWindow(WithScript("1 kill")), testing::ExitedWithCode(1), "The ink is spilt");

  testing::internal::CaptureStdout();
  EXPECT_THROW(RunWithoutWindow(WithScript("")), engine::Error);
  EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::HasSubstr(R"("coins":12)"));
  // Only the second run's error is here: the first was logged in the child process, whose memory
  // is gone.
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("The ink is spilt")));
}

TEST_F(WindowlessRunTest, APictureThatCannotBeWrittenFailsTheRunOnceTheGameIsClosed) {
  // The picture's path is a folder, so writing it fails. That is logged and must not keep the game
  // from closing.
  EXPECT_THROW(RunWithoutWindow({.minutes = 0.01, .data = folder, .picture = folder, .scene = "Study"}), engine::Error);
  EXPECT_TRUE(engine::Files::Exists(folder / "closed"));
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::HasSubstr("can't be written")));
}

TEST_F(WindowlessRunTest, ASceneThatIsNotThereIsAnError) {
  EXPECT_THROW(RunWithoutWindow({.minutes = 1, .data = folder, .scene = "Nowhere"}), engine::Error);
  EXPECT_THAT(TakeErrors(), testing::Contains(testing::HasSubstr("Nowhere")));
}

}  // namespace
}  // namespace app
