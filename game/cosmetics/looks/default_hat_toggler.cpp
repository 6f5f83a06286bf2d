// Takes off the miner's helmet while a hat is worn that leaves no room for it.
#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetic_tables.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/store/data_accessor.h"

namespace Gameplay::Cosmetics {

class DefaultHatToggler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DefaultHatToggler>& type) {
    type.Base<engine::Component>()
        .Field("helmetHead", &DefaultHatToggler::helmetHead)
        .Field("noHelmetHead", &DefaultHatToggler::noHelmetHead);
  }

 private:
  void WhenStarted() override {
    CosmeticManager::OnEquippedItemsChanged() += {this, &DefaultHatToggler::Refresh};
    Refresh();
  }

  void Refresh() const {
    const CosmeticRecord hat = CosmeticManager::GetSlotItem(CosmeticSlotId::Head);
    if (!hat) return helmetHead->SetActive(true);
    const auto& hats = Zorv::Data::DataAccessor::GetData<DataAssetCosmeticRemoveHat>("").Data();
    const bool hidesHead = std::ranges::count(hats.removeHeadForTheseHats, hat->itemId) > 0;
    const bool hidesHelmet = std::ranges::count(hats.removeHelmetForTheseHats, hat->itemId) > 0;
    helmetHead->SetActive(!hidesHead && !hidesHelmet);
    noHelmetHead->SetActive(hidesHelmet && !hidesHead);
  }

  engine::Ref<engine::Object> helmetHead;
  engine::Ref<engine::Object> noHelmetHead;
};
static const engine::Registered<DefaultHatToggler> registered;

}  // namespace Gameplay::Cosmetics
