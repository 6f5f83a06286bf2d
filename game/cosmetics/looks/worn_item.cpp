/*
 * Dresses a figure by copying an item's model below a parent, and looks a hat up in two lists to
 * tell whether the helmet, the bare head or neither stays in sight.
 */
#include "game/cosmetics/looks/worn_item.h"

#include <algorithm>

#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/cosmetics/data/cosmetic_tables.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/data/store/data_accessor.h"
#include "game/floor/looks/figure.h"
#include "game/ui/scene/object_layers.h"

namespace Gameplay::Cosmetics {

// None for every slot that isn't a hand.
static Figure::Hand HandOf(std::string_view slotId) {
  if (slotId == CosmeticSlotId::RightHand) return Figure::Hand::Right;
  return slotId == CosmeticSlotId::LeftHand ? Figure::Hand::Left : Figure::Hand::None;
}

engine::Object* PutOn(std::string_view itemId, std::string_view slotId, engine::Object& parent, int layer) {
  const engine::Object* model = CosmeticsDataAccessor::GetCosmeticModel(itemId);
  if (!model || !CosmeticsDataAccessor::GetCosmeticShouldSpawnObject(itemId)) return nullptr;
  engine::Object& worn = model->Copy(&parent);
  Zorv::General::ChangeObjectLayer::ChangeLayer(worn, layer);
  // One template serves all items that are mere drawings.
  if (Figure* drawing = worn.Get<Figure>())
    drawing->Wear(CosmeticsDataAccessor::GetCosmeticIcon(itemId), HandOf(slotId));
  return &worn;
}

HeadBelow HeadBelow::Hat(std::string_view itemId) {
  const auto& hats = Zorv::Data::DataAccessor::GetData<DataAssetCosmeticRemoveHat>("").Data();
  const bool hidesHead = std::ranges::count(hats.removeHeadForTheseHats, itemId) > 0;
  const bool hidesHelmet = std::ranges::count(hats.removeHelmetForTheseHats, itemId) > 0;
  // A hat in both lists counts as one that hides the head: neither helmet nor bare head is seen.
  // One that is only in the helmet list gives false and true, one in neither gives true and false.
  return {.isHelmetSeen = !hidesHead && !hidesHelmet, .isBareHeadSeen = hidesHelmet && !hidesHead};
}

}  // namespace Gameplay::Cosmetics
