// Tests of what the classes of events say.
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "game/analytics/events/economy_events.h"
#include "game/device/notifications/push_token_event.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/outside.h"
#include "testing/game_fixture.h"

namespace Zorv::Analytics {
namespace {

using services::AnalyticsStandIn;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

using EventsTest = GameFixture;

// Keeps the order of the parameters, so the tests below check the order as well as the names.
std::vector<std::string> NamesOf(const AnalyticsEvent& event) {
  std::vector<std::string> names;
  for (const EventParameter& parameter : event.FormattedParameters()) names.push_back(parameter.name);
  return names;
}

TEST_F(EventsTest, CategoriesAreNumberedFromTheSecondAndAdditionsComeLast) {
  // removeDecimal is on by default, which turns 5.9 into 5. No spend came before, so both ids are
  // empty, yet their parameters are still listed.
  AnalyticsEventCurrencyEarn earn("ore", "currency", 5.9, 120, {"A", "B"});
  earn.AddAdditionalParameters({{"kind", TransactionType::VirtualCurrency}});
  EXPECT_EQ(earn.ToString(),
            "|currency_earn [currency_id, ore] [currency_name, currency] [value, 5] [net, 120] [transaction_id, ] "
            "[vc_transaction_id, ] [vc_category, A] [vc_category2, B] [kind, VirtualCurrency]|");
}

TEST_F(EventsTest, ItemsAreJsonThatIsCutFromPieceOneWhenItIsLong) {
  EXPECT_EQ(AnalyticsEventItemEarn({{"cap", 2}}).FormattedParameters().back().value.Text(),
            R"([{"id":"cap","quantity":2}])");

  // The JSON around the id takes 24 characters when the quantity has one digit, so the whole text
  // is exactly as long as asked: 100 still go out in one piece, 101 need two.
  const auto spendOf = [](int characters) { return AnalyticsEventItemSpend({{std::string(characters - 24, 'a'), 1}}); };
  EXPECT_THAT(NamesOf(spendOf(100)), ElementsAre("vc_transaction_id", "items"));
  EXPECT_THAT(NamesOf(spendOf(101)), ElementsAre("vc_transaction_id", "items_chunk_1", "items_chunk_2"));
}

TEST_F(EventsTest, ThePushTokenIsCutFromPieceZeroAndStaysOutOfLogs) {
  const AnalyticsEventPushRegistrationToken event(std::string(163, 'x'));
  EXPECT_THAT(NamesOf(event), ElementsAre("push_token_0", "push_token_1"));
  // Looks for two in a row, so a lone x elsewhere in the line would not fail the test.
  EXPECT_THAT(event.ToString(), testing::Not(testing::HasSubstr("xx")));
}

TEST_F(EventsTest, ATransactionLastsThroughAPauseAndALateEarnCanStillBeTiedToIt) {
  Start();
  // At scale 0 the game's clock stands still, so the second played below adds nothing to the age
  // of the transaction.
  engine::Time::SetScale(0);
  Step();
  const std::string id = AnalyticsEventCurrencySpend("gems", "currency", 10, 0).VirtualCurrencyTransactionId();
  // A GUID with its hyphens has 36 characters. Stopping here on an empty id matters, since two
  // empty ids would pass as equal below.
  ASSERT_THAT(id, SizeIs(36));
  Play(1);
  EXPECT_EQ(AnalyticsEventItemEarn({{"cap", 1}}).VirtualCurrencyTransactionId(), id);

  // With the clock running again, one second far exceeds the lifespan of 0.04, so the earn joins
  // nothing. The sync then finds the id by the class of the spend, whatever its age.
  engine::Time::SetScale(1);
  Play(1);
  AnalyticsEventItemEarn late({{"cap", 1}});
  EXPECT_EQ(late.VirtualCurrencyTransactionId(), "");
  late.SyncVirtualTransactionIdToLastCurrencySpend();
  EXPECT_EQ(late.VirtualCurrencyTransactionId(), id);
}

TEST_F(EventsTest, ANewPlayerWhoStartsOfflineIsReportedWhenTheServerTellsTheTime) {
  services::Outside::SetOnline(false);
  Start();
  // Longer than the wait of 0.3333 seconds, so only the server's time is still missing when the
  // test looks.
  Play(3);
  EXPECT_THAT(AnalyticsStandIn::Events("new_user_info"), IsEmpty());

  services::Outside::SetOnline(true);
  Play(12);
  const auto sent = AnalyticsStandIn::Events("new_user_info");
  ASSERT_THAT(sent, SizeIs(1));
  EXPECT_EQ(sent[0].Find("install_date")->AsText(), "2025-01-06");
  EXPECT_EQ(sent[0].Find("total_sessions")->AsInteger(), 1);
}

TEST_F(EventsTest, AControlInASceneReportsWhereItLeads) {
  Start();
  Play(1);
  // The scene names the operation by the text that AnalyticsHelper registers, and hands over the
  // value as its argument. The screen "store" comes from the helper, not from the scene.
  engine::Object& buy = Build(R"({ name: "Buy", AnalyticsHelper: {},
    Button: { onClick: { call: "AnalyticsHelper.SendStoreNavigationEvent", value: "gems_1" } } })");
  buy.Get<engine::Button>()->Click();
  const auto sent = AnalyticsStandIn::Events("ui_navigate");
  ASSERT_THAT(sent, SizeIs(1));
  EXPECT_EQ(sent[0].Find("screen1")->AsText(), "store");
  EXPECT_EQ(sent[0].Find("product_id")->AsText(), "gems_1");
}

}  // namespace
}  // namespace Zorv::Analytics
