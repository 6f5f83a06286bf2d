// Assigns the age that the panel shows. It is there only while that age is high enough.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "game/framework/logging/category_log.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/sats/agecheck/age_check_panel.h"
#include "game/sats/log_categories.h"

namespace Zorv::AgeCheck {

constexpr Debugging::CategoryLog<AgeCheckLogs> kLog;

class AgeCheckConfirmButton : public engine::Component {
 public:
  static void Describe(engine::TypeOf<AgeCheckConfirmButton>& type) {
    type.Base<engine::Component>()
        .Field("ageCheckPanel", &AgeCheckConfirmButton::ageCheckPanel)
        .Field("canvasGroup", &AgeCheckConfirmButton::canvasGroup)
        .Field("button", &AgeCheckConfirmButton::button);
  }

 private:
  void WhenCreated() override {
    // The panel raises this event when it sets up its slider on opening as well as on later
    // changes, so the button gets its first state without a call from here.
    if (ageCheckPanel) ageCheckPanel->SelectionChanged() += {this, &AgeCheckConfirmButton::UpdateButton};
    // A button set in the scene wins; the search runs only when that field is empty.
    if (!button) button = Owner().GetBelow<engine::Button>();
    if (!button) return kLog.Warning("Button ref is null, cannot assign listener.");
    button->OnClick() += {this, &AgeCheckConfirmButton::SetUserAge};
  }

  // Runs only from the panel's event, which is subscribed to only if the panel ref is set, so the
  // panel is read here without a null check. A slider at 17.9 counts as 17 and hides the button;
  // 18.0 shows it.
  void UpdateButton() {
    if (!canvasGroup) return kLog.Warning("Canvas group ref is null, cannot update visuals.");
    const bool isOldEnough = ageCheckPanel->CurrentAgeSelection() >= AgeCheckPanel::MinAgeSelection;
    // The three change together, so that a hidden button neither reacts to a press nor swallows
    // input meant for what lies beneath it.
    canvasGroup->SetOpacity(isOldEnough ? 1 : 0);
    canvasGroup->SetInteractable(isOldEnough);
    canvasGroup->SetBlocksInput(isOldEnough);
  }

  void SetUserAge() {
    if (!ageCheckPanel) return kLog.Error("Cannot assign age, age panel reference if null.");
    AgeCheckHandler::AssignUserAge(ageCheckPanel->CurrentAgeSelection());
  }

  engine::Ref<AgeCheckPanel> ageCheckPanel;
  engine::Ref<engine::CanvasGroup> canvasGroup;
  engine::Ref<engine::Button> button;
};
static const engine::Registered<AgeCheckConfirmButton> registered;

}  // namespace Zorv::AgeCheck
