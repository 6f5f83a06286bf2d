/*
 * Draws the button for waiting packs from a list of ids. It keeps no list of its own, so a caller
 * must pass the ids again after each change.
 */
#include "game/cosmetics/packs/pack_queue_visual_holder.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"

namespace Gameplay::Cosmetics {

void PackQueueVisualHolder::UpdateVisualDisplay(const std::vector<std::string>& packIds, bool cosmeticsEnabled) const {
  // Must come before the early return, or an emptied queue would leave the button on. The return
  // in turn guards back(), which is undefined for an empty vector.
  Owner().SetActive(cosmeticsEnabled && !packIds.empty());
  if (packIds.empty()) return;
  queueCountLabel->SetText(std::to_string(packIds.size()));
  const std::string& top = packIds.back();
  if (bonusPackOverlay) bonusPackOverlay->SetEnabled(CosmeticsDataAccessor::HasBonusSuffix(top));
  // Icons are looked up by the plain id: "B_bonus" shows the icon of "B".
  topPackIcon->SetSprite(PackDataAccessor::GetPackIcon(CosmeticsDataAccessor::WithoutBonusSuffix(top)));
}

void PackQueueVisualHolder::Describe(engine::TypeOf<PackQueueVisualHolder>& type) {
  type.Base<engine::Component>()
      .Field("topPackIcon", &PackQueueVisualHolder::topPackIcon)
      .Field("bonusPackOverlay", &PackQueueVisualHolder::bonusPackOverlay)
      .Field("queueCountLabel", &PackQueueVisualHolder::queueCountLabel);
}
static const engine::Registered<PackQueueVisualHolder> registered;

}  // namespace Gameplay::Cosmetics
