// Components that let a scene show and hide what belongs to sats.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Vuz {

// It raises one of its events each time it is told, also when nothing has changed.
class EnableSatsSystemSceneHandler : public engine::Component, public IEnableSatsSystemSceneHandler {
  using Self = EnableSatsSystemSceneHandler;

 public:
  bool SystemIsEnabled() const { return systemIsEnabled; }

  void SetSatsSystemToEnabled(bool isEnabled) override {
    systemIsEnabled = isEnabled;
    (isEnabled ? systemEnabledAction : systemDisabledAction).Raise();
    OnSetSatsSystemToEnabled(isEnabled);
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Implements<IEnableSatsSystemSceneHandler>()
        .Field("systemEnabledAction", &Self::systemEnabledAction)
        .Field("systemDisabledAction", &Self::systemDisabledAction);
  }

 protected:
  virtual void OnSetSatsSystemToEnabled(bool /*isEnabled*/) {}

 private:
  engine::SceneEvent<> systemEnabledAction;
  engine::SceneEvent<> systemDisabledAction;
  bool systemIsEnabled = false;
};
static const engine::Registered<EnableSatsSystemSceneHandler> registeredHandler;

// Tells once, at its start, whether sats can be earned: for what is made after its scene's load.
class VuzDependentAction : public engine::Component {
 public:
  static void Describe(engine::TypeOf<VuzDependentAction>& type) {
    type.Base<engine::Component>().Field("onSetVuzEnabled", &VuzDependentAction::onSetVuzEnabled);
  }

 private:
  void WhenStarted() override { onSetVuzEnabled.Raise(VuzManager::CanEarnSats()); }

  engine::SceneEvent<bool> onSetVuzEnabled;
};
static const engine::Registered<VuzDependentAction> registeredAction;

}  // namespace Game::Vuz
