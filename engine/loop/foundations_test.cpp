/*
 * Registers a foundation and a start-up hook that share one state, then checks that the foundation
 * is laid before the hook runs and that one which isn't ready ends up in the error log.
 */
#include "engine/loop/foundations.h"

#include "engine/loop/hooks.h"
#include "engine/loop/loop.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Cellar {
  bool isDug = false;
  bool isLate = false;
  bool wasDugForTheHook = false;
};
constinit Static<Cellar> cellar;

// With `isLate` set, laying leaves `isDug` false, so the readiness check fails.
const FoundationHook foundation(
    Foundation::Tables, [] { cellar->isDug = !cellar->isLate; }, [] { return cellar->isDug; });
const StartupHook hook([] { cellar->wasDugForTheHook = cellar->isDug; });

using FoundationsTest = EngineFixture;

TEST_F(FoundationsTest, AreLaidBeforeTheHooks) {
  WriteAsset("scenes/Test.scene", "[]");
  Loop::Start({.firstScene = "Test"});
  EXPECT_TRUE(cellar->wasDugForTheHook);
}

TEST_F(FoundationsTest, OneThatWouldMakeTheHooksWaitIsAnError) {
  cellar->isLate = true;
  // Called directly, without a start of the loop, so the only error to be found is the one from
  // the foundation.
  LayFoundations();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("it isn't ready")));
}

}  // namespace
}  // namespace engine
