// The game's own consent step: it shows the consent screen of the interface scene.
#pragma once

#include "engine/scene/scene.h"
#include "game/device/privacy/custom_consent_handler.h"

// Asked before that scene is there, it reports a failure, and still shows the screen when the scene comes.
class PrivacyConsentHandler final : public Zorv::Privacy::PrivacyConsent::CustomConsentHandler,
                                    public engine::Trackable {
 public:
  void HandleConsent(engine::Action<> onConsentGiven, engine::Action<> onRequestViewTerms,
                     engine::Action<std::string> onCannotHandleConsent) override;

  static void Describe(engine::TypeOf<PrivacyConsentHandler>& type);

 private:
  void OnSceneLoaded(const engine::Scene& scene);
  void ShowConsentScreen();
  void OnConsentGiven();

  engine::Action<> consentGiven;
  engine::Action<> requestViewTerms;
  engine::Action<std::string> cannotHandleConsent;
};
