/*
 * Dresses a pooled item with a model, an id and a price label, and strips it again when it goes
 * back. Setup makes a new copy of the model and the return destroys it, so each Setup should be
 * matched by a return before the next one, or the earlier model stays under the holder.
 */
#include "game/floor/stations/item.h"

#include "engine/draw/object_renderer.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/text/currency_helper.h"

namespace Gameplay {

using namespace engine;

void Item::Setup(std::string id, const Ref<Object>& modelTemplate, double sellValue, bool isPerfect) {
  itemModel = modelTemplate->Copy(modelHolder.Get());
  if (ObjectRenderer* renderer = isPerfect ? itemModel->GetBelow<ObjectRenderer>() : nullptr) {
    // A renderer without materials still has its one plain slot.
    const std::size_t slots = std::max<std::size_t>(renderer->SharedMaterials().size(), 1);
    renderer->SetMaterials(ObjectRenderer::MaterialList(slots, perfectMaterial));
  }
  itemId = std::move(id);
  // Set in both cases, since a reused item may still have the perfect or bonus colour of its last
  // use.
  itemValueLabel->SetColor(isPerfect ? perfectTextColor : Color{});
  UpdateValue(sellValue);
}

void Item::UpdateValue(double value) {
  itemValue = value;
  itemValueLabel->SetText(Zorv::Helper::CurrencyHelper::CurrencyToString(value));
  // Undoes an earlier HideValue, so a new value also brings the label back.
  itemValueLabel->Owner().SetActive(true);
}

void Item::HideValue() { itemValueLabel->Owner().SetActive(false); }

void Item::MarkAsBonus() { itemValueLabel->SetColor(bonusTextColor); }

void Item::OnReturnToPool() {
  Owner().SetParent(nullptr);
  Owner().SetLocalScale(Vec3::One());
  itemValueLabel->Owner().SetActive(true);
  // The member is emptied before the model is destroyed, so a second return finds nothing to
  // destroy.
  if (const Ref<Object> model = std::exchange(itemModel, {})) model->Destroy();
}

void Item::Describe(TypeOf<Item>& type) {
  type.Base<Component>()
      .Field("modelHolder", &Item::modelHolder)
      .Field("itemValueLabel", &Item::itemValueLabel)
      .Field("perfectTextColor", &Item::perfectTextColor)
      .Field("bonusTextColor", &Item::bonusTextColor)
      .Field("perfectMaterial", &Item::perfectMaterial)
      .Operation("HideValue", &Item::HideValue)
      .Operation("ResetItem", &Item::ResetItem);
}
static const Registered<Item> registered;

// Position and rotation are cleared after the change of parent, because they are relative to the
// hand.
void PutInto(Object& hand, Object& thing) {
  thing.SetParent(&hand, Keep::LocalPlacement);
  thing.SetLocalPosition({});
  thing.SetLocalRotation({});
}

}  // namespace Gameplay
