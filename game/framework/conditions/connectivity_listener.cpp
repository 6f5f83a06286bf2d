// Turns being online or offline into two scene events.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/framework/web/connectivity_manager.h"

namespace Zorv::Conditions {

using Web::ConnectivityManager;

// Raises one of the two whenever it is enabled, and then at every change.
class ConnectivityListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ConnectivityListener>& type) {
    type.Base<engine::Component>()
        .Field("onOnline", &ConnectivityListener::onOnline)
        .Field("onOffline", &ConnectivityListener::onOffline);
  }

 private:
  void WhenEnabled() override {
    ConnectivityManager::OnConnectivityChanged().Resubscribe({this, &ConnectivityListener::OnConnectivityChanged});
    OnConnectivityChanged();
  }
  void WhenDisabled() override {
    ConnectivityManager::OnConnectivityChanged() -= {this, &ConnectivityListener::OnConnectivityChanged};
  }

  void OnConnectivityChanged() { (ConnectivityManager::IsConnected() ? onOnline : onOffline).Raise(); }

  engine::SceneEvent<> onOnline;
  engine::SceneEvent<> onOffline;
};
static const engine::Registered<ConnectivityListener> registered;

}  // namespace Zorv::Conditions
