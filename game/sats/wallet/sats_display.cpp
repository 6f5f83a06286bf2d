// Shows the player's sats.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/framework/text/currency_helper.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Gameplay::Economy {

using Game::Vuz::VuzManager;

// Keeps a scene's text of the balance up to date. It subscribes to the manager's balance event and
// refreshes once by itself at the start; each refresh reads the whole balance, formats it as
// currency and raises the text for the scene to show.
class SatsDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SatsDisplay>& type) {
    type.Base<engine::Component>().Field("onSetSatsCount", &SatsDisplay::onSetSatsCount);
  }

 private:
  void WhenStarted() override {
    VuzManager::OnSatValueChanged() += {this, &SatsDisplay::Refresh};
    Refresh();
  }
  void Refresh() const { onSetSatsCount.Raise(Zorv::Helper::CurrencyHelper::AsCurrency(VuzManager::Satoshis())); }

  engine::SceneEvent<std::string> onSetSatsCount;
};
static const engine::Registered<SatsDisplay> registeredSats;

}  // namespace Gameplay::Economy
