// The note that comes before the system's question about tracking.
#pragma once

#include "engine/scene/component.h"
#include "game/data/remote_config/remote_values.h"
#include "game/device/privacy/app_tracking_pre_request_permission_handler.h"

namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Game::UI {

class AppTrackingPreRequestPermissionDisplay : public engine::Component {
 public:
  void Display(engine::Action<> onContinue);
  void ContinueButtonPressed();

  static void Describe(engine::TypeOf<AppTrackingPreRequestPermissionDisplay>& type);

 private:
  engine::Ref<Zorv::Localization::LocalizationHandlerText> textDescription;
  Zorv::RemoteConfig::RemoteString remoteConsentDescription;  // Empty leaves the scene's text.
  engine::Action<> continueAction;
};

class AppTrackingPreRequestPermissionHandlerPellicove : public Zorv::Privacy::AppTrackingPreRequestPermissionHandler {
 public:
  // Where no loaded scene has the note, it completes at once.
  void DisplayPreRequest(engine::Action<> onComplete) override;

  static void Describe(engine::TypeOf<AppTrackingPreRequestPermissionHandlerPellicove>& type);
};

}  // namespace Game::UI
