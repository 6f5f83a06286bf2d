#include "game/device/notifications/push_notification_manager.h"

#include "engine/scene/scenes.h"
#include "game/device/notifications/push_notification_data_listener_json.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/device/push_messaging_stand_in.h"
#include "services/outside.h"
#include "testing/consenting_fixture.h"

namespace Zorv::PushNotifications {
namespace {

using services::AnalyticsStandIn;
using services::PushMessagingStandIn;
using testing::ElementsAre;
using testing::SizeIs;

class ListenerForNumbers : public PushNotificationDataListenerJson<std::vector<int>> {
 public:
  static void Describe(engine::TypeOf<ListenerForNumbers>& type) { type.Base<PushNotificationDataListenerJson>(); }
};
const engine::Registered<ListenerForNumbers> registered;

class PushNotificationTest : public ConsentingFixture {
 protected:
  void StartWithListeners() {
    GameFixture::Start(R"([
      { name: "Numbers", ListenerForNumbers: { dataKey: "gift" } },
      { name: "Asleep", active: false, PushNotificationDataListenerSimple: { dataKey: "gift" } },
      { name: "Eager", PushNotificationDataListenerSimple: { dataKey: "gift", ignoreIfNotificationNotOpened: false } },
    ])");
    engine::Scenes::Get<ListenerForNumbers>()->onMessageDataValueReceived +=
        [this](const std::vector<int>& numbers) { heard.push_back("Numbers " + std::to_string(numbers.size())); };
    for (auto* listener : engine::Scenes::All<PushNotificationDataListenerOf<std::string>>(engine::Include::Inactive)) {
      listener->onMessageDataValueReceived +=
          [this, name = listener->Owner().Name()](const std::string& text) { heard.push_back(name + " " + text); };
    }
    Play(1);
  }

  std::vector<std::string> HeardOf(const std::string& key, const std::string& value, bool wasOpened = true) {
    services::Get<PushMessagingStandIn>().Send({{key, value}}, wasOpened);
    Step(3);
    return std::exchange(heard, {});
  }

  std::vector<std::string> heard;
};

TEST_F(PushNotificationTest, TheMessageThatOpenedTheGameReachesTheListenersOfItsKey) {
  services::Get<PushMessagingStandIn>().Send({{"gift", "[1,2]"}});
  StartWithListeners();
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("Numbers 2", "Asleep [1,2]", "Eager [1,2]"));
  EXPECT_THAT(HeardOf("gift", "[]", /*wasOpened=*/false), ElementsAre("Eager []"));
  EXPECT_THAT(HeardOf("other", "[]"), ElementsAre());
}

TEST_F(PushNotificationTest, APayloadThatOneListenerCannotReadSilencesNoOther) {
  StartWithListeners();
  EXPECT_THAT(HeardOf("gift", "[1,"), ElementsAre("Asleep [1,", "Eager [1,"));
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  EXPECT_THAT(HeardOf("gift", "[1]"), SizeIs(3));
}

TEST_F(PushNotificationTest, AnalyticsHearsOfTheTokenAndOfOpenedMessages) {
  StartAndConsent();
  HeardOf("gift", "", /*wasOpened=*/false);
  HeardOf("gift", "");
  Play(1);

  const auto tokens = AnalyticsStandIn::Events("push_token");
  ASSERT_THAT(tokens, SizeIs(1));
  EXPECT_EQ(tokens[0].Find("push_token")->AsText(), PushMessagingStandIn::Token());
  const auto returns = AnalyticsStandIn::Events("notification_return");
  ASSERT_THAT(returns, SizeIs(1));
  EXPECT_EQ(returns[0].Find("description")->AsText(), "push-2");
  EXPECT_EQ(returns[0].Find("notification_type")->AsText(), "push");
}

TEST_F(PushNotificationTest, EarlyRequestsForTheTokenWaitAndOfflineTheyFail) {
  services::Outside::SetOnline(false);
  Start();
  for (const char* name : {"first", "second"}) {
    PushNotificationManager::GetRegistrationToken([] { FAIL(); }, [this, name] { heard.push_back(name); });
  }
  Play(1);
  EXPECT_THAT(heard, ElementsAre("first", "second"));
}

}  // namespace
}  // namespace Zorv::PushNotifications
