/*
 * Shows one timed offer and sells it, with requests and expiries coming from OfferManager, and
 * prices and purchases from PurchasingManager. A request that fits this screen displays the
 * UiScreen and runs Setup, which caches the offer and its rewards and then goes on to the prices.
 * Until Setup has run, cachedOfferData is null and the price and purchase handlers do nothing.
 * OfferScreenMaker listens in place of a screen that isn't made yet, makes it at the first fitting
 * request and hands that request over itself.
 */
#include "game/store/offers/offer_screen.h"

#include <cctype>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "engine/ui/label.h"
#include "game/analytics/events/navigation_events.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/purchasing/purchase_button.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/display/offer_reward_display.h"
#include "game/rewards/paid_goods.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Offers {

using Data::OfferType;
using Zorv::Purchasing::PurchasingManager;

void OfferScreen::WhenStarted() {
  OfferManager::OnRequestDisplayOffer() += {this, &OfferScreen::RequestDisplayOffer};
  OfferManager::OnSetOfferExpired() += {this, &OfferScreen::HandleOfferExpired};
  PurchasingManager::PurchaseSucceededAction() += {this, &OfferScreen::OnPurchased};
  // In the next frame the conditions know the prices too, and with them which plans are on offer.
  PurchasingManager::ProductInfoLoadedAction() +=
      {this, [this] { Zorv::Timing::TimeCallbackHandler::CallbackNextFrame({this, &OfferScreen::ShowPrices}); }};
}

void OfferScreen::BecomeLastChance() {
  isLastChance = true;
  onLastChance.Raise();
}

// Type and lastChance must both match, and the offer must exist. A GemOffer1 screen for the
// beginning ignores (GemOffer1, true), which belongs to its last chance copy.
void OfferScreen::RequestDisplayOffer(OfferType type, bool lastChance) {
  const Data::DataOffer* offer = OfferManager::TryGetOfferData(type);
  if (type != offerType || lastChance != isLastChance || !offer) return;
  AnalyticsHelper::SendUiNavigateEvent("offer_" + ToSnakeCase(engine::EnumName(type)));
  screen->Display(false);
  Setup(*offer);
  if (lastChance) OfferManager::NotifyClearLastChance();
}

// The event doesn't say which of the two chances ended, so a beginning screen and a last chance
// screen of the same type both react.
void OfferScreen::HandleOfferExpired(OfferType type) {
  if (type == offerType && automaticallyCloseOnExpire && screen->IsDisplaying()) screen->Hide(false);
}

void OfferScreen::Setup(const Data::DataOffer& offer) {
  // Only the pointer is kept, so the offer must outlive its use here: ShowPrices reads it again
  // whenever product info loads.
  cachedOfferData = &offer;
  shownRewards = offer.Rewards();
  // With four displays and two rewards, slots 0 and 1 are filled and 2 and 3 switched off. Rewards
  // beyond the last display stay in shownRewards and still reach PaidGoods.
  for (std::size_t slot = 0; slot < rewardDisplays.size(); ++slot) {
    rewardDisplays[slot]->SetActive(slot < shownRewards.size());
    if (slot < shownRewards.size()) rewardDisplays[slot]->SetReward(shownRewards[slot]);
  }
  ShowPrices();
}

void OfferScreen::ShowPrices() {
  // Product info may load before an offer was set up. Nothing is lost then, as Setup calls this
  // itself.
  if (!cachedOfferData) return;
  ShowOriginalPrice();
  SetUpPurchase(*cachedOfferData);
}

// Only beside a price: what the app store doesn't list has neither.
void OfferScreen::ShowOriginalPrice() {
  if (!originalPriceText) return;
  const bool isListed = PurchasingManager::HasProduct(cachedOfferData->PurchaseId());
  const std::string originalPrice = isListed ? cachedOfferData->TryGetOriginalPrice().value_or("") : "";
  originalPriceText->Owner().SetActive(!originalPrice.empty());
  originalPriceText->SetText(originalPrice);
}

void OfferScreen::SetUpPurchase(const Data::DataOffer& offer) {
  Castle::PaidGoods::Show(offer.PurchaseId(), shownRewards);
  // The purchase id ties the goods, the button and the receiver together. The type only makes a
  // name, such as "OfferGemOffer1".
  purchaseButton->Setup(offer.PurchaseId(), "Offer" + engine::EnumName(offerType),
                        Castle::PaidGoods::ReceiverOf(offer.PurchaseId()));
}

void OfferScreen::OnPurchased(const std::string& productId) {
  if (cachedOfferData && cachedOfferData->Sells(productId)) EndWithPurchase();
}

void OfferScreen::EndWithPurchase() {
  // Both OnPurchased and the plans of a subscription screen end here, so this one check keeps a
  // screen that isn't displaying from raising the success event.
  if (!screen->IsDisplaying()) return;
  onPurchaseSuccess.Raise();
  screen->Hide(false);
}

std::string OfferScreen::ToSnakeCase(std::string_view name) {
  std::string text;
  // The unsigned type matters, because isupper and its kin are undefined for negative values. Each
  // digit gets its own underscore: "GemOffer12" becomes "gem_offer_1_2".
  for (const unsigned char letter : name) {
    if (!text.empty() && (std::isupper(letter) || std::isdigit(letter))) text += '_';
    text += static_cast<char>(std::tolower(letter));
  }
  return text;
}

void OfferScreen::Describe(engine::TypeOf<OfferScreen>& type) {
  using Self = OfferScreen;
  type.Base<engine::Component>()
      .Field("offerType", &Self::offerType)
      .Field("isLastChance", &Self::isLastChance)
      .Field("onLastChance", &Self::onLastChance)
      .Field("screen", &Self::screen)
      .Field("rewardDisplays", &Self::rewardDisplays)
      .Field("originalPriceText", &Self::originalPriceText)
      .Field("purchaseButton", &Self::purchaseButton)
      .Field("automaticallyCloseOnExpire", &Self::automaticallyCloseOnExpire)
      .Field("onPurchaseSuccess", &Self::onPurchaseSuccess);
}
static const engine::Registered<OfferScreen> offerScreen;

// Stands beside the OnDemand of an offer's screen, and makes that when its offer first wants to be shown. From then on
// the screen hears of it by itself.
class OfferScreenMaker : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OfferScreenMaker>& type) {
    type.Base<engine::Component>()
        .Field("offerType", &OfferScreenMaker::offerType)
        .Field("isLastChance", &OfferScreenMaker::isLastChance);
  }

 private:
  void WhenCreated() override { OfferManager::OnRequestDisplayOffer() += {this, &OfferScreenMaker::Make}; }

  void Make(OfferType type, bool lastChance) {
    auto& onDemand = Owner().Require<Zorv::UI::OnDemand>();
    // A screen that is already made hears the event through its own subscription, and passing the
    // request on again would show it twice.
    if (type != offerType || lastChance != isLastChance || onDemand.IfMade<OfferScreen>()) return;
    auto& screen = onDemand.Get<OfferScreen>();
    // This has to come before the request, which compares lastChance with the screen's own
    // isLastChance and would otherwise be dropped.
    if (isLastChance) screen.BecomeLastChance();
    screen.RequestDisplayOffer(type, lastChance);
  }

  OfferType offerType = OfferType::None;
  bool isLastChance = false;
};
static const engine::Registered<OfferScreenMaker> maker;

}  // namespace Gameplay::Offers
