// Lets a button open a mail to the support, about nothing in particular.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/support/support_email_manager.h"
#include "game/localisation/localization_manager.h"

namespace Game::Support {

class SupportEmailButton : public engine::Component {
 public:
  // Without a player ID the subject simply ends in a blank. If the localised text is empty, the
  // manager puts its default request for help in its place.
  void OpenEmail() {
    SupportEmailManager::OpenEmail(
        "Lantern Hollow Support " + Zorv::Authentication::AuthenticationController::PlayerId(),
        /*showLoading=*/false, Zorv::Localization::LocalizationManager::GetText(messageLocId));
  }

  // The field is private and has no setter, so it gets its value through this description.
  static void Describe(engine::TypeOf<SupportEmailButton>& type) {
    type.Base<engine::Component>()
        .Field("messageLocId", &SupportEmailButton::messageLocId)
        .Operation("OpenEmail", &SupportEmailButton::OpenEmail);
  }

 private:
  std::string messageLocId;
};
static const engine::Registered<SupportEmailButton> registered;

}  // namespace Game::Support
