// Tests of which events merge, and of how long they are held.
#include "game/analytics/batching/batch_manager.h"

#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/analytics/events/progression_events.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Analytics {
namespace {

using services::AnalyticsStandIn;
using testing::IsEmpty;
using testing::SizeIs;

using BatchManagerTest = GameFixture;

// What the held event says once the newcomer was merged into it.
std::string Merged(AnalyticsEvent&& held, const AnalyticsEvent& newcomer) {
  // The newcomer goes first, as in BatchManager's own search.
  if (!BatchManager::CompareAnalyticsEvents(newcomer, held)) return "apart";
  held.AddToBatch(newcomer);
  return held.ToString();
}

TEST_F(BatchManagerTest, EachClassHasItsOwnWayToMerge) {
  using Custom = AnalyticsEventCustom;
  using Digger = AnalyticsEventProgressionDiggerUpgrade;
  using Generator = AnalyticsEventProgressionGeneratorUpgrade;
  using Global = AnalyticsEventProgressionGlobalUpgrade;

  // The order of the parameters does not matter, and merging an equal event leaves the held one as
  // it was.
  EXPECT_EQ(Merged(Custom("a", {{"x", 1}, {"y", 2}}), Custom("a", {{"y", 2}, {"x", 1}})), "|a [x, 1] [y, 2]|");
  EXPECT_EQ(Merged(Custom("a", {{"x", 1}, {"y", 2}}), Custom("a", {{"x", 1}})), "apart");
  EXPECT_EQ(Merged(Custom("a"), Custom("b")), "apart");
  EXPECT_EQ(Merged(Generator(5, 3, 12), Generator(5, 4, 12)), "apart");
  // Events of different classes are apart before any of their values is compared.
  EXPECT_EQ(Merged(Generator(5, 3, 12), Global(5, 3)), "apart");
  // After the merge this class shows the newcomer's 2, while the digger's below keeps the held 1.
  EXPECT_THAT(Merged(Global(5, 1), Global(5, 2)), testing::EndsWith("[progression2, 2]|"));
  EXPECT_THAT(Merged(Digger("drill", 1), Digger("drill", 2)), testing::EndsWith("[progression2, 1]|"));
  EXPECT_EQ(Merged(AnalyticsEventPackOpen("gold"), AnalyticsEventPackOpen("tin")), "apart");
  // Even equal item lists stay apart, since an item event merges only when the newcomer lists no
  // items.
  EXPECT_EQ(Merged(AnalyticsEventItemEarn({{"cap", 1}}), AnalyticsEventItemEarn({{"cap", 1}})), "apart");
}

TEST_F(BatchManagerTest, TheSettingsSayHowLongAClassIsHeld) {
  // Each entry gives class, criteria and lifespan in that order. Only the item event needs a
  // lifespan, here 2 seconds.
  WriteAsset("Zorv/AnalyticsSettings.asset", R"({ $type: "AnalyticsSettings", batchSettings: { batchElementInfos: [
    ["AnalyticsEventPackOpen", "SendEndOfSession"],
    ["AnalyticsEventItemEarn", "SendEveryXSeconds", 2],
    ["AnalyticsEventCurrencyEarn", "DontBatch"],
  ] } })");
  Start();
  Play(1);
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventPackOpen("gold"));
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventItemEarn({{"cap", 1}}));
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventCurrencyEarn("ore", "currency", 1, 1));
  // DontBatch lets this one through at once, while the item event still waits for its timer.
  EXPECT_THAT(AnalyticsStandIn::Events("currency_earn"), SizeIs(1));
  EXPECT_THAT(AnalyticsStandIn::Events("item_earn"), IsEmpty());

  Play(3);
  // Three more seconds exceed the lifespan of 2, so the timer has let the event go.
  EXPECT_THAT(AnalyticsStandIn::Events("item_earn"), SizeIs(1));

  // 250 times 0.25 makes 62.5 seconds, past the default lifespan of 60: a pack opening held by a
  // default timer would have left by now.
  Step(250, 0.25);
  EXPECT_THAT(AnalyticsStandIn::Events("pack_open"), IsEmpty());
  // Closing ends the session, and with it the hold.
  CloseAndReopen();
  EXPECT_THAT(AnalyticsStandIn::Events("pack_open"), SizeIs(1));
}

}  // namespace
}  // namespace Zorv::Analytics
