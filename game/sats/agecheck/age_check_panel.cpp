#include "game/sats/agecheck/age_check_panel.h"

#include "engine/math/scalar.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/framework/logging/debug_logger.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/sats/log_categories.h"

namespace Zorv::AgeCheck {

void AgeCheckPanel::RequestOpenPanel() {
  Debugging::DebugLogger::Log<AgeCheckLogs>("Opening age-gating panel.");
  RequestOpenPanelAction().Raise();
}

int AgeCheckPanel::CurrentAgeSelection() const { return engine::FloorToInt(ageSlider->Value()); }

void AgeCheckPanel::WhenCreated() {
  UiScreen::WhenCreated();
  ageSlider->OnChanged() += {this, &AgeCheckPanel::OnSliderChanged};
  RequestOpenPanelAction() += {this, &AgeCheckPanel::Open};
  AgeCheckHandler::Assigned() += {this, &AgeCheckPanel::Close};
}

void AgeCheckPanel::WhenStarted() {
  UiScreen::WhenStarted();
  if (!isOpen) Hide(/*instant=*/true);
}

void AgeCheckPanel::Open() {
  isOpen = true;
  Display(/*instant=*/false);
  ageSlider->SetValue(ageSlider->MinValue());
  OnSliderChanged();
}

void AgeCheckPanel::Close() {
  isOpen = false;
  Hide(/*instant=*/false);
}

void AgeCheckPanel::OnSliderChanged() {
  ageSliderValueLabel->SetText(std::to_string(CurrentAgeSelection()));
  selectionChanged.Raise();
}

void AgeCheckPanel::Describe(engine::TypeOf<AgeCheckPanel>& type) {
  type.Base<UiScreen>()
      .Field("ageSlider", &AgeCheckPanel::ageSlider)
      .Field("ageSliderValueLabel", &AgeCheckPanel::ageSliderValueLabel);
}
static const engine::Registered<AgeCheckPanel> registered;

}  // namespace Zorv::AgeCheck
