// The way to the system's settings and to web pages, and back.
#include "game/framework/platform/app_settings_manager.h"

#include "engine/scene/object.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/web/addresses/open_web_address.h"
#include "services/device/system_links_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::AppSettings {
namespace {

using engine::SystemOverlay;
using Lifecycle::AppFocusMethodBroadcaster;
using testing::ElementsAre;

// Records the trigger named at the latest loss of focus and counts the completed flows.
class AppSettingsTest : public GameFixture {
 protected:
  AppSettingsTest() {
    Start();
    Step();
    AppFocusMethodBroadcaster::OnAppFocusAction() +=
        [this](bool hasFocus, const AppFocusMethodBroadcaster::Method& why) {
          // Returns are ignored, so the name can still be read once the player is back.
          if (!hasFocus) lastLoss = why ? why->triggerMethod : "";
        };
  }

  services::SystemLinksStandIn& links = services::Get<services::SystemLinksStandIn>();
  std::string lastLoss;
  int completed = 0;
  const engine::Action<> complete = [this] { ++completed; };
};

TEST_F(AppSettingsTest, CompletesOnceWhenThePlayerIsBack) {
  AppSettingsManager::GoToSettings({}, complete);
  Play(1);
  EXPECT_THAT(links.Told(), ElementsAre("OpenAppSettings"));
  EXPECT_EQ(lastLoss, "native_app_settings");
  // The page is open and the focus lost, which alone must not complete the flow.
  EXPECT_EQ(completed, 0);
  SystemOverlay::Press("Back");
  EXPECT_EQ(completed, 1);

  // No callback is passed this time, so a count that stays at 1 shows that the first flow no
  // longer listens. The given description takes the place of the default one.
  AppSettingsManager::GoToSettingsNotificationPermission(false, {}, "from_options");
  Play(1);
  SystemOverlay::Press("Back");
  EXPECT_EQ(lastLoss, "from_options");
  EXPECT_EQ(completed, 1);
}

TEST_F(AppSettingsTest, TheReturnFromTheDialogIsNotTheReturnFromTheSettings) {
  AppSettingsManager::GoToSettingsNotificationPermission(true, complete);
  Play(1);
  ASSERT_TRUE(SystemOverlay::Current());
  EXPECT_EQ(SystemOverlay::Current()->title, "Notification Permissions");
  SystemOverlay::Press("Continue");
  Play(1);
  EXPECT_EQ(lastLoss, "notification_permission_app_settings");
  // The dialog has been answered, but the player is still on the settings page, so the end of the
  // dialog must not be taken for the return.
  EXPECT_EQ(completed, 0);
  SystemOverlay::Press("Back");
  EXPECT_EQ(completed, 1);
}

TEST_F(AppSettingsTest, CancelCompletesWithoutLeaving) {
  AppSettingsManager::GoToSettings({"Camera", "Allow it there."}, complete);
  Play(1);
  SystemOverlay::Press("Cancel");
  Play(1);
  EXPECT_EQ(completed, 1);
  // Going away later adds nothing to the count, since Cancel never added a focus listener.
  Leave(5);
  EXPECT_EQ(completed, 1);
  EXPECT_THAT(links.Told(), ElementsAre());
}

TEST_F(AppSettingsTest, APlatformThatNobodyServesFailsBeforeAnyDialog) {
  // Changed before the first flow, while no platform has been chosen. After a successful
  // Initialize the change would have no effect.
  engine::Platform::Get<engine::AppFacts>().platform = engine::RuntimePlatform::IPhone;
  EXPECT_THAT([] { AppSettingsManager::GoToSettingsNotificationPermission(true); },
              testing::ThrowsMessage<engine::Error>(
                  testing::StrEq("No IAppSettingsPlatform implemented for this runtime platform: IPhone")));
  // Gives a dialog time to appear, had one been opened.
  Step(2);
  EXPECT_FALSE(SystemOverlay::Current());
}

TEST_F(AppSettingsTest, ALinkOpensItsAddress) {
  Build(R"({ name: "Terms", OpenWebAddress: { webAddress: "https://mine.example/terms" } })")
      .Get<Web::OpenWebAddress>()
      ->Open();
  EXPECT_THAT(links.Told(), ElementsAre("OpenAddress https://mine.example/terms"));
}

}  // namespace
}  // namespace Zorv::AppSettings
