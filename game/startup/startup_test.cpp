// The pieces of the start, each in scenes of its own. The game's real road is in app/whole_game/boot_test.cpp.
#include "engine/platform/app_facts.h"
#include "engine/platform/device_settings.h"
#include "engine/scene/scenes.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/lifecycle/battery_saver_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/startup/consent_screen_handler.h"
#include "game/ui/screens/privacy_consent_screen.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "services/device/consent_platform_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Lifecycle {
namespace {

using engine::DeviceSettings;
using engine::Scenes;
using testing::ElementsAre;

// Most tests here either write the splash's scenes as assets or load the real interface scene for
// its consent screen.
class StartupTest : public GameFixture {
 protected:
  // The list gives each scene its index, and an empty entry leaves a place without a scene. The
  // paths in the settings stay the same, so a scene can be missing from the list and still be
  // asked for.
  void WriteSplashScenes(std::string_view sceneList) {
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: )" + std::string(sceneList) + "}");
    WriteAsset("UISettings.asset", R"({ $type: "UISettingsInfo", loadingScene: "scenes/Loading.scene",
                                        uiScene: "scenes/Menus.scene", gameScene: "scenes/Cave.scene" })");
    WriteAsset("scenes/Loading.scene", R"([{ name: "Splash", ZorvSplashScreen: {} }])");
    WriteAsset("scenes/Menus.scene", "[]");
    WriteAsset("scenes/Cave.scene", "[]");
  }

  // Each call loads the scene anew, so a reference from an earlier call must not be used after it.
  // The two steps let the load finish and the screen start.
  static UI::PrivacyConsentScreen& LoadConsentScreen() {
    SceneLoader::LoadScene("UI_Mine");
    Step(2);
    return *Scenes::Get<UI::PrivacyConsentScreen>();
  }
};

TEST_F(StartupTest, TheSplashLoadsBothScenesButSwapsOnlyAfterItsTime) {
  WriteSplashScenes(R"(["", "Loading", "Menus", "Cave"])");
  Start(R"([{ name: "Loader", StartupSceneLoader: {} }])");
  // Just short of the splash's 1.5 seconds. Both scenes are loaded beside it by then, which makes
  // three, but the splash is still the active one.
  Play(1.4);
  EXPECT_EQ(Scenes::Active().Name(), "Loading");
  EXPECT_EQ(Scenes::Loaded().size(), 3u);
  EXPECT_EQ(DeviceSettings::TargetFrameRate(), 60);
  EXPECT_EQ(DeviceSettings::BackgroundLoadPriority(), engine::LoadPriority::Low);

  std::vector<std::string> announced;
  SceneLoader::PreUnloadSceneAction() += [&](const engine::Scene& scene) { announced.push_back(scene.Name()); };
  // Now 1.7 seconds in all, which is past the least time, so the swap has happened.
  Play(0.3);
  EXPECT_EQ(Scenes::Active().Name(), "Cave");
  EXPECT_THAT(Scenes::Loaded(), ElementsAre(Scenes::ByName("Menus"), Scenes::ByName("Cave")));
  // The splash goes through the scene loader, so its unloading is announced like any other.
  EXPECT_THAT(announced, ElementsAre("Loading"));
}

TEST_F(StartupTest, TheSplashDoesNotWaitForASceneThatIsMissing) {
  // The interface scene is left out of the list, so its load yields nothing and the splash goes on
  // with the game scene alone.
  WriteSplashScenes(R"(["", "Loading", "", "Cave"])");
  Start(R"([{ name: "Loader", StartupSceneLoader: {} }])");
  Play(2);
  EXPECT_THAT(Scenes::Loaded(), ElementsAre(Scenes::ByName("Cave")));
  // The missing scene is reported once. Taking the errors also shows that this one was expected.
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(StartupTest, AnOrdinaryDeviceRunsAtFullQualityAndStaysAwake) {
  Start();
  EXPECT_FALSE(BatterySaverManager::Enabled());
  EXPECT_EQ(DeviceSettings::QualityLevel(), 1);
  EXPECT_EQ(DeviceSettings::TargetFrameRate(), 45);
  EXPECT_EQ(DeviceSettings::ScreenSleep(), engine::ScreenSleep::Never);
}

TEST_F(StartupTest, AWeakDeviceSavesItsBattery) {
  // Set before Start, because the choice of quality and frame rate is made as the game starts.
  engine::Platform::Get<engine::AppFacts>().memoryMegabytes = 1024;
  Start();
  EXPECT_TRUE(BatterySaverManager::Enabled());
  EXPECT_EQ(DeviceSettings::QualityLevel(), 0);
  EXPECT_EQ(DeviceSettings::TargetFrameRate(), 30);
}

TEST_F(StartupTest, ConsentAskedTooEarlyFailsAndIsThenShownUntilItIsGiven) {
  std::vector<std::string> heard;
  PrivacyConsentHandler handler;
  // The platform's answer is delayed, so the handler's own request comes to the screen first.
  services::Get<services::ConsentPlatformStandIn>().AnswerLate(1);
  Start();
  handler.HandleConsent([&] { heard.emplace_back("given"); }, {},
                        [&](const std::string& reason) { heard.push_back(reason); });
  // No interface scene is loaded yet, so the first try fails at once.
  EXPECT_THAT(heard, ElementsAre("No consent screen found in scene"));

  // Nobody has called the handler again. Its subscription shows the screen when the scene comes.
  EXPECT_TRUE(LoadConsentScreen().IsDisplaying());
  LoadConsentScreen().OnConsentButtonPressed();
  EXPECT_EQ(heard.back(), "given");

  // The game's own request follows the consent platform's answer. Once that is given too, nobody shows the screen.
  Play(2);
  LoadConsentScreen().OnConsentButtonPressed();
  // Still the failure and the one consent: the handler stopped listening when it was answered, so
  // this second press belongs to the game's request and doesn't reach it.
  EXPECT_EQ(heard.size(), 2u);
  ASSERT_TRUE(Privacy::PrivacyManager::HasCompletedAllPrivacyRequests());
  // With all requests complete the handler returns before it needs a callback, so empty ones will
  // do. The load below then finds nothing to show either.
  handler.HandleConsent({}, {}, {});
  EXPECT_FALSE(LoadConsentScreen().IsDisplaying());
}

TEST_F(StartupTest, APlayerPastTheFirstTutorialStepIsNotAskedForAnAge) {
  Start(R"([{ name: "Tutorial", TutorialManager: { tutorialSteps: [{ ID: "OpenShop" }] } }])");
  Step();
  // The tutorial has to outlast the scene change that follows, or the player would count as new
  // again.
  Gameplay::Tutorial::TutorialManager::Instance()->Owner().Persist();
  Gameplay::Tutorial::TutorialManager::Instance()->TryComplete("OpenShop");
  UI::PrivacyConsentScreen& consent = LoadConsentScreen();
  Play(3);
  // The timer is long over, so it is the open consent alone that keeps the loading screen up.
  EXPECT_TRUE(Scenes::Active().Find("FirstLoading"));

  consent.OnConsentButtonPressed();
  Play(0.5);
  EXPECT_FALSE(Scenes::Active().Find("FirstLoading"));
  // The screen went away although no age was ever given, so the age step was skipped and not
  // answered.
  EXPECT_FALSE(AgeCheck::AgeCheckHandler::HasAssignedAge());
}

}  // namespace
}  // namespace Zorv::Lifecycle
