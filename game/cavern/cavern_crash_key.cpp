// Tells a crash report whether the player is in the crystal cavern.
#include "engine/scene/scene.h"
#include "engine/types/describe.h"
#include "game/analytics/crashlytics/crashlytics_custom_key_handler.h"
#include "game/framework/lifecycle/scene_loader.h"

using Zorv::Crashlytics::CrashlyticsCustomKeyHandler;

// Works by push: a loaded scene updates the flag, and the handler then asks for the key to be set
// anew.
class CrashlyticsKeyHandlerInCavernsEvent : public CrashlyticsCustomKeyHandler {
  static constexpr std::string_view CavernsSceneName = "Event_CrystalCavern_New";
  static constexpr std::string_view CavernsMenuSceneName = "Event_CrystalCavern-Menu";

  std::string Key() const override { return "cavern_event_loaded"; }
  std::string Value() const override { return inCavernsScene ? "True" : "False"; }

  void OnInitialize() override {
    Zorv::Lifecycle::SceneLoader::LoadedSceneAction() += {this, &CrashlyticsKeyHandlerInCavernsEvent::OnSceneLoaded};
  }

  void OnSceneLoaded(const engine::Scene& scene) {
    // Both the cave and its menu count. Loading a scene of another name turns the flag off again.
    inCavernsScene = scene.Name() == CavernsSceneName || scene.Name() == CavernsMenuSceneName;
    // Comes after the flag is updated, because Value() reads it.
    RequestSetCrashlyticsKey();
  }

  // Stays false until the first scene load is reported.
  bool inCavernsScene = false;
};
static const engine::Registered<CrashlyticsKeyHandlerInCavernsEvent> inCaverns;
