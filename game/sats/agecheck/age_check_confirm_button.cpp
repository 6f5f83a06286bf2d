// Assigns the age that the panel shows. It is there only while that age is high enough.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/sats/agecheck/age_check_panel.h"

namespace Zorv::AgeCheck {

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
    button->OnClick() += {this, &AgeCheckConfirmButton::SetUserAge};
    ageCheckPanel->SelectionChanged() += {this, &AgeCheckConfirmButton::UpdateButton};
  }

  void UpdateButton() {
    const bool isOldEnough = ageCheckPanel->CurrentAgeSelection() >= AgeCheckPanel::MinAgeSelection;
    canvasGroup->SetOpacity(isOldEnough ? 1 : 0);
    canvasGroup->SetInteractable(isOldEnough);
    canvasGroup->SetBlocksInput(isOldEnough);
  }

  void SetUserAge() { AgeCheckHandler::AssignUserAge(ageCheckPanel->CurrentAgeSelection()); }

  engine::Ref<AgeCheckPanel> ageCheckPanel;
  engine::Ref<engine::CanvasGroup> canvasGroup;
  engine::Ref<engine::Button> button;
};
static const engine::Registered<AgeCheckConfirmButton> registered;

}  // namespace Zorv::AgeCheck
