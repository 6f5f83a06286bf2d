/*
 * Keeps the caller's three callbacks and tries to show the consent screen, at once and again
 * whenever the interface scene loads. The scene subscription is made before the first try and
 * outlasts a failed one. It ends when consent is given.
 */
#include "game/startup/consent_screen_handler.h"

#include "engine/types/describe.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/screens/privacy_consent_screen.h"

using Zorv::Lifecycle::SceneLoader;

void PrivacyConsentHandler::HandleConsent(engine::Action<> onConsentGiven, engine::Action<> onRequestViewTerms,
                                          engine::Action<std::string> onCannotHandleConsent) {
  consentGiven = std::move(onConsentGiven);
  requestViewTerms = std::move(onRequestViewTerms);
  cannotHandleConsent = std::move(onCannotHandleConsent);
  SceneLoader::LoadedSceneAction().Resubscribe({this, &PrivacyConsentHandler::OnSceneLoaded});
  ShowConsentScreen();
}

void PrivacyConsentHandler::OnSceneLoaded(const engine::Scene& scene) {
  if (scene.Name() == "UI_Mine") ShowConsentScreen();
}

void PrivacyConsentHandler::ShowConsentScreen() {
  // With nothing left to ask, no callback is called, not even the one for given consent.
  if (Zorv::Privacy::PrivacyManager::HasCompletedAllPrivacyRequests()) return;
  auto* screen = Zorv::Lifecycle::SceneHelper::GetComponentInScene<Zorv::UI::PrivacyConsentScreen>(
      /*includePersistentScene=*/true);
  // The failure is reported, but the subscription stays, so a later load of the scene tries again.
  if (!screen) return cannotHandleConsent("No consent screen found in scene");
  screen->Display({this, &PrivacyConsentHandler::OnConsentGiven}, requestViewTerms);
}

void PrivacyConsentHandler::OnConsentGiven() {
  // Removed before the callback runs, so that a scene loaded from there doesn't bring the screen
  // back.
  SceneLoader::LoadedSceneAction() -= {this, &PrivacyConsentHandler::OnSceneLoaded};
  consentGiven();
}

void PrivacyConsentHandler::Describe(engine::TypeOf<PrivacyConsentHandler>& type) { type.Base<CustomConsentHandler>(); }
static const engine::Registered<PrivacyConsentHandler> registered;
