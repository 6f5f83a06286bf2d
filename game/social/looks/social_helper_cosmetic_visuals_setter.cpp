#include "game/social/looks/social_helper_cosmetic_visuals_setter.h"

#include "engine/types/describe.h"
#include "game/cosmetics/looks/worn_item.h"
#include "game/floor/looks/visual_randomiser.h"
#include "game/social/looks/friend_face.h"

namespace Game::Social {

using Gameplay::Cosmetics::CosmeticSlotId;
using Gameplay::Cosmetics::HeadBelow;

void SocialHelperCosmeticVisualSlot::SetCosmetics(const DataSocialHelperPlayer& player) {
  const DataSocialHelperCosmetic* item = player.ItemIn(slotToDisplay);
  SetCurrentObject(item ? item->cosmeticId : "");
}

void SocialHelperCosmeticVisualSlot::SetCurrentObject(const std::string& itemId) {
  if (currentObject) currentObject->Destroy();
  currentObject = {};
  if (!itemId.empty())
    currentObject = Gameplay::Cosmetics::PutOn(itemId, slotToDisplay, *parentTransform, Owner().Layer());
}

void SocialHelperCosmeticVisualsSetter::SetPlayerData(const DataSocialHelperPlayer& player) {
  LookLike(*face, player.playerName);
  for (const auto& slot : Slots()) slot->SetCosmetics(player);
  const DataSocialHelperCosmetic* hat = player.ItemIn(CosmeticSlotId::Head);
  const HeadBelow head = hat ? HeadBelow::Hat(hat->cosmeticId) : HeadBelow();
  helmetHead->SetActive(head.isHelmetSeen);
  noHelmetHead->SetActive(head.isBareHeadSeen);
}

const std::vector<engine::Ref<SocialHelperCosmeticVisualSlot>>& SocialHelperCosmeticVisualsSetter::Slots() {
  if (slots.empty()) {
    for (auto* slot : Owner().AllBelow<SocialHelperCosmeticVisualSlot>(engine::Include::Inactive))
      slots.emplace_back(slot);
  }
  return slots;
}

void SocialHelperCosmeticVisualSlot::Describe(engine::TypeOf<SocialHelperCosmeticVisualSlot>& type) {
  type.Base<engine::Component>()
      .Field("slotToDisplay", &SocialHelperCosmeticVisualSlot::slotToDisplay)
      .Field("parentTransform", &SocialHelperCosmeticVisualSlot::parentTransform);
}
static const engine::Registered<SocialHelperCosmeticVisualSlot> visualSlot;

void SocialHelperCosmeticVisualsSetter::Describe(engine::TypeOf<SocialHelperCosmeticVisualsSetter>& type) {
  type.Base<engine::Component>()
      .Field("face", &SocialHelperCosmeticVisualsSetter::face)
      .Field("helmetHead", &SocialHelperCosmeticVisualsSetter::helmetHead)
      .Field("noHelmetHead", &SocialHelperCosmeticVisualsSetter::noHelmetHead)
      .Operation("SetPlayerData", &SocialHelperCosmeticVisualsSetter::SetPlayerData);
}
static const engine::Registered<SocialHelperCosmeticVisualsSetter> setter;

}  // namespace Game::Social
