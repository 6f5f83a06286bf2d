// Tests of the road of a report, read where it ends: in the analytics service's files.
#include "game/analytics/analytics_manager.h"

#include "game/analytics/events/economy_events.h"
#include "game/analytics/events/progression_events.h"
#include "game/analytics/events/uniform_number.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/app_services/app_services_stand_in.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Analytics {
namespace {

using engine::Json;
using services::AnalyticsStandIn;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class AnalyticsTest : public GameFixture {
 protected:
  // The extra second lets the work that follows the start finish before a test sends anything.
  void StartAndSettle() {
    Start();
    Play(1);
  }

  // One parameter of each event of that name, as JSON: a text has its quotes.
  static std::vector<std::string> Sent(std::string_view event, std::string_view parameter) {
    std::vector<std::string> values;
    for (const Json& parameters : AnalyticsStandIn::Events(event)) {
      const Json* value = parameters.Find(parameter);
      // A missing parameter still gives an entry, so the result has one value for each event.
      values.push_back(value ? value->Print(Json::Style::Standard) : "none");
    }
    return values;
  }

  // Earnings with different categories don't merge, which the batching test uses to keep one
  // apart.
  static void Earn(double amount, double balance, const std::string& category = "sale") {
    AnalyticsManager::SendAnalyticEvent(AnalyticsEventCurrencyEarn("ore", "currency", amount, balance, {category}));
  }
};

TEST_F(AnalyticsTest, EarlyEventsWaitForTheServiceAndLeaveInOrderWithThePlayTimeOfThen) {
  services::Get<services::AppServicesStandIn>().AnswerLate(5);
  Start();
  for (const int number : {1, 2, 3}) AnalyticsManager::SendAnalyticEvent("knock", {{"number", number}});
  // The service answers after 5 seconds, so at 4 nothing has arrived and at 6 all three have.
  // Their play time reads 5, the moment they left, although they were reported right after the
  // start.
  Play(4);
  EXPECT_THAT(AnalyticsStandIn::Events("knock"), IsEmpty());

  Play(2);
  EXPECT_THAT(Sent("knock", "number"), ElementsAre("1", "2", "3"));
  EXPECT_THAT(Sent("knock", "playtime_cuml"), testing::Each("5"));
}

TEST_F(AnalyticsTest, ValuesTravelAsWhatTheirTextReadsAsAndLongTextsInPieces) {
  StartAndSettle();
  AnalyticsManager::SendAnalyticEvent(
      "kinds", {{"whole", 3.0}, {"real", 2.5}, {"truth", true}, {"digits", "7"}, {"long", std::string(101, 'a')}});

  // The 3.0 arrives as an integer, while the text "7" stays a text because it never was a number.
  // The 101 letters exceed one value: the plain name is gone, and long_1 holds the single letter
  // left over after 100.
  const std::pair<const char*, const char*> cases[] = {{"whole", "3"},      {"real", "2.5"},  {"truth", "\"True\""},
                                                       {"digits", "\"7\""}, {"long", "none"}, {"long_1", "\"a\""}};
  for (const auto& [parameter, value] : cases) EXPECT_THAT(Sent("kinds", parameter), ElementsAre(value)) << parameter;
}

TEST_F(AnalyticsTest, ASubscriberCanStopAnEventAsItLeaves) {
  StartAndSettle();
  // Sampling and batching are already behind the event at this point, so this tests the check in
  // Dispatch.
  AnalyticsManager::PreSendAnalyticsEventAction() += [](AnalyticsEvent& event) { event.ForceExcludeFromSending(); };
  AnalyticsManager::SendAnalyticEvent("knock");
  EXPECT_THAT(AnalyticsStandIn::Events("knock"), IsEmpty());
}

TEST_F(AnalyticsTest, LikeEarningsLeaveAsOneWhenTheirMinuteIsOver) {
  StartAndSettle();
  // The minute runs from this first earning. The second at 30 joins it, and at 59 nothing has left
  // yet.
  Earn(5, 105);
  Play(30);
  Earn(7, 112);
  // Another category, so it gets a batch of its own. That one started at second 30 and is still
  // held at 61, which is why one event is expected below.
  Earn(1, 113, "tip");
  Play(29);
  EXPECT_THAT(AnalyticsStandIn::Events("currency_earn"), IsEmpty());

  // At second 61 the first batch leaves with 5 + 7 = 12 and a quantity of 2.
  Play(2);
  EXPECT_THAT(Sent("currency_earn", "value"), ElementsAre("\"12\""));
  EXPECT_THAT(Sent("currency_earn", "net"), ElementsAre("\"105\""));
  EXPECT_THAT(Sent("currency_earn", "batch_quantity"), ElementsAre("2"));
}

TEST_F(AnalyticsTest, LeavingTheGameSendsWhatIsHeldOnce) {
  StartAndSettle();
  for (const int level : {2, 3, 4})
    AnalyticsManager::SendAnalyticEvent(AnalyticsEventProgressionGeneratorUpgrade(0, 1, level));
  // Leaving doesn't wait for the minute to end. The three upgrades go as one event that carries
  // the last level, 4.
  Leave(5);
  EXPECT_THAT(Sent("progression", "score"), ElementsAre("4"));

  // Goes past the minute in which the batch would have been due, to show that it isn't sent again.
  Play(61);
  EXPECT_THAT(AnalyticsStandIn::Events("progression"), SizeIs(1));
}

TEST_F(AnalyticsTest, WhatASpendPaidForSharesItsIdAndIsNotHeldBack) {
  StartAndSettle();
  // The spend is never sent: making it is enough for the earnings that follow at once to take over
  // its id.
  const AnalyticsEventCurrencySpend spend("gems", "currency", 10, 0, {"shop"});
  const std::string id = '"' + spend.VirtualCurrencyTransactionId() + '"';
  Earn(500, 500);
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventItemEarn({{"cap", 2}}));
  // A tenth of a second is enough to end the link, so the next earning has no id and is batched as
  // usual.
  Play(0.1);
  Earn(1, 501);
  EXPECT_THAT(Sent("currency_earn", "vc_transaction_id"), ElementsAre(id));
  EXPECT_THAT(Sent("item_earn", "vc_transaction_id"), ElementsAre(id));

  // Leaving releases the held earning, whose id is an empty text.
  Leave(5);
  EXPECT_THAT(Sent("currency_earn", "vc_transaction_id"), ElementsAre(id, "\"\""));
}

TEST_F(AnalyticsTest, ARemoteRuleThinsOutOnlyTheEventsThatItNames) {
  WriteAsset("Zorv/AnalyticsSettings.asset",
             R"({ $type: "AnalyticsSettings", sampledEventSendInfos: [["knock", { enabled: false }]] })");
  const auto remote = RemoteTable::Install();
  StartAndSettle();
  const auto knock = [](const char* door) { AnalyticsManager::SendAnalyticEvent("knock", {{"door", door}}); };
  // The asset's rule is disabled, so this first knock goes through.
  knock("front");

  // The remote rule replaces the asset's. Its probability of -1 drops every knock with the value
  // "front", while "back" isn't among the required values and passes. The "front" in the result is
  // thus the knock from before the delivery.
  remote->Deliver({{"knock", R"({"enabled": true, "only_specific_values": true, "required_values": ["front"],
                                 "enrollment_probability": -1})"}});
  knock("front");
  knock("back");
  EXPECT_THAT(Sent("knock", "door"), ElementsAre("\"front\"", "\"back\""));
}

TEST_F(AnalyticsTest, WhatIsSentOnceIsNotLostToARunThatEndsBeforeTheServiceIsReady) {
  // The service never becomes ready in this run, so nothing may be marked as sent.
  services::Get<services::AppServicesStandIn>().StaySilent();
  StartAndSettle();
  ASSERT_THAT(AnalyticsStandIn::Events("new_user_info"), IsEmpty());

  // The first pass shows that the reports are made up for, and the second that another start
  // doesn't repeat them.
  for (int run = 0; run < 2; ++run) {
    CloseAndReopen();
    StartAndSettle();
    Play(2);
    EXPECT_THAT(Sent("new_user_info", "timestamp_is_reliable"), ElementsAre("\"True\""));
    EXPECT_THAT(AnalyticsStandIn::PropertyValues("first_app_version"), SizeIs(1));
    EXPECT_THAT(AnalyticsStandIn::PropertyValues("user_age"), ElementsAre("0"));
  }
}

TEST_F(AnalyticsTest, TheUserIdIsAskedForThreeTimesAndAgainByTheNextCaller) {
  auto& service = services::Get<AnalyticsStandIn>();
  service.FailWith(7);
  // The manager asks for the id by itself once the platforms are ready. The tries are half a
  // second apart, so all three fit into the time played here.
  StartAndSettle();
  Play(2);
  TakeErrors();
  EXPECT_EQ(std::ranges::count(service.Told(), "GetInstanceId"), 3);
  // Giving up yields an empty text, which doesn't count as a cached id.
  EXPECT_FALSE(AnalyticsManager::TryGetCachedUserId());

  service.AnswerNormally();
  // Begins a new round of tries, and this time the id is kept.
  AnalyticsManager::GetUserId();
  Play(1);
  EXPECT_TRUE(AnalyticsManager::TryGetCachedUserId());
}

TEST(UniformNumber, IsWholeUpToFifteenDigitsAndHasAnExponentBeyond) {
  // Decimals are cut and not rounded, so -7.9 gives -7. The number 1e15 has 16 digits and is the
  // first to get an exponent, and its point stays even with no decimals after it.
  const std::pair<double, const char*> cases[] = {
      {1234.9, "1234"},          {-7.9, "-7"},         {999999999999999, "999999999999999"}, {1e15, "1.E+15"},
      {1.2345e18, "1.2345E+18"}, {-2.5e15, "-2.5E+15"}};
  for (const auto& [number, text] : cases) {
    EXPECT_EQ(Helpers::AnalyticsHelper::ConvertNumberToUniformReadableString(number, true), text);
  }
}

}  // namespace
}  // namespace Zorv::Analytics
