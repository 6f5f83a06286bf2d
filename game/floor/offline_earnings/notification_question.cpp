// The question for the permission to notify waits its turn, like any dialog that opens by itself.
#include "engine/types/describe.h"
#include "game/device/notifications/notification_permission_manager.h"
#include "game/device/notifications/permission_handler.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Economy {

class NotificationQuestion : public Zorv::Notifications::Permissions::IPrePermissionHandler {
 public:
  void PreHandlePermissionRequest(const engine::Action<>& onAgreed) override {
    const auto ask = [onAgreed] {
      // It may have been asked from the options meanwhile.
      if (Zorv::Notifications::Permissions::NotificationPermissionManager::CanRequestPermission()) onAgreed();
    };
    Game::UI::DialogTurns::Ask(ask, Game::UI::Weight::Guide);
  }

  static void Describe(engine::TypeOf<NotificationQuestion>& type) {
    type.Implements<Zorv::Notifications::Permissions::IPrePermissionHandler>();
  }
};
static const engine::Registered<NotificationQuestion> registered;

}  // namespace Gameplay::Economy
