/*
 * Tests what a Session makes of its options and how it treats repeated errors. Each test drops the
 * engine's statics first and then builds a real Session in the fixture's folder, which stays alive
 * while the results are read, because its end drops the statics again.
 */
#include "app/session.h"

#include "engine/input/screen.h"
#include "engine/platform/app_facts.h"
#include "services/outside.h"
#include "testing/engine_fixture.h"

namespace app {
namespace {

using SessionTest = EngineFixture;

TEST_F(SessionTest, TheOptionsDescribeThePhoneAndItsWorld) {
  engine::DropStatics();
  const Session session(ParseOptions({"--data", folder / "tablet", "--outside", folder / "world", "--device", "tablet",
                                      "--locale", "de-DE", "--size", "768x1024"}));

  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  EXPECT_EQ(facts.deviceId, "tablet");
  EXPECT_EQ(facts.deviceCulture, "de-DE");
  EXPECT_EQ(engine::Screen::Size(), (engine::Vec2{768, 1024}));
  EXPECT_EQ(services::Outside::File("accounts.txt"), folder / "world" / "accounts.txt");
}

// Three errors with two different texts: all three count, two are printed. The pattern leaves room
// before each text for the time and the label.
TEST_F(SessionTest, AnErrorThatComesAgainIsCountedButNotShownAgain) {
  engine::DropStatics();
  testing::internal::CaptureStderr();
  const Session session(ParseOptions({"--data", folder / "phone"}));
  for (const char* text : {"The lamp is out", "The lift is stuck", "The lamp is out"}) engine::Log::Error(text);
  EXPECT_THAT(testing::internal::GetCapturedStderr(),
              testing::MatchesRegex("[^\n]*The lamp is out\n[^\n]*The lift is stuck\n"));
  EXPECT_EQ(session.ErrorsLogged(), 3);
}

}  // namespace
}  // namespace app
