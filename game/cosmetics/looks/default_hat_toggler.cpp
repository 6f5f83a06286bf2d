// Takes off the miner's helmet while a hat is worn that leaves no room for it.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cosmetics/looks/worn_item.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"

namespace Gameplay::Cosmetics {

class DefaultHatToggler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DefaultHatToggler>& type) {
    type.Base<engine::Component>()
        .Field("helmetHead", &DefaultHatToggler::helmetHead)
        .Field("noHelmetHead", &DefaultHatToggler::noHelmetHead)
        .Operation("SetHatSeen", &DefaultHatToggler::SetHatSeen);
  }

 private:
  void WhenStarted() override {
    CosmeticManager::OnEquippedItemsChanged() += {this, &DefaultHatToggler::Refresh};
    Refresh();
  }

  // A mirror can leave out what is worn.
  void SetHatSeen(bool value) {
    isHatSeen = value;
    Refresh();
  }

  void Refresh() const {
    const CosmeticRecord hat = CosmeticManager::GetSlotItem(CosmeticSlotId::Head);
    if (!hat || !isHatSeen) return helmetHead->SetActive(true);
    const HeadBelow head = HeadBelow::Hat(hat->itemId);
    helmetHead->SetActive(head.isHelmetSeen);
    noHelmetHead->SetActive(head.isBareHeadSeen);
  }

  engine::Ref<engine::Object> helmetHead;
  engine::Ref<engine::Object> noHelmetHead;
  bool isHatSeen = true;
};
static const engine::Registered<DefaultHatToggler> registered;

}  // namespace Gameplay::Cosmetics
