/*
 * Reopens the game with the machine's clock moved and checks how far the device's clock then runs
 * ahead of the trusted one. The steps share one anchor file, so their order matters.
 */
#include "engine/time/trusted_clock_anchor.h"

#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/time/time.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

class TrustedClockAnchor : public EngineFixture {
 protected:
  static Files::Path File() { return Folders::Root() / "anchor.txt"; }

  // Tells by how many hours the device's clock is then ahead of the trusted one.
  double ReopenWithTheMachineSetAhead(int hours, bool byTimeService = false) {
    KillAndReopen();
    Clock::FollowMachine();
    Clock::SetUtc(Time::UtcNow().AddHours(hours));
    const DateTime device = Time::UtcNow();
    AnchorTrustedClock(File(), byTimeService);
    EXPECT_NEAR((Time::UtcNow() - device).TotalHours(), 0, 0.1);
    return (device - Time::TrustedUtcNow()).TotalHours();
  }
};

TEST_F(TrustedClockAnchor, AClockSetWhileTheGameWasClosedIsIgnoredUntilAReboot) {
  EXPECT_NEAR(ReopenWithTheMachineSetAhead(0), 0, 0.1);
  EXPECT_NEAR(ReopenWithTheMachineSetAhead(5), 5, 0.1);
  // The call with 5 left the file alone, so this one is still measured against the note from the
  // first call.
  EXPECT_NEAR(ReopenWithTheMachineSetAhead(-3), -3, 0.1);

  EXPECT_NEAR(ReopenWithTheMachineSetAhead(7, /*byTimeService=*/true), 0, 0.1);
  EXPECT_NEAR(ReopenWithTheMachineSetAhead(7), 0, 0.1) << "What the time service said is the new anchor.";

  // The noted boot id no longer matches, so the note is dropped and the machine's clock is
  // believed, 5 hours and all.
  Files::WriteText(File(), "an-earlier-boot 2020-01-01T00:00:00Z");
  EXPECT_NEAR(ReopenWithTheMachineSetAhead(5), 0, 0.1);
}

}  // namespace
}  // namespace engine
