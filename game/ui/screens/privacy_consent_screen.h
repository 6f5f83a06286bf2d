// The panel on which a new player accepts the terms.
#pragma once

#include "engine/base/action.h"
#include "engine/scene/component.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Zorv::UI {

class PrivacyConsentScreen : public engine::Component {
 public:
  void Display(engine::Action<> onConsentGiven, engine::Action<> onRequestViewTerms);
  bool IsDisplaying() const;

  void OnConsentButtonPressed();
  // The panel stays.
  void OnViewTermsButtonPressed() { requestViewTerms(); }

  static void Describe(engine::TypeOf<PrivacyConsentScreen>& type);

 private:
  engine::Ref<engine::Object> displayPanel;
  engine::Ref<Localization::LocalizationHandlerText> textDescription;
  RemoteConfig::RemoteString remoteConsentDescription;  // Empty leaves the scene's text.
  engine::Action<> consentGiven;
  engine::Action<> requestViewTerms;
};

}  // namespace Zorv::UI
