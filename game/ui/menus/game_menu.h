// One of the big panels that the HUD's buttons open.
#pragma once

#include <string>
#include <utility>

#include "engine/scene/component.h"
#include "game/ui/menus/dropdown_menu_type_category.h"
#include "game/ui/screens/ui_settings.h"

namespace Game::UI {

// An overlay opens on top of the current menu; the others take its place.
enum class MenuOverlayType { Popup, Overlay, Fullscreen };

// It stands below the GameMenuController's layer, and fills the rectangle above it.
class GameMenu : public engine::Component {
 public:
  const std::string& MenuType() const { return menuTypeId.Value(); }
  void SetMenuType(std::string_view id) { menuTypeId.SetValue(id); }
  bool IsOverlay() const { return OverlayType == MenuOverlayType::Overlay; }

  // Closes the current menu, whichever that is.
  virtual void Close();
  virtual void UpdateVisuals() {}

  // What its HUD button shows. The time is in seconds.
  virtual bool ShouldShowNotificationPip() const { return false; }
  virtual double GetTimeRemaining() const { return 0; }
  virtual int NotificationPipCount() const { return 0; }

  // The controller's side, in this order. An override calls the one that it replaces.
  virtual bool CanOpenMenu() const { return true; }
  virtual void OnOpen();
  virtual void OnOpened() { SetCameraBehind(false); }
  bool CanCallCloseMenu() { return std::exchange(IsOpen, false); }
  virtual void OnClose() { SetCameraBehind(true); }
  virtual void OnClosed() {}

  Zorv::UI::MenuTransitionType TransitionType = Zorv::UI::MenuTransitionType::None;
  MenuOverlayType OverlayType = MenuOverlayType::Popup;
  bool ShowDarkenedBacking = true;
  bool IsOpen = false;

  static void Describe(engine::TypeOf<GameMenu>& type);

 private:
  void SetCameraBehind(bool enabled) const;

  DropdownMenuTypeCategory menuTypeId;
};

}  // namespace Game::UI
