// The criterion that any screen is open.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::UI {
namespace {

// Keeps no state of its own: each question goes to the screen manager.
class CriterionUiScreenIsDisplaying : public Conditions::Criterion {
 public:
  bool IsEnabled() const override { return UiScreenManager::IsDisplayingScreen(); }
  std::string CriterionSearchGroupCategory() const override { return "UI - OBSELETE"; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // Both the start and the end of a display can change the answer, so both ask for a refresh;
    // with one alone, the criterion's user would miss the other change.
    UiScreenManager::ScreenDisplayAction() += onRefreshState;
    UiScreenManager::ScreenEndDisplayAction() += onRefreshState;
  }
};
const engine::Registered<CriterionUiScreenIsDisplaying> registered;

}  // namespace
}  // namespace Zorv::UI
