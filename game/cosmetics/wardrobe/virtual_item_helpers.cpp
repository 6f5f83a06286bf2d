// Show an item that the game puts on by itself: on a tile, or on its card.
#include "engine/types/describe.h"
#include "game/cosmetics/wardrobe/cosmetic_item_popup.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"
#include "game/cosmetics/wardrobe/virtual_cosmetic_handler.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Cosmetics {

// Lets a scene event name the item, so that one tile can show different ones.
class DisplayVirtualCosmeticTileHelper : public engine::Component {
 public:
  // The handler must have been created by then, because its item is made in WhenCreated. It
  // needn't be worn. Nothing here follows later changes, so a new level calls for another
  // DisplayVirtualItem.
  void DisplayVirtualItem(const engine::Ref<VirtualCosmeticHandler>& item) { tile->Setup(item->CosmeticInstance()); }

  static void Describe(engine::TypeOf<DisplayVirtualCosmeticTileHelper>& type) {
    type.Base<engine::Component>()
        .Field("tile", &DisplayVirtualCosmeticTileHelper::tile)
        .Operation("DisplayVirtualItem", &DisplayVirtualCosmeticTileHelper::DisplayVirtualItem);
  }

 private:
  engine::Ref<CosmeticItemTile> tile;
};
static const engine::Registered<DisplayVirtualCosmeticTileHelper> tileHelper;

// The counterpart for the card, with an operation of the same name.
class DisplayVirtualCosmeticPopupHelper : public engine::Component {
 public:
  void DisplayVirtualItem(const engine::Ref<VirtualCosmeticHandler>& item) {
    // The card is fetched through OnDemand at each call and isn't kept here. The item is the
    // handler's own record, as for the tile.
    popup->Get<CosmeticItemPopup>().DisplayItem(item->CosmeticInstance());
  }

  static void Describe(engine::TypeOf<DisplayVirtualCosmeticPopupHelper>& type) {
    type.Base<engine::Component>()
        .Field("popup", &DisplayVirtualCosmeticPopupHelper::popup)
        .Operation("DisplayVirtualItem", &DisplayVirtualCosmeticPopupHelper::DisplayVirtualItem);
  }

 private:
  engine::Ref<Zorv::UI::OnDemand> popup;
};
static const engine::Registered<DisplayVirtualCosmeticPopupHelper> popupHelper;

}  // namespace Gameplay::Cosmetics
