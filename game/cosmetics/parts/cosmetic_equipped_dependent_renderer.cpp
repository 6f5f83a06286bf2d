// A part of a scene that is there only while one item is worn.
#include "engine/draw/object_renderer.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "ids/data_ids_cosmetic_id.h"

namespace Gameplay::Cosmetics {

class CosmeticEquippedDependentRenderer : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticEquippedDependentRenderer>& type) {
    type.Base<engine::Component>()
        .Field("targetCosmetic", &CosmeticEquippedDependentRenderer::targetCosmetic)
        .Field("useCustomEquipEvent", &CosmeticEquippedDependentRenderer::useCustomEquipEvent)
        .Field("onEquip", &CosmeticEquippedDependentRenderer::onEquip);
  }

 private:
  void WhenStarted() override {
    // May find none. Then the part can still react through onEquip.
    myRenderer = Owner().Get<engine::ObjectRenderer>();
    CosmeticManager::OnEquippedItemsChanged() += {this, &CosmeticEquippedDependentRenderer::Refresh};
    // The event tells of later changes, so what is worn at the start has to be read once here.
    Refresh();
  }

  void Refresh() const {
    // While cosmetics are off, the item counts as not worn, even if it is equipped.
    const bool worn = CosmeticManager::CosmeticsEnabled() && CosmeticManager::IsItemEquipped(targetCosmetic.Value());
    if (myRenderer) myRenderer->SetEnabled(worn);
    // Raised on each refresh, also when worn is the same as before, so listeners must bear
    // repeats.
    if (useCustomEquipEvent) onEquip.Raise(worn);
  }

  ::Data::DataIdsCosmeticID targetCosmetic;
  // Without this flag onEquip stays silent and only the renderer follows the item.
  bool useCustomEquipEvent = false;
  engine::SceneEvent<bool> onEquip;
  engine::Ref<engine::ObjectRenderer> myRenderer;
};
static const engine::Registered<CosmeticEquippedDependentRenderer> registered;

}  // namespace Gameplay::Cosmetics
