/*
 * Display() stores two callbacks and turns the panel on, and the buttons then call them. It has to
 * run before either button is pressed, because they call what it stored without asking whether
 * there is anything.
 */
#include "game/ui/screens/privacy_consent_screen.h"

#include "engine/scene/object.h"
#include "game/localisation/labels/localization_handler_text.h"

namespace Zorv::UI {

void PrivacyConsentScreen::Display(engine::Action<> onConsentGiven, engine::Action<> onRequestViewTerms) {
  consentGiven = std::move(onConsentGiven);
  requestViewTerms = std::move(onRequestViewTerms);
  // Read anew at each Display(), so a remote text that has arrived since the last time is used.
  if (const std::string text = remoteConsentDescription.Value(); !text.empty())
    textDescription->AssignTextManually(text);
  displayPanel->SetActive(true);
}

bool PrivacyConsentScreen::IsDisplaying() const { return displayPanel->IsActiveInHierarchy(); }

void PrivacyConsentScreen::OnConsentButtonPressed() {
  // The panel goes off first, so a callback that asks IsDisplaying() or opens something else finds
  // it closed.
  displayPanel->SetActive(false);
  consentGiven();
}

void PrivacyConsentScreen::Describe(engine::TypeOf<PrivacyConsentScreen>& type) {
  type.Base<engine::Component>()
      .Field("displayPanel", &PrivacyConsentScreen::displayPanel)
      .Field("textDescription", &PrivacyConsentScreen::textDescription)
      .Field("remoteConsentDescription", &PrivacyConsentScreen::remoteConsentDescription)
      .Operation("OnConsentButtonPressed", &PrivacyConsentScreen::OnConsentButtonPressed)
      .Operation("OnViewTermsButtonPressed", &PrivacyConsentScreen::OnViewTermsButtonPressed);
}
static const engine::Registered<PrivacyConsentScreen> registered;

}  // namespace Zorv::UI
