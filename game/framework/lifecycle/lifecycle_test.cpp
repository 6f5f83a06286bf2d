// The hub, the scene loader, the reset and the two listeners to the focus.
#include "engine/loop/focus.h"
#include "engine/loop/loop.h"
#include "engine/platform/system_overlay.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/new_session_detector.h"
#include "game/framework/lifecycle/persistent_routine_host.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/environment_detection.h"
#include "testing/game_fixture.h"

namespace Zorv::Lifecycle {
namespace {

using Hub = LifecycleEventBroadcaster;
using engine::LoadMode;
using testing::ElementsAre;
using testing::IsEmpty;

class LifecycleTest : public GameFixture {
 protected:
  LifecycleTest() {
    engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["", "Cellar", "Attic", "Test"] })");
    ResetGameHandler::SetResetGameSceneIndex(3);  // From scene 0 the game would go on to its stage.
    WriteAsset("scenes/Cellar.scene", "[]");
    WriteAsset("scenes/Attic.scene", "[]");
  }

  // The tiers that the log has shown since the last call.
  std::vector<std::string> TakeTiers() {
    constexpr std::string_view kHeader = "LifecycleLogs: ";
    std::vector<std::string> tiers;
    for (; linesRead < log.size(); ++linesRead) {
      if (log[linesRead].text.starts_with(kHeader)) tiers.push_back(log[linesRead].text.substr(kHeader.size()));
    }
    return tiers;
  }

  void StartAndSettle() {
    Start();
    Play(1.1);
    TakeTiers();
  }

  template <class... Args>
  void Hear(engine::Event<Args...>& event, const std::string& as) {
    event += [this, as] { heard.push_back(as); };
  }

  std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }

  std::vector<std::string> heard;
  std::size_t linesRead = 0;
};

TEST_F(LifecycleTest, TheLogShowsEachTierOfAStartOnceAndInOrder) {
  Start();
  Step(10);
  EXPECT_THAT(TakeTiers(),
              ElementsAre("EarlyLoadedFirstValidSceneAction", "EarlyLoadedFirstValidSceneOrResetGameCompleteAction",
                          "LoadedFirstValidSceneAction", "DetectedNewSessionAction",
                          "LoadedFirstValidSceneOrResetGameCompleteAction", "LateLoadedFirstValidSceneAction",
                          "LateLoadedFirstValidSceneOrResetGameCompleteAction", "EarlyLoadedSceneAction (Test)",
                          "LoadedSceneAction (Test)", "LateLoadedSceneAction (Test)", "SceneLoadCompleteAction (Test)",
                          "FirstSceneStartAction", "SceneStartAction", "FirstFrameAfterSceneStartAction"));
}

TEST_F(LifecycleTest, SubscribersHearTheStartInOrderThoughOneFails) {
  SceneLoader::EarlyLoadedFirstValidSceneAction() += [] { throw engine::Error("broken"); };
  Hear(Hub::LateUpdateAction(), "late update");
  Hear(Hub::FirstFrameAfterSceneStartAction(), "first frame");
  Hear(Hub::UpdateAction(), "update");
  Hear(Hub::SceneStartAction(), "start");
  Hear(Hub::FirstSceneStartAction(), "first start");
  SceneLoader::SceneLoadCompleteAction() +=
      [&](const SceneLoadInfo& info) { heard.push_back(info.fromScene + ">" + info.toScene); };
  Hear(SceneLoader::LateLoadedSceneAction(), "late scene");
  Hear(SceneLoader::LoadedSceneAction(), "scene");
  Hear(SceneLoader::EarlyLoadedSceneAction(), "early scene");
  Hear(SceneLoader::LateLoadedFirstValidSceneOrResetGameCompleteAction(), "6");
  Hear(SceneLoader::LateLoadedFirstValidSceneAction(), "5");
  Hear(SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction(), "4");
  Hear(SceneLoader::LoadedFirstValidSceneAction(), "3");
  Hear(SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction(), "2");
  Hear(SceneLoader::EarlyLoadedFirstValidSceneAction(), "1");
  Start();
  Step();
  EXPECT_THAT(heard, ElementsAre("1", "2", "3", "4", "5", "6", "early scene", "scene", "late scene", "AppStart>Test",
                                 "first start", "start", "update", "first frame", "late update"));
  EXPECT_THAT(TakeErrors(), ElementsAre("broken"));
}

TEST_F(LifecycleTest, TheHubStepsBeforeOlderComponentsAndPastAFailingHandler) {
  struct Older : engine::Component {
    void EachFrame() override { stepped.Raise(); }
    engine::Event<> stepped;
  };
  Hear(engine::Object::Create("Older").Add<Older>().stepped, "component");
  Start();
  Hub::UpdateAction() += [] { throw engine::Error("broken"); };
  Hear(Hub::UpdateAction(), "hub");
  Step();
  EXPECT_THAT(heard, ElementsAre("hub", "component"));
  EXPECT_THAT(TakeErrors(), ElementsAre("broken"));
}

TEST_F(LifecycleTest, LeavingShowsTheFocusTiersAndTheSecondsAway) {
  StartAndSettle();
  float timeAway = 0;
  Hub::ApplicationGainFocusAction() += [&](const ApplicationGainFocusInfo& info) { timeAway = info.timeAway; };
  Leave(600);
  EXPECT_NEAR(timeAway, 600, 0.01);
  EXPECT_THAT(TakeTiers(), ElementsAre("ApplicationFocusEarlyAction (lost)", "ApplicationFocusAction (lost)",
                                       "ApplicationFocusLateAction (lost)", "ApplicationPauseEarlyAction (paused)",
                                       "ApplicationPauseAction (paused)", "ApplicationPauseLateAction (paused)",
                                       "ApplicationPauseEarlyAction (resumed)", "ApplicationPauseAction (resumed)",
                                       "ApplicationPauseLateAction (resumed)", "ApplicationFocusEarlyAction (gained)",
                                       "ApplicationFocusAction (gained)", "ApplicationFocusLateAction (gained)",
                                       "ApplicationGainFocusAction (600 s away)"));
}

TEST_F(LifecycleTest, ClosingIsAFocusLossAndThenTheQuitTiers) {
  StartAndSettle();
  Hear(Hub::ApplicationQuitLateAction(), "late quit");
  Hear(Hub::ApplicationQuitAction(), "quit");
  Hear(Hub::ApplicationQuitEarlyAction(), "early quit");
  Hear(Hub::ApplicationFocusLateAction(), "late focus");
  Hear(Hub::ApplicationFocusAction(), "focus");
  Hear(Hub::ApplicationFocusEarlyAction(), "early focus");
  engine::Loop::Quit();
  EXPECT_THAT(heard, ElementsAre("early focus", "focus", "late focus", "early quit", "quit", "late quit"));
  EXPECT_TRUE(Hub::IsQuitting());
}

TEST_F(LifecycleTest, TwoScenesStartTwiceAndShareTheirFirstFrame) {
  StartAndSettle();
  Hear(Hub::FirstSceneStartAction(), "first start");
  Hear(Hub::SceneStartAction(), "start");
  Hear(Hub::FirstFrameAfterSceneStartAction(), "first frame");
  Hear(SceneLoader::PreUnloadSceneAction(), "unload");
  SceneLoader::LoadScene("Cellar", LoadMode::Additive);
  SceneLoader::LoadSceneAsync(2, LoadMode::Additive);
  Step(3);
  EXPECT_THAT(heard, ElementsAre("start", "start", "first frame"));
}

TEST_F(LifecycleTest, EachSceneIsAnnouncedOnceBeforeItGoes) {
  StartAndSettle();
  SceneLoader::LoadScene("Cellar", LoadMode::Additive);
  Step(2);
  SceneLoader::PreUnloadSceneAction() += [&](const engine::Scene& scene) { heard.push_back(scene.Name()); };
  SceneLoader::SceneLoadStartAction() +=
      [&](const SceneLoadInfo& info) { heard.push_back(info.fromScene + ">" + info.toScene); };
  SceneLoader::UnloadSceneAsync("Cellar");
  SceneLoader::LoadScene("Attic");
  Step(3);
  SceneLoader::LoadScene(1);
  Step(3);
  EXPECT_THAT(heard, ElementsAre("Cellar", "Test", "Test>Attic", "Attic", "Attic>"));
  EXPECT_FALSE(engine::SystemOverlay::Current());
}

TEST_F(LifecycleTest, ADevelopmentBuildComplainsOfASceneUnloadedBehindTheLoadersBack) {
  StartAndSettle();
  Hear(SceneLoader::PreUnloadSceneAction(), "unload");
  engine::Platform::Get<engine::AppFacts>().isDevelopment = false;
  engine::Scenes::Load("Cellar");
  Step(3);
  EXPECT_FALSE(engine::SystemOverlay::Current());

  engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
  engine::Scenes::Load("Attic");
  Step(3);
  ASSERT_TRUE(engine::SystemOverlay::Current());
  EXPECT_EQ(engine::SystemOverlay::Current()->title, "Zorv Engine Scene Load Error");
  EXPECT_THAT(engine::SystemOverlay::Current()->message, testing::StartsWith("Cellar scene was unloaded but"));
}

TEST_F(LifecycleTest, AResetReloadsTheFirstSceneAndRaisesOnlyTheResetTiers) {
  StartAndSettle();
  Hear(SceneLoader::PreUnloadSceneAction(), "unload");
  ResetGameHandler::ResetGame({}, [&] { heard.push_back("complete"); }, [&] { heard.push_back("before"); });
  EXPECT_THAT(heard, ElementsAre("before", "unload", "complete"));
  EXPECT_TRUE(ResetGameHandler::ResetProcessActive());
  EXPECT_FALSE(UI::LoadingScreenController::IsDisplaying());
  TakeTiers();
  Step(3);
  EXPECT_FALSE(ResetGameHandler::ResetProcessActive());
  EXPECT_THAT(TakeTiers(),
              ElementsAre("EarlyLoadedSceneAction (Test)", "LoadedSceneAction (Test)", "ResetGameProcessCompleteAction",
                          "EarlyLoadedFirstValidSceneOrResetGameCompleteAction",
                          "LoadedFirstValidSceneOrResetGameCompleteAction",
                          "LateLoadedFirstValidSceneOrResetGameCompleteAction", "LateLoadedSceneAction (Test)",
                          "SceneLoadCompleteAction (Test)", "SceneStartAction", "FirstFrameAfterSceneStartAction"));
  SceneLoader::LoadScene("Cellar");
  Step(3);
  EXPECT_THAT(TakeTiers(), testing::Not(testing::Contains("ResetGameProcessCompleteAction")));
}

TEST_F(LifecycleTest, AResetMayWaitBehindTheLoadingScreen) {
  StartAndSettle();
  ResetGameHandler::ResetGame(ResetGameOptions(2, "One moment"), [&] { heard.push_back("complete"); });
  Play(1.9);
  EXPECT_THAT(heard, IsEmpty());
  EXPECT_TRUE(UI::LoadingScreenController::IsDisplaying());
  EXPECT_EQ(UI::LoadingScreenController::LoadingScreenUiInstance().Owner().GetBelow<engine::Label>()->Text(),
            "One moment");
  Play(0.2);
  EXPECT_THAT(heard, ElementsAre("complete"));
  EXPECT_FALSE(UI::LoadingScreenController::IsDisplaying());
}

TEST_F(LifecycleTest, ASessionBeginsAtTheStartAndAfterHalfAnHourAway) {
  Hear(NewSessionDetector::DetectedNewSessionAction(), "session");
  Start();
  EXPECT_EQ(TakeHeard().size(), 1u);
  Leave(3600);  // Within the first second.
  Play(1.1);
  Leave(29 * 60);
  EXPECT_THAT(heard, IsEmpty());
  Leave(30 * 60);
  EXPECT_EQ(TakeHeard().size(), 1u);
}

TEST_F(LifecycleTest, AFocusLossIsTheGamesOwnForASecondOfGameTime) {
  using Broadcaster = AppFocusMethodBroadcaster;
  StartAndSettle();
  Broadcaster::OnAppFocusAction() += [&](bool hasFocus, const Broadcaster::Method& method) {
    heard.push_back((hasFocus ? "back " : "gone ") + (method ? method->triggerMethod : "-"));
  };
  Broadcaster::OnUserRequestedAppFocusAction() +=
      [&](bool hasFocus) { heard.push_back(hasFocus ? "player back" : "player gone"); };

  Broadcaster::SetAppFocusTriggerInfo("watch_ad");
  Play(0.9);
  engine::Time::SetScale(0);
  Play(2);
  Leave(30);
  EXPECT_THAT(TakeHeard(), ElementsAre("gone watch_ad", "back watch_ad"));
  EXPECT_TRUE(Broadcaster::SystemTriggeredAppFocus());

  engine::Time::SetScale(1);
  Step(12);
  Leave(30);
  EXPECT_THAT(TakeHeard(), ElementsAre("player gone", "gone -", "player back"));
  EXPECT_FALSE(Broadcaster::SystemTriggeredAppFocus());

  static bool isComing;
  isComing = true;
  Broadcaster::SetAppFocusTriggerInfo("slow_ad", [] { return isComing; });
  Play(5);
  Leave(30);
  EXPECT_THAT(TakeHeard(), ElementsAre("gone slow_ad", "back slow_ad"));
  isComing = false;
  Leave(30);
  EXPECT_THAT(TakeHeard(), ElementsAre("player gone", "gone -", "player back"));
}

TEST_F(LifecycleTest, WhatPersistsOutlivesALoadAndIsFoundOnlyWhenAskedFor) {
  Start(
      R"([{ name: "Keeper", PersistAcrossScenesComponent: {} }, { name: "Off", active: false, DebugLogBehaviour: {} }])");
  EXPECT_THAT(SceneHelper::GetAllComponentsInActiveScene(),
              testing::Contains(testing::Property(&engine::Component::NameInLog, testing::HasSubstr("Off"))));
  SceneLoader::LoadScene("Cellar");
  Step(2);
  EXPECT_TRUE(SceneHelper::PersistentScene().Find("Keeper"));
  EXPECT_FALSE(SceneHelper::GetComponentInScene<PersistentRoutineHost>());
  EXPECT_THAT(SceneHelper::GetComponentsInAllScenes<PersistentRoutineHost>(), IsEmpty());
  EXPECT_EQ(SceneHelper::GetComponentInScene<PersistentRoutineHost>(true), PersistentRoutineHost::Instance().Get());
  EXPECT_EQ(SceneHelper::GetComponentsInScene<Hub>(true).size(), 1u);
}

TEST_F(LifecycleTest, AComponentIsLoadedFromTheTemplateOfItsName) {
  WriteAsset("Zorv/PersistentRoutineHost.template", R"({ name: "Original", PersistentRoutineHost: {} })");
  const PersistentRoutineHost* original = ZorvResourcesHelper::LoadObject<PersistentRoutineHost>();
  ASSERT_TRUE(original);
  EXPECT_EQ(&original->Owner(), ZorvResourcesHelper::LoadObjectTemplate(typeid(PersistentRoutineHost)));
  EXPECT_FALSE(ZorvResourcesHelper::LoadObject<Hub>());
}

}  // namespace
}  // namespace Zorv::Lifecycle
