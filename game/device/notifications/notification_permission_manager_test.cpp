#include "game/device/notifications/notification_permission_manager.h"

#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "services/device/permissions_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "testing/condition_fixture.h"

namespace Zorv::Notifications::Permissions {
namespace {

using engine::SystemOverlay;
using testing::ElementsAre;
using testing::HasSubstr;
using Manager = NotificationPermissionManager;

class NotificationPermissionTest : public Conditions::ConditionFixture {
 protected:
  void WriteSettings(const std::string& row) const {
    WriteAsset("data/device/NotificationPermission.asset",
               R"({ $type: "DataAssetNotificationPermission", data: {)" + row + "} }");
  }

  // The title of what covers the game.
  static std::string Question() {
    Step(3);
    return SystemOverlay::Current() ? SystemOverlay::Current()->title : "";
  }
  static void Answer(std::string_view button) {
    Step(3);
    SystemOverlay::Press(button);
    Step(3);
  }
};

TEST_F(NotificationPermissionTest, WithoutAConditionOnlyTheFirstStartAsks) {
  WriteSettings("");
  Start();
  Answer("Don't allow");
  EXPECT_FALSE(Manager::HasPermissionForNotifications());
  KillAndReopen();
  Start();
  EXPECT_EQ(Question(), "");
}

TEST_F(NotificationPermissionTest, AConditionAsksTheFirstTimeThatItHolds) {
  WriteSettings(R"(permissionCondition: true, conditionId: "Ask")");
  WriteConditions(
      R"(["Ask", "ALL", { CriterionLever: "ask" }], ["May", "ALL", "CriterionNotificationsPermissionEnabled"])");
  Start();
  EXPECT_EQ(Question(), "");
  Pull("ask", true);
  Answer("Allow");
  EXPECT_TRUE(IsOn("May"));

  services::PermissionsStandIn::AllowNotifications(false);
  Leave(1);
  EXPECT_FALSE(IsOn("May"));
  Pull("ask", false);
  Pull("ask", true);
  EXPECT_EQ(Question(), "");
}

TEST_F(NotificationPermissionTest, FlawedSettingsStopTheStart) {
  WriteSettings("permissionCondition: true");
  Start();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("ConditionId not set")));
  EXPECT_FALSE(Manager::IsInitialized());
}

TEST_F(NotificationPermissionTest, TheButtonAsksThenLeadsToTheSettingsAndLaterOpensThem) {
  Start(R"([{ template: "ui/Canvas", children: [{ template: "screens/NotificationButton" }] }])");
  const auto press = [](std::string_view expected) {
    Step();
    const auto buttons = engine::Scenes::All<engine::Button>();
    ASSERT_EQ(buttons.size(), 1);
    EXPECT_EQ(buttons[0]->Owner().Name(), expected);
    buttons[0]->Click();
  };
  press("AllowNotifications");
  Answer("Don't allow");

  press("AllowNotifications");
  EXPECT_EQ(Question(), "Notification Permissions");
  Answer("Continue");
  Answer("Turn on");
  EXPECT_TRUE(Manager::HasPermissionForNotifications());

  press("NotificationSettings");
  Answer("Back");
  auto& links = services::Get<services::SystemLinksStandIn>();
  EXPECT_EQ(links.Told().size(), 1);

  services::Get<services::PermissionsStandIn>().FailWith(1);
  press("NotificationSettings");
  Answer("Turn off");
  EXPECT_EQ(links.Told().size(), 2) << "The app's details page stands in.";
  press("AllowNotifications");
}

TEST_F(NotificationPermissionTest, TheBridgeOpensTheSettingsAfterARefusalAndReportsTheChange) {
  Start(R"([{ name: "Ask", Button: { onClick: { call: "NotificationPermissionBridge.RequestEnableNotifications" } },
      NotificationPermissionBridge: { OnNotificationsAllowedChanged: { target: "Lamp", call: "Object.SetActive" } },
      children: [{ name: "Lamp" }] }])");
  Step();
  engine::Button& ask = *engine::Scenes::Get<engine::Button>();
  const engine::Object& lamp = *ask.Owner().FindBelow("Lamp");
  EXPECT_FALSE(lamp.IsActiveSelf());
  ask.Click();
  Answer("Don't allow");
  EXPECT_EQ(Question(), "Settings");
  Answer("Turn on");
  EXPECT_TRUE(lamp.IsActiveSelf());
}

}  // namespace
}  // namespace Zorv::Notifications::Permissions
