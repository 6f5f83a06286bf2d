// The register of open screens, the back key, and the screens that outlast scenes.
#pragma once

#include <typeinfo>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/vector.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Canvas;
}

namespace Zorv::UI {

// The parent of every screen that is loaded by its class.
class UiScreenCanvas : public engine::Component {
 public:
  engine::Canvas& Canvas() const { return *canvas; }

  static void Describe(engine::TypeOf<UiScreenCanvas>& type);

 private:
  engine::Ref<engine::Canvas> canvas;
};

class UiScreenManager {
 public:
  // Oldest first. A screen that was shown twice is in it twice.
  static const std::vector<engine::Ref<UiScreen>>& ActiveUiScreens();
  static bool IsDisplayingScreen() { return !ActiveUiScreens().empty(); }
  static int AmountOfScreensOpen() { return static_cast<int>(ActiveUiScreens().size()); }
  static void RegisterOpenUIScreen(UiScreen& screen);

  static void CloseTopScreen();
  static void CloseAllUiScreens();
  // Closes the top screen if that allows it, and never one further down.
  static void OnBackButtonPressed();

  // After a screen came into the register, or left it.
  static inline engine::StaticEvent<> ScreenDisplayAction;
  static inline engine::StaticEvent<> ScreenEndDisplayAction;
  // With a screen that no scene brought along: one that was loaded by its class, or made on demand.
  static inline engine::StaticEvent<UiScreen&> ScreenMadeAction;

  // Screens by class: one of each, from the template of that name at the root of the assets. None is an error.
  template <class T>
  static bool IsScreenLoaded() {
    return LoadedScreen(typeid(T)) != nullptr;
  }
  template <class T>
  static T& LoadUiScreen() {
    return dynamic_cast<T&>(LoadUiScreen(typeid(T)));
  }
  template <class T>
  static T& DisplayScreen(bool unloadOnHide) {
    T& screen = LoadUiScreen<T>();
    DisplayInFront(screen, unloadOnHide);
    return screen;
  }
  template <class T>
  static void UnloadUiScreen() {
    if (UiScreen* screen = LoadedScreen(typeid(T))) UnloadUiScreen(*screen);
  }
  static void UnloadUiScreen(UiScreen& screen);

  // All three make the canvas if it isn't there yet.
  static UI::UiScreenCanvas& UiScreenCanvas();
  static void SetUiScreenCanvasSortingDepth(int depth);
  static void SetUiScreenCanvasReferenceResolution(engine::Vec2 resolution);

 private:
  static UiScreen* LoadedScreen(const std::type_info& type);
  static UiScreen& LoadUiScreen(const std::type_info& type);
  static void DisplayInFront(UiScreen& screen, bool unloadOnHide);
};

}  // namespace Zorv::UI
