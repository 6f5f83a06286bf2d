// Criteria on the game menus. A scene without a menu controller has no menu and no transition.
#include "engine/text/compare.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/ui/menus/dropdown_menu_type_category.h"
#include "game/ui/menus/game_menu_controller.h"

namespace Zorv::Conditions {

namespace {

using Game::UI::GameMenuController;

// It doesn't report a close, so its condition stays on until it is evaluated for another reason.
class CriterionMenuShowing : public Criterion {
 public:
  bool IsEnabled() const override {
    const auto controller = GameMenuController::Instance();
    return engine::EqualsIgnoringCase(controller ? controller->GetCurrentMenu() : "", menuType.Value());
  }
  std::string CriterionSearchGroupCategory() const override { return "UI"; }

  static void Describe(engine::TypeOf<CriterionMenuShowing>& type) {
    type.Base<Criterion>().Field("menuType", &CriterionMenuShowing::menuType);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    GameMenuController::MenuOpened() += onRefreshState;
  }

  Game::UI::DropdownMenuTypeCategory menuType;
};
const engine::Registered<CriterionMenuShowing> menuShowing;

// The menu is the one that closed last.
class CriterionOnMenuClosed : public Criterion {
 public:
  bool IsEnabled() const override {
    return lastClosedMenu && engine::EqualsIgnoringCase(*lastClosedMenu, menuType.Value());
  }
  std::string CriterionSearchGroupCategory() const override { return "UI"; }

  static void Describe(engine::TypeOf<CriterionOnMenuClosed>& type) {
    type.Base<Criterion>().Field("menuType", &CriterionOnMenuClosed::menuType);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    GameMenuController::MenuClosed() += {this, &CriterionOnMenuClosed::OnMenuClosed};
  }

  void OnMenuClosed(const std::string& closedMenu) {
    lastClosedMenu = closedMenu;
    OnRefreshState();
  }

  Game::UI::DropdownMenuTypeCategory menuType;
  std::optional<std::string> lastClosedMenu;
};
const engine::Registered<CriterionOnMenuClosed> onMenuClosed;

// It never reports: it is read when another criterion of its condition does.
class CriterionMenuFinishedTransition : public Criterion {
 public:
  bool IsEnabled() const override {
    const auto controller = GameMenuController::Instance();
    return !controller || !controller->IsAnimating();
  }
  std::string CriterionSearchGroupCategory() const override { return "UI"; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {}
};
const engine::Registered<CriterionMenuFinishedTransition> menuFinishedTransition;

}  // namespace

}  // namespace Zorv::Conditions
