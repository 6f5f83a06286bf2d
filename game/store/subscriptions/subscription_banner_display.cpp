// The pass among the store's sections: what it costs, and whether the player has it.
#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/store/subscriptions/subscription_offer_manager.h"
#include "ids/product_id.h"
#include "loc_ids/store.h"

namespace Zorv::Purchasing {

using Localization::LocalizationManager;

// Keeps no state of its own about the offer: each event and each enabling leads to UpdateDisplay,
// which works out the whole banner afresh. The order in which the events arrive therefore doesn't
// matter.
class SubscriptionBannerDisplay : public engine::Component {
  using Self = SubscriptionBannerDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("subscriptionBaseId", &Self::subscriptionBaseId)
        .Field("freeTrialAvailableHolder", &Self::freeTrialAvailableHolder)
        .Field("priceHolder", &Self::priceHolder)
        .Field("regularDisplay", &Self::regularDisplay)
        .Field("activeDisplay", &Self::activeDisplay)
        .Field("offerAvailableIndicator", &Self::offerAvailableIndicator)
        .Field("priceFromLabel", &Self::priceFromLabel);
  }

 private:
  void WhenStarted() override {
    PurchasingManager::SubscriptionStateChangedAction() += {this, &Self::UpdateDisplay};
    // The price text is localised, so it has to be built again for a new language. The lambda
    // drops the language argument, which UpdateDisplay has no use for.
    Localization::LocalizationLanguageManager::LanguageChangedAction() +=
        {this, [this](const std::string&) { UpdateDisplay(); }};
    // What is on offer may depend on what was just seen of it, on a screen in front of this one.
    for (const SubscriptionOfferGroup& group : SubscriptionOfferManager::Settings().subscriptionOfferGroups) {
      for (const SubscriptionOfferConditional& offer : group.subOffers) {
        // An offer that is always available doesn't hang on its condition, so there is no change
        // to wait for.
        if (offer.alwaysAvailable) continue;
        Conditions::ConditionManager::SubscribeToConditionEnableStateChange(
            offer.offerConditionId, {this, &SubscriptionBannerDisplay::UpdateDisplay});
      }
    }
  }
  // Draws the banner as soon as it is enabled, so that the first picture doesn't have to wait for
  // an event.
  void WhenEnabled() override { UpdateDisplay(); }

  // Ownership decides first. For an owner the active display is on, and nothing is treated as for
  // sale, whatever the offer says.
  void UpdateDisplay() {
    const bool isActive = SubscriptionOfferManager::TryGetOwnedProduct(subscriptionBaseId).has_value();
    activeDisplay->SetActive(isActive);
    regularDisplay->SetActive(!isActive);

    const auto offer = SubscriptionOfferManager::TryGetOfferFromProductId(subscriptionBaseId);
    // Also guards the next statement: the cheapest product is asked for only when the offer exists
    // and has valid infos. Otherwise an empty price info takes its place, and the lines below need
    // no second branch.
    const bool isForSale = !isActive && offer && offer->HasValidSubscriptionInfos();
    const SubscriptionPriceInfo price =
        isForSale ? offer->GetLeastValuableProductInfo().PriceInfo : SubscriptionPriceInfo{};
    // A free trial outranks the rest. With a trial and a discount only the trial holder shows;
    // with a discount alone both the indicator and the price show; with neither, just the price.
    freeTrialAvailableHolder->SetActive(price.hasFreeTrial);
    offerAvailableIndicator->SetActive(price.hasIntroductoryDiscount && !price.hasFreeTrial);
    priceHolder->SetActive(isForSale && !price.hasFreeTrial);
    // The label is filled even while its holder is hidden. An introductory price goes before the
    // regular one.
    priceFromLabel->SetText(
        engine::Replace(LocalizationManager::GetText(LocIdsStore::QuickbuyDavizedepassSplitButtonFrom),
                        LocalizationManager::DefaultReplaceString,
                        price.hasIntroductoryDiscount ? price.introductoryPrice : price.regularPrice));
  }

  // Used for both lookups, the owned product and the offer, so the two halves of the banner speak
  // of the same subscription.
  ProductId subscriptionBaseId;
  engine::Ref<engine::Object> freeTrialAvailableHolder;
  engine::Ref<engine::Object> priceHolder;
  engine::Ref<engine::Object> regularDisplay;  // Border and background, for who hasn't got it,
  engine::Ref<engine::Object> activeDisplay;   // and for who has.
  engine::Ref<engine::Object> offerAvailableIndicator;
  engine::Ref<engine::Label> priceFromLabel;
};
static const engine::Registered<SubscriptionBannerDisplay> registered;

}  // namespace Zorv::Purchasing
