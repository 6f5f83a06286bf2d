// Fetching the time from the local server.
#include "game/framework/time/server_time_manager.h"

#include "engine/time/time.h"
#include "services/web/local_server.h"
#include "services/web/standard_routes.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

class ServerTimeTest : public GameFixture {
 protected:
  services::LocalServer& server = services::Get<services::LocalServer>();
};

TEST_F(ServerTimeTest, TellsEarlySubscribersOnceAndIgnoresTheDevicesClock) {
  // The expected values below are the server's; a time taken from the device would be 400 days
  // ahead.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(400));
  int early = 0;
  int late = 0;
  ServerTimeManager::ServerTimeReceivedAction() += [&] { ++early; };
  Start();
  Step();
  // The answer is still to come here, but the request already carries its copy of the event,
  // without this handler.
  ServerTimeManager::ServerTimeReceivedAction() += [&] { ++late; };
  EXPECT_EQ(ServerTimeManager::TryGetServerUtcUnixTimestamp(), std::nullopt);

  Play(60);
  EXPECT_EQ(early, 1);
  EXPECT_EQ(late, 0);
  // One request in 60 seconds: a good answer ends the asking.
  EXPECT_EQ(server.TimesAsked(services::kTimeAddress), 1);
  EXPECT_EQ(ServerTimeManager::TryGetServerUtcUnixTimestamp(), 1736164800);
  EXPECT_THAT(ServerTimeManager::TryGetServerUtcDateTime().value().ToString(),
              testing::MatchesRegex("2025-01-06T12:00:00.[0-9]*Z"));
}

TEST_F(ServerTimeTest, AsksAgainFiveSecondsAfterAnAnswerThatIsTooLateOrUnreadable) {
  // Six seconds is past the Timeout of 5, so the first try fails at about second 5 and the next is
  // due at about 10. Playing 9 stops just short of that, in time to change the route; the 5 after
  // it take in the second try, and the last 2 the third, at about 15.
  server.AnswerLate(6);
  Start();
  Play(9);
  server.AnswerNormally();
  server.Route(services::kTimeAddress, {.body = "<html>"});
  Play(5);
  EXPECT_EQ(server.TimesAsked(services::kTimeAddress), 2);
  EXPECT_FALSE(ServerTimeManager::HasServerTime());

  server.Route(services::kTimeAddress, {.body = R"({"unixtime":60,"utc_datetime":"1970-01-01T00:01:00.25+00:00"})"});
  Play(2);
  EXPECT_EQ(ServerTimeManager::TryGetServerUtcUnixTimestamp(), 60);
}

TEST_F(ServerTimeTest, AnAnswerWithoutTheTimeIsNone) {
  Start();
  int asked = 0;
  // Each body leaves at least one of the two values at its default, which TellsTheTime refuses.
  for (const char* body : {"{}", "null", R"({"unixtime":60})", R"({"utc_datetime":"2025-01-06T12:00:00Z"})"}) {
    server.Route(services::kTimeAddress, {.body = body});
    // The first request goes out right after the start, each later one only when the retry delay
    // of 5 has passed.
    Play(asked == 0 ? 2 : 5);
    EXPECT_EQ(server.TimesAsked(services::kTimeAddress), ++asked);
    EXPECT_FALSE(ServerTimeManager::HasServerTime()) << body;
  }
}

}  // namespace
}  // namespace Zorv::Timing
