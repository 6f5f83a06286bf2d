// Dresses a figure as a helper's record says.
#include <string>
#include <vector>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/cosmetics/looks/worn_item.h"
#include "game/floor/looks/visual_randomiser.h"
#include "game/social/helpers/data_social_helper_player.h"
#include "game/social/looks/friend_face.h"

namespace Game::Social {

using Gameplay::Cosmetics::CosmeticSlotId;
using Gameplay::Cosmetics::HeadBelow;

// Shows what is worn in one slot.
class SocialHelperCosmeticVisualSlot : public engine::Component {
 public:
  // A slot for which the record has no item is passed an empty id, which takes off what the
  // previous player wore there.
  void SetCosmetics(const DataSocialHelperPlayer& player) {
    const DataSocialHelperCosmetic* item = player.ItemIn(slotToDisplay);
    SetCurrentObject(item ? item->cosmeticId : "");
  }
  // Empty for nothing.
  void SetCurrentObject(const std::string& itemId) {
    // The old item goes before the new one is put on, even when both have the same id. The
    // reference is cleared as well, so that an empty id leaves the slot with nothing to destroy
    // next time.
    if (currentObject) currentObject->Destroy();
    currentObject = {};
    // The item hangs from parentTransform but takes the layer of this slot's own object, so the
    // two can be set apart from each other.
    if (!itemId.empty())
      currentObject = Gameplay::Cosmetics::PutOn(itemId, slotToDisplay, *parentTransform, Owner().Layer());
  }

  static void Describe(engine::TypeOf<SocialHelperCosmeticVisualSlot>& type) {
    type.Base<engine::Component>()
        .Field("slotToDisplay", &SocialHelperCosmeticVisualSlot::slotToDisplay)
        .Field("parentTransform", &SocialHelperCosmeticVisualSlot::parentTransform);
  }

 private:
  Gameplay::Cosmetics::CosmeticSlotId slotToDisplay;
  // Where the item is attached. It is used without a check as soon as there is something to wear,
  // so it must be set.
  engine::Ref<engine::Object> parentTransform;
  engine::Ref<engine::Object> currentObject;
};
static const engine::Registered<SocialHelperCosmeticVisualSlot> visualSlot;

// It dresses all the slots below it. What was worn before is seen until the frame ends, as whatever is destroyed.
class SocialHelperCosmeticVisualsSetter : public engine::Component {
 public:
  // Can be called again with another player on the same figure: face, slots and both heads are
  // each set anew from the record. The face depends on the name alone, so it matches the portrait
  // that FaceOf picks for that name.
  void SetPlayerData(const DataSocialHelperPlayer& player) {
    LookLike(*face, player.playerName);
    for (const auto& slot : Slots()) slot->SetCosmetics(player);
    const DataSocialHelperCosmetic* hat = player.ItemIn(CosmeticSlotId::Head);
    // The slot only puts the hat on; which head is seen beneath it is decided here, from the same
    // item.
    const HeadBelow head = hat ? HeadBelow::Hat(hat->cosmeticId) : HeadBelow();
    helmetHead->SetActive(head.isHelmetSeen);
    noHelmetHead->SetActive(head.isBareHeadSeen);
  }
  // Looks for the slots on the first call and keeps them, so a slot added below later isn't
  // dressed. If none were found, the next call searches again.
  const std::vector<engine::Ref<SocialHelperCosmeticVisualSlot>>& Slots() {
    if (slots.empty()) {
      // Slots on objects that are switched off are included, since the list is kept and they may
      // be switched on later.
      for (auto* slot : Owner().AllBelow<SocialHelperCosmeticVisualSlot>(engine::Include::Inactive))
        slots.emplace_back(slot);
    }
    return slots;
  }

  static void Describe(engine::TypeOf<SocialHelperCosmeticVisualsSetter>& type) {
    type.Base<engine::Component>()
        .Field("face", &SocialHelperCosmeticVisualsSetter::face)
        .Field("helmetHead", &SocialHelperCosmeticVisualsSetter::helmetHead)
        .Field("noHelmetHead", &SocialHelperCosmeticVisualsSetter::noHelmetHead)
        .Operation("SetPlayerData", &SocialHelperCosmeticVisualsSetter::SetPlayerData);
  }

 private:
  // Filled by Slots, so go through that method and not straight to this list, which is empty until
  // then.
  std::vector<engine::Ref<SocialHelperCosmeticVisualSlot>> slots;
  engine::Ref<VisualRandomiser> face;
  engine::Ref<engine::Object> helmetHead;
  engine::Ref<engine::Object> noHelmetHead;
};
static const engine::Registered<SocialHelperCosmeticVisualsSetter> setter;

}  // namespace Game::Social
