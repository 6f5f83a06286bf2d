/*
 * Drives the reminder manager from its public calls down to what the notification center holds,
 * with one test that exercises BlackoutSchedule alone. The fixture writes a reminder table and a
 * text table and grants the permission, and a test then calls Start so that the manager works from
 * them. Tests schedule through the static calls and compare the instance ids, texts and fire times
 * that the center lists. Cooldown, blackout, permission, focus and restart are covered this way,
 * so a change to the table's options in WriteRows shifts the expected results of several tests.
 */
#include "game/device/notifications/local_notification_manager.h"

#include <set>

#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "engine/random/random.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "game/device/notifications/data_local_notification.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/device/notification_center_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "testing/consenting_fixture.h"

namespace Zorv::LocalNotifications {
namespace {

using engine::DateTime;
using engine::SystemOverlay;
using services::PermissionsStandIn;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Center = services::NotificationCenterStandIn;
using Manager = LocalNotificationManager;

constexpr double kHour = 3600;

class LocalNotificationTest : public ConsentingFixture {
 protected:
  LocalNotificationTest() {
    WriteRows({R"(dataId: "Low")", R"(dataId: "Middle", priority: 1)", R"(dataId: "High", priority: 2)",
               R"(dataId: "Off", enabled: false)",
               R"(dataId: "Locked", requireConditionToEnable: true, requiredCondition: "CrappyDevice")",
               R"(dataId: "Fancy", scheduleOffset: { minutes: 1 }, androidSmallIconId: "lantern",
                  overrideContentColor: true, contentColor: "#FF0000")"});
    // Has to precede Start in the tests that expect reminders, since the manager does nothing
    // until notifications are allowed.
    PermissionsStandIn::AllowNotifications(true);
  }

  // The cooldown is ten minutes.
  void WriteRows(const std::vector<std::string>& rows) const {
    // The blackout is given only its switch, so its hours are the defaults, and the tests count on
    // these: 23:30 is moved to 07:00.
    std::string table = R"({ $type: "DataAssetLocalNotification",
      options: { blackoutSchedule: [true], cooldownWindow: [true, { minutes: 10 }] }, data: [)";
    for (const std::string& row : rows) {
      // Each row is only the inside of an object. The shared title and message are appended here,
      // so a row passed in must not bring its own.
      table += "{" + row + R"(, notificationTextTitle: [["test_title"]], notificationMessage: [["test_message"]] },)";
    }
    WriteAsset("data/device/Reminders.asset", table + "] }");
    WriteAsset(
        "data/texts/test.texts",
        "category Test\nlanguages en-US | de-DE\ntest_title | For {0} | Für {0}\ntest_message | {0} ore | {0} Erz\n");
  }

  static void Schedule(const std::string& instance, const std::string& row, double seconds,
                       bool cancelOnFocus = false) {
    Manager::ScheduleNotification(instance, row, cancelOnFocus, engine::TimeSpan::FromSeconds(seconds));
  }
  // The Android service stores the instance id as intent data, which is how a notification is
  // recognised here. The ids come in the order of scheduling, not of firing: a reminder due at 999
  // seconds is listed after one due at 2200 that was scheduled before it.
  static std::vector<std::string> Scheduled() {
    std::vector<std::string> instances;
    for (const auto& notification : Center::Scheduled()) instances.push_back(notification.intentData);
    return instances;
  }
};

// The last two numbers are the starting hour and the length in hours. 23 and 8 end 31 hours after
// midnight of the asked date, which is 07:00 on the next day. So 03:00 on the 6th moves to 07:00
// on the 7th, not to 07:00 on the 6th. Both ends count as night: 23:00 and 07:00 move, while
// 22:59:59 and 07:00:01 stay.
TEST(BlackoutTest, ATimeInTheNightGoesToTheEndOfTheNightThatBeginsOnItsDate) {
  const struct {
    BlackoutSchedule blackout;
    DateTime asked;
    DateTime fired;
  } cases[] = {
      {{true, 23, 8}, {2025, 1, 6, 22, 59, 59}, {2025, 1, 6, 22, 59, 59}},
      {{true, 23, 8}, {2025, 1, 6, 23}, {2025, 1, 7, 7}},
      {{true, 23, 8}, {2025, 1, 6, 3}, {2025, 1, 7, 7}},
      {{true, 23, 8}, {2025, 1, 6, 7}, {2025, 1, 7, 7}},
      {{true, 23, 8}, {2025, 1, 6, 7, 0, 1}, {2025, 1, 6, 7, 0, 1}},
      {{true, 1, 5}, {2025, 1, 6, 3}, {2025, 1, 6, 6}},
      {{true, 1, 5}, {2025, 1, 6, 23}, {2025, 1, 6, 23}},
      {{true, 9, 0}, {2025, 1, 6, 15}, {2025, 1, 6, 9}},
      {{false, 23, 8}, {2025, 1, 6, 3}, {2025, 1, 6, 3}},
  };
  for (const auto& [blackout, asked, fired] : cases) EXPECT_EQ(blackout.Apply(asked).ToString(), fired.ToString());
}

TEST_F(LocalNotificationTest, ThePhoneGetsTheRowsLookWithTheCallersWords) {
  Start();
  Manager::ScheduleNotification("cart", "Fancy", false, engine::TimeSpan::FromHours(1), {}, {"12"});
  Schedule("night", "Low", 11.5 * kHour);

  const auto sent = Center::Scheduled();
  ASSERT_EQ(sent.size(), 2);
  // No title parameters were passed, so the placeholder stays in the text as it is.
  EXPECT_EQ(sent[0].title, "For {0}");
  EXPECT_EQ(sent[0].text, "12 ore");
  // The hour asked for plus the row's scheduleOffset of one minute.
  EXPECT_EQ(sent[0].fireTime, engine::Time::UtcNow().AddMinutes(61));
  EXPECT_EQ(sent[0].smallIcon, "lantern");
  EXPECT_EQ(sent[0].color, engine::Color::FromHex("#FF0000"));
  // The clock stands at noon on the 6th, so 11.5 hours lead to 23:30, inside the night, and the
  // reminder waits until 07:00.
  EXPECT_EQ(sent[1].fireTime, DateTime(2025, 1, 7, 7));
  EXPECT_FALSE(sent[1].color);
}

TEST_F(LocalNotificationTest, TheNightIsThatOfThePhone) {
  Start();
  engine::Clock::SetZone({.id = "New York", .standardOffset = engine::TimeSpan::FromHours(-5)});  // It is seven there.
  // From noon UTC, 15 hours lead to 22:00 in New York, before the night, so nothing moves. 16.5
  // hours lead to 23:30 there, which moves to 07:00 local time, or noon UTC, 24 hours after the
  // start. Judged in UTC, 03:00 and 04:30 would both have been moved.
  for (const auto& [hours, firesAfter] : {std::pair{15.0, 15.0}, {16.5, 24.0}}) {
    Schedule("cart", "Low", hours * kHour);
    EXPECT_EQ(Center::Scheduled().at(0).fireTime, engine::Time::UtcNow().AddHours(firesAfter));
  }
}

TEST_F(LocalNotificationTest, ADroppedScheduleStillRemovesTheOldInstance) {
  Start();
  // One second is too soon, while the 1.001 seconds used below is just enough. Of these four, only
  // the unknown row logs an error.
  const std::pair<const char*, double> dropped[] = {{"Low", 1}, {"Off", 60}, {"Locked", 60}, {"Missing", 60}};
  for (const auto& [row, seconds] : dropped) {
    Schedule("cart", "Low", 1.001);
    ASSERT_THAT(Scheduled(), ElementsAre("cart"));
    Schedule("cart", row, seconds);
    EXPECT_THAT(Scheduled(), IsEmpty()) << row;
  }
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("no notification data found with ID: Missing")));
}

// The cooldown is 600 seconds. Middle at 1500 is 500 from low, which it outranks and removes, and
// 700 from high, which stays. Low at 1001 loses to its equal at 1000, but at 999 it is the earlier
// one and wins.
TEST_F(LocalNotificationTest, WithinTheCooldownTheHighestSurvivesAndOfEqualsTheEarliest) {
  Start();
  const struct {
    const char* row;
    double seconds;
    std::vector<std::string> left;
  } cases[] = {
      {"Low", 1600, {"low", "high", "new"}},  // Exactly a cooldown from both.
      {"Low", 1001, {"low", "high"}},        {"Low", 999, {"high", "new"}},  {"Middle", 1500, {"high", "new"}},
      {"Middle", 1700, {"low", "high"}},     {"High", 1700, {"low", "new"}},
  };
  for (const auto& [row, seconds, left] : cases) {
    Manager::CancelAllNotifications();
    Schedule("low", "Low", 1000);
    Schedule("high", "High", 2200);
    Schedule("new", row, seconds);
    EXPECT_EQ(Scheduled(), left) << row << " in " << seconds;
  }

  // Here the new reminder is within the cooldown of both. It outranks low but loses to high, and
  // low must survive, so nothing may be removed until the new one has been compared with its
  // neighbours.
  Manager::CancelAllNotifications();
  Schedule("low", "Low", 1000);
  Schedule("high", "High", 2000);
  Schedule("between", "Middle", 1500);
  EXPECT_THAT(Scheduled(), ElementsAre("low", "high"));
}

// The two times differ by 0.8 seconds but share a whole second, so neither counts as the earlier.
// Twelve tosses from a fixed seed give the same run each time, and both outcomes have to occur in
// it.
TEST_F(LocalNotificationTest, InTheSameSecondACoinDecides) {
  Start();
  engine::Random::Seed(1);
  std::set<std::vector<std::string>> outcomes;
  for (int toss = 0; toss < 12; ++toss) {
    Manager::CancelAllNotifications();
    Schedule("first", "Low", 100.1);
    Schedule("second", "Low", 100.9);
    outcomes.insert(Scheduled());
  }
  EXPECT_THAT(outcomes, ElementsAre(ElementsAre("first"), ElementsAre("second")));
}

TEST_F(LocalNotificationTest, LeavingSchedulesAndAReturnOrARestartCancels) {
  WriteRows(
      {R"(dataId: "Low")",
       R"(dataId: "Come", autoScheduleOnAppPause: true, timeSpansFromAutoSchedule: [{ hours: 2 }, { hours: 3 }])"});
  Start();
  Step();
  Schedule("lasting", "Low", 5 * kHour);
  Manager::SuggestedNotificationScheduleTimeAction() += [] { Schedule("cart", "Low", kHour, true); };
  // The ids of automatic reminders end in the index of their time span, 0 for two hours and 1 for
  // three. They come before the cart, so they are scheduled before the event's listeners run. All
  // four times lie more than ten minutes apart, so the cooldown removes none.
  const auto all =
      ElementsAre("lasting", "AutoScheduleNotificationId_Come_0", "AutoScheduleNotificationId_Come_1", "cart");

  SystemOverlay::SetPlayerAway(true);
  EXPECT_THAT(Scheduled(), all);
  SystemOverlay::SetPlayerAway(false);
  EXPECT_THAT(Scheduled(), ElementsAre("lasting"));

  SystemOverlay::SetPlayerAway(true);
  // Killing the game leaves the reminders with the phone. It is the next Start that cancels those
  // meant only for the absence.
  KillAndReopen(60);
  EXPECT_THAT(Scheduled(), all);
  Start();
  EXPECT_THAT(Scheduled(), ElementsAre("lasting"));

  CloseAndReopen();
  WriteRows({R"(dataId: "Other")"});
  Start();
  EXPECT_THAT(Scheduled(), IsEmpty()) << "Its row is gone.";
}

// The first reminder is opened while the game is merely in the background, the second before a
// fresh start. The extra Leave after the first return must not report the cart again.
TEST_F(LocalNotificationTest, EachWayInThroughAReminderIsReportedOnce) {
  StartAndConsent();
  Schedule("cart", "Low", 60);
  Schedule("egg", "Low", kHour);
  SystemOverlay::SetPlayerAway(true);
  engine::Clock::Pass(90);
  services::Get<Center>().Open("cart");
  SystemOverlay::SetPlayerAway(false);
  Play(1);
  Leave(1);

  CloseAndReopen(kHour);
  services::Get<Center>().Open("egg");
  StartAndConsent();
  std::vector<std::string> reports;
  for (const engine::Json& event : services::AnalyticsStandIn::Events("notification_return")) {
    reports.push_back(event.Find("description")->AsText() + " " + event.Find("notification_type")->AsText());
  }
  EXPECT_THAT(reports, ElementsAre("cart local", "egg local"));
}

TEST_F(LocalNotificationTest, ItStartsWhenThePermissionComesAndCancelsAllWhenItGoes) {
  PermissionsStandIn::AllowNotifications(false);
  Start();
  Step();
  // The choice is changed first and then the game is left and re-entered, because the manager
  // notices a new permission on return.
  const auto scheduleAfterChoosing = [](bool isAllowed, const std::string& instance) {
    PermissionsStandIn::AllowNotifications(isAllowed);
    Leave(1);
    Schedule(instance, "Low", kHour);
    return Scheduled();
  };
  EXPECT_THAT(scheduleAfterChoosing(false, "cart"), IsEmpty());
  EXPECT_THAT(scheduleAfterChoosing(true, "cart"), ElementsAre("cart"));
  // An empty list shows two things: the cart scheduled earlier was cancelled, and the egg was not
  // accepted.
  EXPECT_THAT(scheduleAfterChoosing(false, "egg"), IsEmpty());
}

TEST_F(LocalNotificationTest, ThereAreNoneBelowApiLevel33) {
  engine::Platform::Get<engine::AppFacts>().apiLevel = 32;
  Start();
  Schedule("cart", "Low", kHour);
  EXPECT_THAT(Scheduled(), IsEmpty());
}

}  // namespace
}  // namespace Zorv::LocalNotifications
