// The cosmetic of the week, for gems.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/localization_manager.h"
#include "game/store/items/timed_special_item_handler.h"
#include "loc_ids/store.h"

namespace Gameplay::Offers {

using Zorv::Localization::LocalizationManager;

// Shows the special item that the timed handler offers, with its price, the purchases left and the
// time until the next one. The tab keeps no state of its own: it asks the handler at the start and
// again at each of its events. Buying goes from the button straight to the handler, and the tab
// learns of it through the count event.
class SpecialItemStoreTab : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SpecialItemStoreTab>& type);

 private:
  void WhenStarted() override;
  void ShowItem();
  void ShowPurchaseCount();

  engine::Ref<Cosmetics::CosmeticItemTile> itemDisplay;
  engine::Ref<engine::Label> purchaseCountLabel;
  engine::Ref<Economy::CurrencyDependentButton> purchaseButton;
  engine::Ref<engine::Object> emptyDisplay;
  engine::Ref<Zorv::Timing::TimerDisplay> remainingTimeDisplay;
  engine::Ref<TimedSpecialItemHandler> specialItemHandler;
};

// All is drawn once by hand first, since the events tell only of changes.
void SpecialItemStoreTab::WhenStarted() {
  ShowItem();
  ShowPurchaseCount();
  remainingTimeDisplay->UpdateDisplay(specialItemHandler->TimeRemaining());
  // ShowItem gives the button a new price and a new item. The hold on the buttons follows only
  // here, not at the first showing.
  specialItemHandler->OnSpecialItemRefreshed += {this, [this] {
                                                   ShowItem();
                                                   Economy::CurrencyDependentButton::HoldBackUntilRead();
                                                 }};
  specialItemHandler->OnPurchaseCountUpdated += {this, &SpecialItemStoreTab::ShowPurchaseCount};
  specialItemHandler->OnUpdateRemainingTime +=
      {this, [this](engine::TimeSpan left) { remainingTimeDisplay->UpdateDisplay(left); }};
}

void SpecialItemStoreTab::ShowItem() {
  const std::string itemId = specialItemHandler->ItemId();
  // Without an item the tile and the button keep what they had.
  if (itemId.empty()) return;
  // Drawn as owned: what is for sale isn't behind a lock, nor on the card that a tap opens.
  const auto item = std::make_shared<Cosmetics::CosmeticInstanceData>(itemId);
  // Set on an instance made just for this tile, not on one from the wardrobe.
  item->unlocked = true;
  itemDisplay->Setup(item);
  purchaseButton->Setup(specialItemHandler->Cost(), {specialItemHandler, &TimedSpecialItemHandler::OnPurchase},
                        {"special_item", itemId});
}

void SpecialItemStoreTab::ShowPurchaseCount() {
  // With a maximum of 3 and 1 bought, the label gets 2.
  const int left = specialItemHandler->MaxPurchaseCount() - specialItemHandler->CurrentPurchaseCount();
  purchaseCountLabel->SetText(LocalizationManager::GetText(LocIdsStore::StoreTileLeftSpecialbuy, {left}));
  // The handler decides whether the button shows, not the number above. The empty display is its
  // exact opposite, so one of the two is in view.
  purchaseButton->Owner().SetActive(specialItemHandler->CanPurchase());
  emptyDisplay->SetActive(!specialItemHandler->CanPurchase());
}

void SpecialItemStoreTab::Describe(engine::TypeOf<SpecialItemStoreTab>& type) {
  using Self = SpecialItemStoreTab;
  type.Base<engine::Component>()
      .Field("itemDisplay", &Self::itemDisplay)
      .Field("purchaseCountLabel", &Self::purchaseCountLabel)
      .Field("purchaseButton", &Self::purchaseButton)
      .Field("emptyDisplay", &Self::emptyDisplay)
      .Field("remainingTimeDisplay", &Self::remainingTimeDisplay)
      .Field("specialItemHandler", &Self::specialItemHandler);
}
static const engine::Registered<SpecialItemStoreTab> registered;

}  // namespace Gameplay::Offers
