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

}  // namespace
}  // namespace app
