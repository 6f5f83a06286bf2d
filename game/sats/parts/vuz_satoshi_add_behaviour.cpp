// Credits sats from a scene event, always from one source.
#include "engine/types/describe.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Vuz {

// The caller gives only the amount. Source and analytics properties are set on the component, so a
// scene needs one component for each source.
class VuzSatoshiAddBehaviour : public engine::Component {
 public:
  void AddSatoshis(int sats) const { VuzManager::AddSatoshis(sats, sourceType, analyticsProperties); }

  // AddSatoshis is listed as an operation so that it can be found by name.
  static void Describe(engine::TypeOf<VuzSatoshiAddBehaviour>& type) {
    type.Base<engine::Component>()
        .Field("sourceType", &VuzSatoshiAddBehaviour::sourceType)
        .Field("analyticsProperties", &VuzSatoshiAddBehaviour::analyticsProperties)
        .Operation("AddSatoshis", &VuzSatoshiAddBehaviour::AddSatoshis);
  }

 private:
  // Stays Undefined, and is passed on as such, unless the scene sets it.
  SatoshiSourceType sourceType = SatoshiSourceType::Undefined;
  std::vector<std::string> analyticsProperties;
};
static const engine::Registered<VuzSatoshiAddBehaviour> registered;

}  // namespace Game::Vuz
