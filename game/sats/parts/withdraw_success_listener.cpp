// Repeats each successful withdrawal of sats into its scene.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::UI {
namespace {

// Joins the static event of VuzManager to an event of the scene, so that scene objects can react
// without knowing the wallet.
class WithdrawSuccessListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<WithdrawSuccessListener>& type) {
    type.Base<engine::Component>().Field("onWithdrawSuccess", &WithdrawSuccessListener::onWithdrawSuccess);
  }

 private:
  // Listening begins here, so a withdrawal that succeeded before the start isn't repeated.
  void WhenStarted() override {
    Vuz::VuzManager::WithdrawSuccessAction() += {this, &WithdrawSuccessListener::OnSuccessfulWithdraw};
  }
  // Passes the count on unchanged.
  void OnSuccessfulWithdraw(int count) const { onWithdrawSuccess.Raise(count); }

  engine::SceneEvent<int> onWithdrawSuccess;
};
const engine::Registered<WithdrawSuccessListener> withdrawSuccessListener;

}  // namespace
}  // namespace Game::UI
