#include "game/ui/menus/hud_button.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/navigation_events.h"
#include "game/framework/time/timer_display_format_helper.h"
#include "game/ui/menus/game_menu_controller.h"

namespace Game::UI {

void HudButton::WhenStarted() {
  Owner().Require<engine::Button>().OnClick() += {this, &HudButton::ButtonPressed};
  gameMenu = GameMenuController::Instance()->GetMenu(MenuType());
}

void HudButton::ButtonPressed() {
  GameMenuController& controller = *GameMenuController::Instance();
  const std::string source = "Via_" + (controller.IsMenuOpen() ? controller.GetCurrentMenu() : "Hud_button");
  controller.OpenMenu(MenuType());
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventUiNavigate(MenuType(), source));
}

void HudButton::EachFrame() {
  if (!gameMenu || !notificationPip) return;
  notificationPip->SetActive(gameMenu->ShouldShowNotificationPip());
  if (notificationText) notificationText->SetText(std::to_string(gameMenu->NotificationPipCount()));
}

void TimerHudButton::EachFrame() {
  using Zorv::Timing::TimerDisplayFormatHelper::FormatDisplayTime;
  if (gameMenu) timerText->SetText(FormatDisplayTime(gameMenu->GetTimeRemaining()));
  HudButton::EachFrame();
}

void CloseMenuButton::WhenStarted() {
  Owner().Require<engine::Button>().OnClick() += {this, [] { GameMenuController::Instance()->CloseCurrentMenu(); }};
}

void HudButton::Describe(engine::TypeOf<HudButton>& type) {
  type.Base<engine::Component>()
      .Field("menu", &HudButton::menu)
      .Field("notificationPip", &HudButton::notificationPip)
      .Field("notificationText", &HudButton::notificationText)
      .Operation("ButtonPressed", &HudButton::ButtonPressed);
}
static const engine::Registered<HudButton> hudButton;

void TimerHudButton::Describe(engine::TypeOf<TimerHudButton>& type) {
  type.Base<HudButton>().Field("timerText", &TimerHudButton::timerText);
}
static const engine::Registered<TimerHudButton> timerHudButton;

void CloseMenuButton::Describe(engine::TypeOf<CloseMenuButton>& type) { type.Base<engine::Component>(); }
static const engine::Registered<CloseMenuButton> closeMenuButton;

}  // namespace Game::UI
