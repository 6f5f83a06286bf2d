// The buttons that open and close game menus.
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/navigation_events.h"
#include "game/localisation/formats/timer_display_format_helper.h"
#include "game/ui/menus/dropdown_menu_type_category.h"
#include "game/ui/menus/game_menu_controller.h"

namespace Game::UI {

// Beside a Button: opens its menu, and shows whether something waits there.
class HudButton : public engine::Component {
 public:
  const std::string& MenuType() const { return menu.Value(); }
  // After the start this changes which menu a press opens, but not gameMenu, which WhenStarted
  // looks up once. Set it before then, or the pip will go on reporting for the earlier menu.
  void SetMenuType(std::string_view id) { menu.SetValue(id); }
  virtual void ButtonPressed() {
    GameMenuController& controller = *GameMenuController::Instance();
    // Built before OpenMenu, because afterwards the controller may already name the new menu. With
    // a menu "Shop" open the source is "Via_Shop"; with none open it is "Via_Hud_button".
    const std::string source = "Via_" + (controller.IsMenuOpen() ? controller.GetCurrentMenu() : "Hud_button");
    controller.OpenMenu(MenuType());
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventUiNavigate(MenuType(), source));
  }

  static void Describe(engine::TypeOf<HudButton>& type) {
    type.Base<engine::Component>()
        .Field("menu", &HudButton::menu)
        .Field("notificationPip", &HudButton::notificationPip)
        .Field("notificationText", &HudButton::notificationText)
        .Operation("ButtonPressed", &HudButton::ButtonPressed);
  }

 protected:
  void WhenStarted() override {
    Owner().Require<engine::Button>().OnClick() += {this, &HudButton::ButtonPressed};
    // The lookup needs a controller to exist by now. If it gives no menu, EachFrame does nothing,
    // though a press still asks for the menu by its id.
    gameMenu = GameMenuController::Instance()->GetMenu(MenuType());
  }
  void EachFrame() override {
    // The count depends on the pip as well: with no pip wired, notificationText is left as it was.
    if (!gameMenu || !notificationPip) return;
    notificationPip->SetActive(gameMenu->ShouldShowNotificationPip());
    // Written even while the pip is hidden, so a count of 0 puts "0" in the label.
    if (notificationText) notificationText->SetText(std::to_string(gameMenu->NotificationPipCount()));
  }

  // Empty until WhenStarted has run; TimerHudButton reads it too, hence protected.
  engine::Ref<GameMenu> gameMenu;

 private:
  DropdownMenuTypeCategory menu;
  engine::Ref<engine::Object> notificationPip;
  engine::Ref<engine::Label> notificationText;
};
static const engine::Registered<HudButton> hudButton;

// Also shows the time that its menu reports.
class TimerHudButton : public HudButton {
 public:
  static void Describe(engine::TypeOf<TimerHudButton>& type) {
    type.Base<HudButton>().Field("timerText", &TimerHudButton::timerText);
  }

 protected:
  void EachFrame() override {
    using Zorv::Timing::TimerDisplayFormatHelper::FormatDisplayTime;
    // Unlike the pip and its text, timerText isn't checked, so it has to be wired wherever the
    // menu is found.
    if (gameMenu) timerText->SetText(FormatDisplayTime(gameMenu->GetTimeRemaining()));
    // This override replaces the base one, so without this call the pip and the count would stop
    // updating.
    HudButton::EachFrame();
  }

 private:
  engine::Ref<engine::Label> timerText;
};
static const engine::Registered<TimerHudButton> timerHudButton;

// Beside a Button: closes the current menu.
class CloseMenuButton : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CloseMenuButton>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    // The controller is fetched at each click rather than kept from the start, so the click
    // reaches whichever one is current.
    Owner().Require<engine::Button>().OnClick() += {this, [] { GameMenuController::Instance()->CloseCurrentMenu(); }};
  }
};
static const engine::Registered<CloseMenuButton> closeMenuButton;

}  // namespace Game::UI
