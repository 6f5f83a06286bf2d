// A criterion on the player's return.
#include "engine/types/describe.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/framework/conditions/criterion.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Zorv::Conditions {
namespace {

using Game::UI::UIFocusHandler;

// From the end of the welcome-back flow until the view next becomes clear.
class CriterionCompletedWelcomeBackFlow : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Gameplay::Economy::OfflineEarningsProcessor::OnFinalPostCloseActionCompleted() +=
        {this, &CriterionCompletedWelcomeBackFlow::OnFlowCompleted};
    UIFocusHandler::OnSetHasFocus() += {this, &CriterionCompletedWelcomeBackFlow::OnSetHasFocus};
  }

  void OnFlowCompleted() {
    isEnabled = true;
    OnRefreshState();
  }

  void OnSetHasFocus(bool hasFocus) {
    if (!hasFocus) isEnabled = false;
    OnRefreshState();
  }

  bool isEnabled = false;
};
const engine::Registered<CriterionCompletedWelcomeBackFlow> completedWelcomeBackFlow;

}  // namespace
}  // namespace Zorv::Conditions
