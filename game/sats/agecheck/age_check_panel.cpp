/*
 * Opens the age slider on request and closes it once an age has been assigned. A static request
 * reaches the panel through the listener added in WhenCreated, so the panel must exist before
 * anyone asks. Opening sets up the slider from the handler's settings; after that, each slider
 * change updates the label and tells listeners such as the confirm button to read the selection
 * again. The panel stores no age itself and closes when the handler raises Assigned.
 */
#include "game/sats/agecheck/age_check_panel.h"

#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/slider.h"
#include "game/framework/logging/category_log.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/sats/log_categories.h"

namespace Zorv::AgeCheck {

constexpr Debugging::CategoryLog<AgeCheckLogs> kLog;

void AgeCheckPanel::RequestOpenPanel() {
  kLog.Info("Opening age-gating panel.");
  RequestOpenPanelAction().Raise();
}

// Rounds down, so that only full years count: 17.9 is still 17.
int AgeCheckPanel::CurrentAgeSelection() const { return engine::FloorToInt(ageSlider->Value()); }

void AgeCheckPanel::UpdatePanelScale(float scale) { panelContainer->SetLocalScale({scale, scale, scale}); }

void AgeCheckPanel::WhenCreated() {
  UiScreen::WhenCreated();
  // The canvas group is switched off only when the closing transition has ended; doing it in Close
  // would cut that transition short.
  screenTransitionOutCompleteAction += {this, [this] { SetShown(false); }};
  RequestOpenPanelAction() += {this, &AgeCheckPanel::Open};
  AgeCheckHandler::Assigned() += {this, &AgeCheckPanel::Close};
  if (!ageSlider) return kLog.Warning("Slider ref is null, cannot assign listener.");
  ageSlider->OnChanged() += {this, &AgeCheckPanel::OnSliderChanged};
}

void AgeCheckPanel::WhenStarted() {
  UiScreen::WhenStarted();
  // A request may arrive between creation and start, and hiding then would undo it.
  if (!isOpen) Hide(/*instant=*/true);
}

void AgeCheckPanel::Open() {
  isOpen = true;
  Display(/*instant=*/false);
  SetShown(true);
  SetUpSlider();
}

void AgeCheckPanel::Close() {
  isOpen = false;
  Hide(/*instant=*/false);
}

void AgeCheckPanel::SetShown(bool isShown) {
  canvasGroup->SetOpacity(isShown ? 1 : 0);
  canvasGroup->SetInteractable(isShown);
  canvasGroup->SetBlocksInput(isShown);
}

void AgeCheckPanel::SetUpSlider() {
  const AgeCheckSettings settings = AgeCheckHandler::Settings();
  // A slider that ends too low would keep every new player out of the game.
  const int most = std::max(settings.MaxValue(), MinAgeSelection);
  // The range comes before the value, so that the value is set against the new limits. A
  // configured maximum of 16 becomes 18 here, while the default settings give 0 to 100, starting
  // at 0.
  ageSlider->SetRange(static_cast<float>(settings.MinValue()), static_cast<float>(most));
  ageSlider->SetValue(static_cast<float>(settings.StartingValue()));
  // Called directly because setting the value the slider already has may raise no change, which
  // would leave the label and the confirm button out of date.
  OnSliderChanged();
}

void AgeCheckPanel::OnSliderChanged() {
  ageSliderValueLabel->AssignTextWithParametersOnly({CurrentAgeSelection()});
  selectionChanged.Raise();
}

void AgeCheckPanel::Describe(engine::TypeOf<AgeCheckPanel>& type) {
  type.Base<UiScreen>()
      .Field("ageSlider", &AgeCheckPanel::ageSlider)
      .Field("ageSliderValueLabel", &AgeCheckPanel::ageSliderValueLabel)
      .Field("canvasGroup", &AgeCheckPanel::canvasGroup)
      .Field("panelContainer", &AgeCheckPanel::panelContainer)
      .Operation("UpdatePanelScale", &AgeCheckPanel::UpdatePanelScale);
}
static const engine::Registered<AgeCheckPanel> registered;

}  // namespace Zorv::AgeCheck
