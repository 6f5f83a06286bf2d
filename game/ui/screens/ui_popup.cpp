/*
 * Writes the question into the labels, then starts the same transition as other screens; a press
 * on either button comes out as an event of the popup.
 */
#include "game/ui/screens/ui_popup.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

namespace Zorv::UI {

void UiPopup::Display(const std::string& title, const std::string& body, const std::string& positiveText,
                      const std::optional<std::string>& negativeText) {
  textTitle->SetText(title);
  textBody->SetText(body);
  textPositive->SetText(positiveText);
  // Set both ways at each call, because a popup that is used again may have lost the button to a
  // question with one answer.
  buttonNegative->Owner().SetActive(negativeText.has_value());
  if (negativeText) textNegative->SetText(*negativeText);
  TransitionIn(/*instant=*/false);
}

void UiPopup::WhenStarted() {
  UiScreen::WhenStarted();
  // The event is looked up at the press, so listeners may join after this.
  buttonPositive->OnClick() += {this, [this] { onPositiveAction.Raise(); }};
  buttonNegative->OnClick() += {this, [this] { onNegativeAction.Raise(); }};
}

void UiPopup::Describe(engine::TypeOf<UiPopup>& type) {
  type.Base<UiScreen>()
      .Field("textTitle", &UiPopup::textTitle)
      .Field("textBody", &UiPopup::textBody)
      .Field("textPositive", &UiPopup::textPositive)
      .Field("textNegative", &UiPopup::textNegative)
      .Field("buttonPositive", &UiPopup::buttonPositive)
      .Field("buttonNegative", &UiPopup::buttonNegative);
}
static const engine::Registered<UiPopup> registered;

}  // namespace Zorv::UI
