// Stands in a loading scene: loads the interface and the game side by side behind it, then swaps to them.
#include <filesystem>

#include "engine/platform/device_settings.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/screens/ui_settings.h"

namespace Zorv::Lifecycle {

using engine::DeviceSettings;
using engine::Scenes;

// Loads both scenes held back, lets them in together when both are ready, and leaves last of all.
// The least time counts from the start of the loading and not from its end: if the scenes are in
// after 0.4 seconds, the splash stays another 1.1.
class ZorvSplashScreen : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ZorvSplashScreen>& type) { type.Base<engine::Component>(); }

 private:
  static constexpr int kFrameRate = 60;
  static constexpr float kLeastSeconds = 1.5f;
  // A load that is held back is waited for up to this share only, since the rest follows when it
  // may activate.
  static constexpr float kReadyToActivate = 0.9f;

  void WhenStarted() override {
    DeviceSettings::SetTargetFrameRate(kFrameRate);
    StartRoutine(LoadGame());
  }

  // None for a scene that isn't there.
  static SceneLoader::Operation LoadHeldBack(int buildIndex) {
    SceneLoader::Operation load = Scenes::LoadAsync(buildIndex, engine::LoadMode::Additive);
    if (load) load->mayActivate = false;
    return load;
  }

  // A missing scene counts as ready, or the wait would never end.
  static bool IsLoading(const SceneLoader::Operation& load) { return load && load->progress < kReadyToActivate; }

  engine::Routine LoadGame() {
    timeAtStart = engine::Time::Now();
    const UI::UISettingsInfo& settings = UI::UISettings::GetOrCreateSettings();
    const int gameSceneIndex = Scenes::IndexOfPath(settings.gameScene.path);
    const SceneLoader::Operation uiLoad = LoadHeldBack(Scenes::IndexOfPath(settings.uiScene.path));
    const SceneLoader::Operation gameLoad = LoadHeldBack(gameSceneIndex);
    DeviceSettings::SetBackgroundLoadPriority(engine::LoadPriority::Low);

    while (IsLoading(uiLoad) || IsLoading(gameLoad)) co_await engine::NextFrame{};
    // Released only after both are ready, so that neither scene comes in while the other is still
    // loading.
    if (uiLoad) uiLoad->mayActivate = true;
    if (gameLoad) gameLoad->mayActivate = true;
    co_await engine::NextFrame{};
    while (gameLoad && !gameLoad->isDone) co_await engine::NextFrame{};
    while (engine::Time::Now() - timeAtStart < kLeastSeconds) co_await engine::NextFrame{};

    // The game scene must be fully loaded by now. It takes over before the loading scene goes.
    if (gameLoad) Scenes::SetActive(Scenes::ByIndex(gameSceneIndex));
    // Scenes are unloaded by name, so "scenes/Loading.scene" becomes "Loading". This comes last
    // because the splash itself stands in that scene.
    SceneLoader::UnloadSceneAsync(std::filesystem::path(settings.loadingScene.path).stem().string());
  }

  float timeAtStart = 0;
};
static const engine::Registered<ZorvSplashScreen> registered;

}  // namespace Zorv::Lifecycle
