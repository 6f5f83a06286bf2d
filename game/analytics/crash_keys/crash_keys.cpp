// What a crash report tells of the game's state. All of it starts afresh with each run.
#include <cmath>

#include "engine/platform/app_facts.h"
#include "engine/scene/scene.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/analytics/crash_keys/last_opened_screen.h"
#include "game/cosmetics/cosmetic_pack_handler.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"

using Gameplay::Stages::StageManager;
using Zorv::Crashlytics::CrashlyticsCustomKeyHandler;

class CrashlyticsKeyHandlerCurrentStage : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "current_stage"; }
  std::string Value() const override { return std::to_string(StageManager::RawCurrentStage()); }
  void OnInitialize() override {
    StageManager::OnStageSceneLoaded() += {this, [this] { RequestSetCrashlyticsKey(); }};
  }
};
static const engine::Registered<CrashlyticsKeyHandlerCurrentStage> currentStage;

class CrashlyticsKeyHandlerGraphicsAPI : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "graphics_api"; }
  std::string Value() const override { return engine::Platform::Get<engine::AppFacts>().graphics; }
  void OnInitialize() override { RequestSetCrashlyticsKey(); }
};
static const engine::Registered<CrashlyticsKeyHandlerGraphicsAPI> graphicsApi;

class CrashlyticsKeyHandlerHasOpenedCosmeticPack : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "has_opened_pack"; }
  std::string Value() const override { return packOpened ? "True" : "False"; }

  void OnInitialize() override {
    Gameplay::Cosmetics::CosmeticPackHandler::OnPackOpened() +=
        {this, &CrashlyticsKeyHandlerHasOpenedCosmeticPack::OnPackOpened};
    RequestSetCrashlyticsKey();
  }

  void OnPackOpened(const std::string& /*packId*/) {
    packOpened = true;
    RequestSetCrashlyticsKey();
  }

  bool packOpened = false;
};
static const engine::Registered<CrashlyticsKeyHandlerHasOpenedCosmeticPack> hasOpenedPack;

class CrashlyticsKeyHandlerInCavernsEvent : public CrashlyticsCustomKeyHandler {
  static constexpr std::string_view CavernsSceneName = "Event_CrystalCavern_New";
  static constexpr std::string_view CavernsMenuSceneName = "Event_CrystalCavern-Menu";

  std::string Key() const override { return "cavern_event_loaded"; }
  std::string Value() const override { return inCavernsScene ? "True" : "False"; }

  void OnInitialize() override {
    Zorv::Lifecycle::SceneLoader::LoadedSceneAction() += {this, &CrashlyticsKeyHandlerInCavernsEvent::OnSceneLoaded};
  }

  void OnSceneLoaded(const engine::Scene& scene) {
    inCavernsScene = scene.Name() == CavernsSceneName || scene.Name() == CavernsMenuSceneName;
    RequestSetCrashlyticsKey();
  }

  bool inCavernsScene = false;
};
static const engine::Registered<CrashlyticsKeyHandlerInCavernsEvent> inCaverns;

void CrashlyticsKeyHandlerLastOpenedScreen::OnInitialize() {
  RequestSetCrashlyticsKey();
  onLastScreenOpenedSet() += {this, [this](const std::string& screenId) {
                                lastOpenedScreenId = screenId;
                                RequestSetCrashlyticsKey();
                              }};
}
static const engine::Registered<CrashlyticsKeyHandlerLastOpenedScreen> lastOpenedScreen;

class CrashlyticsKeyHandlerSessionLength : public CrashlyticsCustomKeyHandler {
  static constexpr float UpdateInterval = 1;

  std::string Key() const override { return "session_length"; }
  std::string Value() const override { return std::to_string(std::llround(engine::Time::UnscaledNow())); }

  void OnInitialize() override {
    Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += {this, &CrashlyticsKeyHandlerSessionLength::OnUpdate};
  }

  void OnUpdate() {
    if (engine::Time::UnscaledNow() < lastUpdateTime + UpdateInterval) return;
    RequestSetCrashlyticsKey();
    lastUpdateTime = engine::Time::UnscaledNow();
  }

  float lastUpdateTime = 0;
};
static const engine::Registered<CrashlyticsKeyHandlerSessionLength> sessionLength;

class CrashlyticsKeyHandlerSessionStageCount : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "session_stage_count"; }
  std::string Value() const override { return std::to_string(sessionStageCompletedSessionCount); }

  void OnInitialize() override {
    StageManager::OnStageComplete() += {this, &CrashlyticsKeyHandlerSessionStageCount::UpdateSessionStageCount};
    RequestSetCrashlyticsKey();
  }

  void UpdateSessionStageCount() {
    ++sessionStageCompletedSessionCount;
    RequestSetCrashlyticsKey();
  }

  int sessionStageCompletedSessionCount = 0;
};
static const engine::Registered<CrashlyticsKeyHandlerSessionStageCount> sessionStageCount;
