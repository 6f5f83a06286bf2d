// Before the phone asks for the permission to notify, once, the mine says what that is good for. It waits its turn,
// like any dialog that opens by itself.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/device/notifications/notification_permission_manager.h"
#include "game/device/notifications/permission_handler.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/hud/told.h"

namespace Gameplay::Economy {

using Zorv::Notifications::Permissions::NotificationPermissionManager;

class NotificationQuestion : public Zorv::Notifications::Permissions::IPrePermissionHandler {
 public:
  static inline engine::StaticEvent<engine::Action<>> OnAsked;
  void PreHandlePermissionRequest(const engine::Action<>& onAgreed) override { OnAsked().Raise(onAgreed); }

  static void Describe(engine::TypeOf<NotificationQuestion>& type) {
    type.Implements<Zorv::Notifications::Permissions::IPrePermissionHandler>();
  }
};
static const engine::Registered<NotificationQuestion> registered;

static constinit engine::Static<engine::Action<>> agree;  // None until the question came up.

// Lies beside the screen that gives the reason. Who closes that isn't asked again, and finds the switch in the options.
class NotificationReason : public engine::Component {
 public:
  static void Describe(engine::TypeOf<NotificationReason>& type) {
    type.Base<engine::Component>()
        .Field("onOpen", &NotificationReason::onOpen)
        .Operation("Agree", &NotificationReason::Agree);
  }

 private:
  static constexpr std::string_view kTold = "NotificationReason";

  void WhenCreated() override {
    // Earlier versions kept the note when the phone had asked, too, and no other phone of the player ever did.
    if (NotificationPermissionManager::HasRequestedPermission()) Game::UI::Told::Forget(kTold);
    NotificationQuestion::OnAsked() += {this, [this](const engine::Action<>& onAgreed) {
                                          *agree = onAgreed;
                                          AskForTurn();
                                        }};
  }
  // The stage may have ended before the question had its turn.
  void WhenStarted() override {
    if (*agree) AskForTurn();
  }
  void AskForTurn() { Game::UI::DialogTurns::Ask({this, &NotificationReason::Open}, Game::UI::Weight::Guide); }
  void Open() {
    // It may have been asked from the options meanwhile.
    if (Game::UI::Told::Has(kTold) || !NotificationPermissionManager::CanRequestPermission()) return;
    Game::UI::Told::Note(kTold);
    onOpen.Raise();
  }
  // The phone notes its own question once it is answered, and another phone has yet to ask it.
  void Agree() {
    Game::UI::Told::Forget(kTold);
    (*agree)();
  }

  engine::SceneEvent<> onOpen;
};
static const engine::Registered<NotificationReason> reason;

}  // namespace Gameplay::Economy
