/*
 * Decides what the subscription screen shows, from whether the pass is owned and whether there is
 * an offer for it. A redraw clears the cached offer and then takes one of three ways: the owned
 * plan with a change to the other one, the plans for sale, or a notice that there is nothing to
 * sell. The way for sale can also give the place to a running offer or a popup and hide the
 * screen. The cached offer is filled only when plans for sale are drawn, and it later steers the
 * exit button, which may put the trial's terms and a cheaper offer before closing.
 */
#include "game/store/subscriptions/subscription_screen.h"

#include "engine/scene/object.h"
#include "engine/text/long_date.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/log_categories.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_manager.h"
#include "game/store/subscriptions/subscription_free_trial_info_display.h"
#include "game/store/subscriptions/subscription_groups_manager.h"
#include "game/store/subscriptions/subscription_offer_helper.h"
#include "game/store/subscriptions/subscription_offer_manager.h"
#include "game/store/subscriptions/subscription_offer_popup.h"
#include "game/store/subscriptions/subscription_plans.h"
#include "game/ui/screens/on_demand.h"
#include "loc_ids/store.h"

namespace Zorv::Purchasing {

using Gameplay::Offers::OfferManager;
using Localization::LocalizationManager;

constexpr Debugging::CategoryLog<Debugging::PurchasingLogs> kLog(typeid(SubscriptionScreen));

void SubscriptionScreen::WhenStarted() {
  UiScreen::WhenStarted();
  // Bought, ended, or the store's prices have come.
  PurchasingManager::SubscriptionStateChangedAction() += {this, [this] {
                                                            // A hidden screen can skip this, since OnDisplay
                                                            // redraws it anyway. Redrawing it while hidden could
                                                            // open a popup through SetUpDisplay.
                                                            if (IsDisplaying()) RefreshDisplay();
                                                          }};
}

void SubscriptionScreen::OnDisplay() {
  UiScreen::OnDisplay();
  RefreshDisplay();
  // Raised even if RefreshDisplay has just arranged for the screen to be hidden in the next frame.
  OnScreenOpened().Raise();
}

void SubscriptionScreen::RefreshDisplay() {
  // Also resets isShowingFreeTrialInfo, so after a redraw the exit flow starts from its first step
  // again.
  ShowSubscriptionBenefits();
  // ShowAsActive doesn't fill this, so without the reset an offer drawn before a purchase would
  // still steer the exit button after it.
  cachedInfo = {};
  const auto owned = SubscriptionOfferManager::TryGetOwnedProduct(baseProductId);
  const auto offer = SubscriptionOfferManager::TryGetOfferFromProductId(baseProductId);
  activeBottomBar->SetActive(owned.has_value());
  unavailableDisplay->SetActive(!offer);
  plans->Owner().SetActive(offer.has_value());
  yearlyNote->SetActive(!owned && offer && !offer->HasMultipleProducts());
  // Ownership is tested first, because an offer for the pass may be found even for a player who
  // has it.
  if (owned) return ShowAsActive(*owned);
  if (offer) return SetUpDisplay(*offer);
  kLog.Warning("Failed to find subscription info.");
}

// A running offer that sells a subscription goes first, even before a trial. Next comes the popup
// for a reduced price, but only if there is no trial. Otherwise the plans are drawn: a plan with
// both a trial and a reduced price ends up here when no such offer is running.
void SubscriptionScreen::SetUpDisplay(const SubscriptionOfferInfo& offer) {
  const SubscriptionDetailedInfo cheapest = offer.GetLeastValuableProductInfo();
  const auto trial = cheapest.TryGetAvailableFreeTrialInfo();
  const ::Data::DataOffer* running = OfferManager::TryGetOfferData(OfferManager::CurrentOffer());
  const bool isSoldByOffer = running && running->isSubscriptionPurchase;
  const bool isForLess = cheapest.TryGetAvailableIntroductoryInfo().has_value();
  if (isSoldByOffer || (!trial && isForLess)) {
    // On this way cachedInfo stays empty and the product isn't marked as viewed here, since no
    // plans are drawn.
    isSoldByOffer ? OfferManager::RequestDisplayCurrentOffer() : OpenPopup(offer);
    // Not while it is on its way in.
    return Timing::TimeCallbackHandler::CallbackNextFrame({this, [this] { Hide(/*instant=*/true); }});
  }
  // This only fills the box. It stays hidden until ShowFreeTrialInfo is called, by the exit button
  // for one.
  if (trial) freeTrialInfoBox->Setup(trial->TrialPeriod);
  plans->Show(offer, {});
  cachedInfo = offer;
  // TryOfferLowerPrice passes over a special offer whose first product has a BaseProductId marked
  // in this way.
  SubscriptionOfferHelper::SetSubscriptionViewed(cheapest.BaseProductId);
}

// Whoever has a plan may only change to the other: to pay for the same twice would be a mistake.
void SubscriptionScreen::ShowAsActive(const std::string& ownedProductId) {
  // An owned product without a known tier counts as not extended, so the extended plan is offered
  // for it.
  const auto* tier = SubscriptionGroupsManager::TryGetProductTier(ownedProductId);
  const bool isExtended = tier && tier->tierId == SubscriptionTierId::Extended;
  const auto other = SubscriptionGroupsManager::TryGetSubscriptionInfo(
      SubscriptionGroupId::Base, isExtended ? SubscriptionTierId::Regular : SubscriptionTierId::Extended);
  // Replaces what RefreshDisplay set: there the offer decided, here it is whether the other plan
  // was found.
  plans->Owner().SetActive(other.has_value());
  if (other) plans->Show({{*other}}, {});
  ShowPaidPeriod(ownedProductId);
}

// Without a known period the label is hidden, and a later redraw can bring it back.
void SubscriptionScreen::ShowPaidPeriod(const std::string& ownedProductId) const {
  const auto paid = SubscriptionCatalogue::TryGetPaidPeriod(ownedProductId);
  paidUntilLabel->Owner().SetActive(paid.has_value());
  if (!paid) return;
  // The culture follows the game's language, so that the date fits the sentence it is put into.
  const engine::Culture& culture = engine::Culture::Closest(LocalizationManager::CurrentLanguageCode());
  // The day can depend on the time zone: a period that ends on 31 May at 23:30 UTC ends on 1 June
  // for a player two hours ahead.
  const std::string date = engine::FormatLongDate(paid->end.ToLocalTime(), culture);
  paidUntilLabel->SetText(LocalizationManager::GetText(
      paid->renews ? LocIdsStore::DavizedepassRenews : LocIdsStore::DavizedepassEnds, {date}));
}

// There the player may end the pass, or take that back, and sees it here right after.
void SubscriptionScreen::ShowStorePage() {
  SubscriptionCatalogue::ShowStorePage();
  // Unscaled time runs on even while the game's own time is slowed or stopped, so the redraw isn't
  // held up by a pause.
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(0.1, {this, &SubscriptionScreen::RefreshDisplay}, false);
}

// Exactly one of the two boxes is active after a call. The flag tells ExitButtonPressed that the
// terms are already open.
void SubscriptionScreen::SetShowingFreeTrialInfo(bool showing) {
  isShowingFreeTrialInfo = showing;
  freeTrialInfoBox->Owner().SetActive(showing);
  subscriptionBenefitsInfoBox->SetActive(!showing);
}

void SubscriptionScreen::ExitButtonPressed() {
  // Also guards the call of GetLeastValuableProductInfo below, which is made only if cachedInfo
  // holds valid products.
  const bool usesExitFlow = Conditions::ConditionManager::IsConditionEnabled("Subscription_Use_Exit_Flow") &&
                            cachedInfo.HasValidSubscriptionInfos();
  // With a trial, the first press opens its terms and keeps the screen. The second finds them
  // open, goes on to the lower price and hides the screen. Going back to the benefits in between
  // clears the flag, so the next press opens the terms again.
  if (usesExitFlow && cachedInfo.GetLeastValuableProductInfo().PriceInfo.hasFreeTrial && !isShowingFreeTrialInfo) {
    return ShowFreeTrialInfo();
  }
  // The screen closes whether or not a popup was opened.
  if (usesExitFlow) TryOfferLowerPrice();
  Hide(false);
}

void SubscriptionScreen::TryOfferLowerPrice() const {
  const auto offer = SubscriptionOfferManager::TryGetSpecialFromBaseProductId(baseProductId);
  // Must come before front(), which is undefined on an empty list.
  if (!offer || !offer->HasValidSubscriptionInfos()) return;
  const SubscriptionDetailedInfo& first = offer->AvailableSubscriptionDetailedInfos.front();
  // Only the first product is judged: it must have a reduced price and not have been viewed
  // before.
  if (!first.PriceInfo.hasIntroductoryDiscount || SubscriptionOfferHelper::HasViewedSubscription(first.BaseProductId)) {
    return;
  }
  // Marked here, so that leaving the screen again doesn't bring the same popup a second time.
  SubscriptionOfferHelper::SetSubscriptionViewed(first.BaseProductId);
  OpenPopup(*offer);
}

// However the player has come to it, its time runs from now on.
void SubscriptionScreen::OpenPopup(const SubscriptionOfferInfo& offer) const {
  // The timer belongs to the least valuable product, which needn't be the first one that
  // TryOfferLowerPrice has judged.
  SubscriptionOfferHelper::StartOfferTimer(offer.GetLeastValuableProductInfo().BaseProductId);
  offerPopup->Get<SubscriptionOfferPopup>().Setup(offer);
}

// The operations are reached by these names, which is how the private ShowStorePage can be called
// from outside the class.
void SubscriptionScreen::Describe(engine::TypeOf<SubscriptionScreen>& type) {
  using Self = SubscriptionScreen;
  type.Base<UiScreen>()
      .Field("baseProductId", &Self::baseProductId)
      .Field("plans", &Self::plans)
      .Field("activeBottomBar", &Self::activeBottomBar)
      .Field("paidUntilLabel", &Self::paidUntilLabel)
      .Field("unavailableDisplay", &Self::unavailableDisplay)
      .Field("yearlyNote", &Self::yearlyNote)
      .Field("subscriptionBenefitsInfoBox", &Self::subscriptionBenefitsInfoBox)
      .Field("freeTrialInfoBox", &Self::freeTrialInfoBox)
      .Field("offerPopup", &Self::offerPopup)
      .Operation("ExitButtonPressed", &Self::ExitButtonPressed)
      .Operation("ShowFreeTrialInfo", &Self::ShowFreeTrialInfo)
      .Operation("ShowSubscriptionBenefits", &Self::ShowSubscriptionBenefits)
      .Operation("ShowStorePage", &Self::ShowStorePage);
}
static const engine::Registered<SubscriptionScreen> registered;

}  // namespace Zorv::Purchasing
