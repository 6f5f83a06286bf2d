// Tells a screen whether the last withdrawal still waits for its answer.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"

namespace Game::Vuz {

// Passes the state of the last withdrawal on to the scene as one of two events, first when the
// component starts and then at each update that the state handler raises.
class VuzPostWithdrawalPanelStateHandler : public engine::Component {
  using Self = VuzPostWithdrawalPanelStateHandler;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("postWithdrawalSyncedEvent", &Self::postWithdrawalSyncedEvent)
        .Field("postWithdrawalDesyncedEvent", &Self::postWithdrawalDesyncedEvent);
  }

 private:
  void WhenStarted() override {
    // Listening covers later changes only, so the state that already holds is shown by hand right
    // after.
    VuzPostWithdrawalStateHandler::PostWithdrawalStateUpdatedAction() += {this, &Self::Show};
    Show(VuzPostWithdrawalStateHandler::LastPostWithdrawalState());
  }

  // Any state other than DesyncedWithServer raises the synced event, so a new state would count as
  // synced.
  void Show(PostWithdrawalState state) {
    (state == PostWithdrawalState::DesyncedWithServer ? postWithdrawalDesyncedEvent : postWithdrawalSyncedEvent)
        .Raise();
  }

  engine::SceneEvent<> postWithdrawalSyncedEvent;
  engine::SceneEvent<> postWithdrawalDesyncedEvent;
};
static const engine::Registered<VuzPostWithdrawalPanelStateHandler> registered;

}  // namespace Game::Vuz
