#include "game/cosmetics/looks/cosmetic_character_visual_holder.h"

#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/helper_outfit.h"
#include "game/floor/looks/figure.h"
#include "game/ui/scene/object_layers.h"

namespace Gameplay::Cosmetics {

static Figure::Hand HandOf(std::string_view slotId) {
  if (slotId == CosmeticSlotId::RightHand) return Figure::Hand::Right;
  return slotId == CosmeticSlotId::LeftHand ? Figure::Hand::Left : Figure::Hand::None;
}

void BaseCosmeticCharacterVisualHolder::OnSlotUpdated(const std::string& slotId) {
  if (!CosmeticManager::CosmeticsEnabled() || slotId != SlotToDisplay()) return;
  if (currentObject) currentObject->Destroy();
  currentObject = {};
  const std::string itemId = ItemInSlot();
  const engine::Object* model = CosmeticsDataAccessor::GetCosmeticModel(itemId);
  if (!model || !CosmeticsDataAccessor::GetCosmeticShouldSpawnObject(itemId)) return;
  SetCurrentObject(*model);
  // One template serves all items that are mere drawings.
  if (Figure* layer = currentObject->Get<Figure>())
    layer->Wear(CosmeticsDataAccessor::GetCosmeticIcon(itemId), HandOf(slotId));
}

std::string BaseCosmeticCharacterVisualHolder::ItemInSlot() const {
  if (SourceType() == CosmeticSourceType::Helper) {
    const auto worn = HelperOutfit::ItemIn(SlotToDisplay());
    return worn ? worn->itemId : "";
  }
  const CosmeticRecord worn = CosmeticManager::GetSlotItem(SlotToDisplay());
  return worn ? worn->itemId : "";
}

void BaseCosmeticCharacterVisualHolder::SetCurrentObject(const engine::Object& model) {
  currentObject = &model.Copy(parentTransform.Get());
  Zorv::General::ChangeObjectLayer::ChangeLayer(*currentObject, Owner().Layer());
}

void CosmeticCharacterVisualHolder::WhenStarted() {
  CosmeticManager::OnSlotUpdated() += {this, &CosmeticCharacterVisualHolder::OnSlotUpdated};
  OnSlotUpdated(SlotToDisplay());
}

void BaseCosmeticCharacterVisualHolder::Describe(engine::TypeOf<BaseCosmeticCharacterVisualHolder>& type) {
  type.Base<engine::Component>()
      .Field("slotToDisplay", &BaseCosmeticCharacterVisualHolder::slotToDisplay)
      .Field("parentTransform", &BaseCosmeticCharacterVisualHolder::parentTransform);
}
void CosmeticCharacterVisualHolder::Describe(engine::TypeOf<CosmeticCharacterVisualHolder>& type) {
  type.Base<BaseCosmeticCharacterVisualHolder>();
}
static const engine::Registered<CosmeticCharacterVisualHolder> registered;

}  // namespace Gameplay::Cosmetics
