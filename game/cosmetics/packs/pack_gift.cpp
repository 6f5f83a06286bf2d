// Puts a pack into the player's queue, when a scene calls.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"

namespace Gameplay::Cosmetics {

class PackGift : public engine::Component {
 public:
  void GivePack() const { CosmeticPackHandler::AddPackToQueue(packId); }

  static void Describe(engine::TypeOf<PackGift>& type) {
    type.Base<engine::Component>().Field("packId", &PackGift::packId).Operation("GivePack", &PackGift::GivePack);
  }

 private:
  std::string packId;
};
static const engine::Registered<PackGift> registered;

}  // namespace Gameplay::Cosmetics
