// Puts a gem in the place of a sat for players who can earn none, or have found the week's.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Events::CrystalCavern {

class CCSatOrGem : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCSatOrGem>& type);

 private:
  void WhenCreated() override {
    const bool isSat = Game::Vuz::VuzManager::CanEarnSats() && CCGameplayHandlerSatsCollected::MayFindMore();
    (isSat ? sat : gem)->SetActive(true);
  }

  engine::Ref<engine::Object> sat;
  engine::Ref<engine::Object> gem;
};

void CCSatOrGem::Describe(engine::TypeOf<CCSatOrGem>& type) {
  type.Base<engine::Component>().Field("sat", &CCSatOrGem::sat).Field("gem", &CCSatOrGem::gem);
}
static const engine::Registered<CCSatOrGem> registered;

}  // namespace Events::CrystalCavern
