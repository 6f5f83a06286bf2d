// The scene's side of conditions.
#include "game/data/conditions/condition_listener.h"

#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/conditional_config.h"
#include "services/device/reachability_stand_in.h"
#include "testing/condition_fixture.h"

namespace Zorv::Conditions {
namespace {

class ConditionListenerTest : public ConditionFixture {
 protected:
  // Condition A follows one lever, so Pull flips it. The file is written before the tests call
  // Start.
  ConditionListenerTest() { WriteConditions(R"(["A", "ALL", { CriterionLever: "a" }])"); }

  // The settings are pasted between two fields, so they must end with a comma, as those of
  // BuildOnce do.
  static engine::Object& BuildListener(const std::string& settings = "") {
    return Build(R"({ name: "Button", ConditionListener: { conditionId: "A",)" + settings + R"(
      conditionEnabledEvent: { target: ".", call: "Object.SetActive", value: true },
      conditionDisabledEvent: { target: ".", call: "Object.SetActive", value: false } } })");
  }
  static engine::Object& BuildOnce(const std::string& variant) {
    return BuildListener(R"(onlyTriggerEnableOnce: true, triggerOnceSaveVariant: ")" + variant + "\",");
  }
};

TEST_F(ConditionListenerTest, RaisesOneEventAtItsStartAndOneForEachFlipUntilItIsDestroyed) {
  Start();
  engine::Object& button = BuildListener();
  Step();
  EXPECT_FALSE(button.IsActiveSelf());
  Pull("a", true);
  EXPECT_TRUE(button.IsActiveSelf());

  // Hidden by hand while the condition stays on. Pulling the lever to where it already is makes no
  // flip, so no event may show the button again.
  button.SetActive(false);
  Pull("a", true);
  EXPECT_FALSE(button.IsActiveSelf());

  button.Destroy();
  Step();
  Pull("a", false);
}

TEST_F(ConditionListenerTest, OnlyOnceMeansOnceForEachVariantAlsoAfterARestart) {
  Start();
  engine::Object& hint = BuildOnce("Hint");
  Step();
  Pull("a", true);
  EXPECT_TRUE(hint.IsActiveSelf());
  // The condition comes on a second time, but the one enabling is spent, so the disabled event is
  // raised and hides the hint.
  Pull("a", false);
  Pull("a", true);
  EXPECT_FALSE(hint.IsActiveSelf());
  engine::Object& twin = BuildOnce("Hint");
  Step();
  EXPECT_FALSE(twin.IsActiveSelf());

  CloseAndReopen();
  Start();
  // On before the listeners are built, so their first Fire already asks for the enabling: Hint
  // spent it before the restart, Tip still has it.
  Pull("a", true);
  engine::Object& again = BuildOnce("Hint");
  engine::Object& other = BuildOnce("Tip");
  Step();
  EXPECT_FALSE(again.IsActiveSelf());
  EXPECT_TRUE(other.IsActiveSelf());
}

TEST_F(ConditionListenerTest, TheConnectivityListenerTellsAtOnceAndThenWhileItIsEnabled) {
  Start();
  engine::Object& listener =
      Build(R"({ name: "Net", children: [{ name: "Notice", active: false }], ConnectivityListener: {
    onOnline: { target: "Notice", call: "Object.SetActive", value: false },
    onOffline: { target: "Notice", call: "Object.SetActive", value: true } } })");
  const engine::Object& notice = *listener.FindChild("Notice");
  // Offline is told at first; the connection is reported only once some time has passed.
  EXPECT_TRUE(notice.IsActiveSelf());
  Play(1);
  EXPECT_FALSE(notice.IsActiveSelf());

  // The connection is lost unheard while the listener is disabled, and enabling it tells the
  // present state without a step.
  listener.SetActive(false);
  services::Get<services::ReachabilityStandIn>().connected = false;
  Step();
  EXPECT_FALSE(notice.IsActiveSelf());
  listener.SetActive(true);
  EXPECT_TRUE(notice.IsActiveSelf());
}

TEST(ConditionalConfigTest, RaisesOnlyOnAnExactMatch) {
  ConditionalConfig<double> entry{.checkValue = 0.3};
  int raised = 0;
  entry.onValueSelected += [&] { ++raised; };
  // In doubles 0.1 + 0.2 gives 0.30000000000000004, which is not 0.3.
  entry.CheckValue(0.1 + 0.2);
  EXPECT_EQ(raised, 0);
  entry.CheckValue(0.3);
  EXPECT_EQ(raised, 1);
}

}  // namespace
}  // namespace Zorv::Conditions
