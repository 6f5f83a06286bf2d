// Lets a scene answer the items of certain products.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/floor/stations/item.h"

namespace Gameplay {

struct ItemEffect {
  std::string TargetId;  // A product id.
  engine::SceneEvent<> OnEffectTrigger;
  bool ShouldConsumeItem = false;

  static void Describe(engine::TypeOf<ItemEffect>& type) {
    type.Field("TargetId", &ItemEffect::TargetId)
        .Field("OnEffectTrigger", &ItemEffect::OnEffectTrigger)
        .Field("ShouldConsumeItem", &ItemEffect::ShouldConsumeItem);
  }
};

class ItemEffectProcessor : public engine::Component {
 public:
  // The first effect for the item's product is raised, and may send the item back to its pool.
  void ProcessItem(const engine::Ref<Item>& item) const {
    const auto effect = std::ranges::find(itemEffects, item->ItemId(), &ItemEffect::TargetId);
    if (effect == itemEffects.end()) return;
    effect->OnEffectTrigger.Raise();
    if (effect->ShouldConsumeItem) item->ResetItem();
  }

  static void Describe(engine::TypeOf<ItemEffectProcessor>& type) {
    type.Base<engine::Component>()
        .Field("itemEffects", &ItemEffectProcessor::itemEffects)
        .Operation("ProcessItem", &ItemEffectProcessor::ProcessItem);
  }

 private:
  std::vector<ItemEffect> itemEffects;
};
static const engine::Registered<ItemEffectProcessor> registered;

}  // namespace Gameplay
