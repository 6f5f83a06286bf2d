// Opens and closes the big panels behind the HUD buttons, one current at a time.
#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/event.h"
#include "game/ui/menus/game_menu.h"

namespace engine {
class Camera;
class CanvasGroup;
class Image;
}  // namespace engine

namespace Game::UI {

// The ids that CloseAllMenus visits first. A menu needn't be listed: the others follow in the order of the scene.
struct GameMenuSettings : engine::Asset {
  const std::vector<std::string>& Menus() const { return menus; }
  void AddMenu(std::string menuName) { menus.push_back(std::move(menuName)); }

  std::vector<std::string> menus;

  static void Describe(engine::TypeOf<GameMenuSettings>& type);
};

// Menus move on game time. While one moves, every open and close is refused.
class GameMenuController : public engine::Component {
 public:
  // None in a scene without menus.
  static engine::Ref<GameMenuController> Instance();
  static const GameMenuSettings& Settings();

  // True when it opened, or will once the current menu has closed. Opening the menu that is open closes it.
  bool OpenMenu(const std::string& menuType, bool openingViaTransition = false);
  // Now if no menu is open, or else after it; the last one queued comes first.
  void WaitToOpenMenu(const std::string& menuType);
  // True when a close started.
  bool CloseCurrentMenu();
  // Only if it is the current one.
  void CloseMenu(const std::string& menuType);
  // One after another. True when any was open.
  bool CloseAllMenus();

  GameMenu* GetMenu(const std::string& menuType) const;
  // Without an id, the first of exactly that class. A menu of another class is an error.
  template <class T>
  T* GetMenu(const std::string& menuType = {}) const {
    GameMenu* menu = menuType.empty() ? FirstMenuOf(typeid(T)) : GetMenu(menuType);
    return menu ? &dynamic_cast<T&>(*menu) : nullptr;
  }

  bool IsMenuOpen() const { return static_cast<bool>(currentMenu); }
  // Empty while no menu is open.
  std::string GetCurrentMenu() const { return currentMenu ? currentMenu->MenuType() : ""; }
  bool IsAnimating() const { return isTransitioning; }

  void ShowDarkenedBacking(bool show);
  // Also while a full-screen menu has switched it off.
  engine::Camera* MainCamera();

  // With the menu's id, when its transition starts. A closing menu is still the current one.
  static inline engine::StaticEvent<std::string> MenuOpened;
  static inline engine::StaticEvent<std::string> MenuClosed;

  static void Describe(engine::TypeOf<GameMenuController>& type);

 private:
  void WhenCreated() override;
  void EachFrame() override;

  GameMenu* FirstMenuOf(const std::type_info& type) const;
  void Show(GameMenu& menu);
  engine::Routine RunOpening(engine::Ref<GameMenu> menu);
  engine::Routine RunClosing(engine::Ref<GameMenu> menu);
  bool HandOverFrom(const GameMenu& closing);
  void FinishClosing(GameMenu& menu, bool hasNewMenu);
  bool OpenNextWaiting(bool openingViaTransition);
  bool BackingIsWantedAfter(const GameMenu& closing) const;
  void FadeLayerOut(float progress);

  engine::Ref<engine::CanvasGroup> canvasGroup;  // The layer that holds the menus.
  engine::Ref<engine::Image> darkenedBacking;
  bool FadeMenus = false;
  float menuTransitionSpeed = 3;           // Of a menu's own animator.
  float menuTransitionTime = 0.3f;         // Seconds.
  float menuTransitionOverlapTime = 0.2f;  // The share of a close after which the next menu sets out.

  std::vector<engine::Ref<GameMenu>> menuList;
  engine::Ref<GameMenu> currentMenu;
  engine::Ref<engine::Camera> mainCamera;
  std::vector<std::string> waitingStack;
  std::vector<std::string> overlayMenuStack;  // The menu under the overlays, then the overlays; empty without any.
  float darkBackingAlpha = 0;
  bool isTransitioning = false;
  bool closingAllMenus = false;
  bool waitingMenuReplacesAll = false;  // It was asked to open now, so it doesn't wait for what lies under an overlay.
};

}  // namespace Game::UI
