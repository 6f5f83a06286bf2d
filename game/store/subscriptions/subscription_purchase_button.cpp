/*
 * Keeps one plan's button and labels in step with the plan given to Setup, the store's state and
 * the language. Setup stores the plan, and the refresh methods work from that copy, so an event
 * can redraw the button without knowing what it sells. A press goes to PurchasingManager, whose
 * success comes back as an event with a product id, which is compared with the plan before the
 * caller's action runs. The texts take one of two ways: a plan with a free trial, or one with a
 * price to pay at once.
 */
#include "game/store/subscriptions/subscription_purchase_button.h"

#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/purchasing/subscriptions/subscription_text_helper.h"
#include "game/rewards/paid_goods.h"
#include "loc_ids/store.h"

namespace Zorv::Purchasing {

using Localization::LocalizationManager;
using SubscriptionTextHelper::GetReadableSubscriptionPricePhaseDuration;
using Phase = SubscriptionPricePhase;

// The texts aren't drawn here, as they depend on the plan that Setup brings.
void SubscriptionPurchaseButton::WhenStarted() {
  button->OnClick() += {this, &SubscriptionPurchaseButton::Buy};
  PurchasingManager::PurchasingStateChangedAction() += {this, &SubscriptionPurchaseButton::RefreshButton};
  PurchasingManager::PurchaseSucceededAction() += {this, &SubscriptionPurchaseButton::OnPurchased};
  // The event's string isn't needed, because RefreshTexts looks the texts up again through
  // LocalizationManager.
  Localization::LocalizationLanguageManager::LanguageChangedAction() +=
      {this, [this](const std::string&) { RefreshTexts(); }};
  RefreshButton();
}

void SubscriptionPurchaseButton::Setup(const SubscriptionDetailedInfo& info, std::string offeredAt,
                                       engine::Action<> onPurchased) {
  // The fields must be stored before the two refreshes, which take no arguments and read them. A
  // further call replaces plan, origin and action together, so a button can be given another plan.
  cachedInfo = info;
  purchaseOrigin = std::move(offeredAt);
  purchaseAction = std::move(onPurchased);
  RefreshTexts();
  RefreshButton();
}

void SubscriptionPurchaseButton::Buy() const {
  // What is bought is named by ProductId, but the receiver of the goods is found by BaseProductId,
  // the id that OnPurchased compares too.
  PurchasingManager::Purchase(cachedInfo.ProductId, purchaseOrigin,
                              Gameplay::Castle::PaidGoods::ReceiverOf(cachedInfo.BaseProductId));
}

void SubscriptionPurchaseButton::OnPurchased(const std::string& productId) const {
  // The event reaches hidden buttons and those of other plans as well, so both tests are needed. A
  // copy of the action is run, so the action may call Setup on this button and replace
  // purchaseAction while it is still running.
  if (productId == cachedInfo.BaseProductId && Owner().IsActiveInHierarchy()) engine::Action<>{purchaseAction}();
}

void SubscriptionPurchaseButton::RefreshButton() const {
  // IsPurchasing takes no product, so a purchase of another plan blocks this button too.
  button->SetInteractable(PurchasingManager::HasProduct(cachedInfo.ProductId) && !PurchasingManager::IsPurchasing());
}

// A label that isn't set is skipped. An empty text hides the label's object, and the next text
// that isn't empty brings it back, so callers pass "" to hide a label.
static void Show(const engine::Ref<engine::Label>& label, const std::string& text) {
  if (!label) return;
  label->Owner().SetActive(!text.empty());
  label->SetText(text);
}

void SubscriptionPurchaseButton::RefreshTexts() const {
  // The language can change before Setup has been called, when there is no plan to describe.
  if (cachedInfo.ProductId.empty()) return;
  Show(pricePerDayLabel, PricePerDay());
  // With a trial, originalPriceLabel holds the price still to come, which mustn't look crossed
  // out.
  if (originalPriceStrike) originalPriceStrike->SetActive(!cachedInfo.PriceInfo.hasFreeTrial);
  // The trial goes first: a plan with both a trial and a reduced price is shown by ShowTrial.
  cachedInfo.PriceInfo.hasFreeTrial ? ShowTrial() : ShowPrice();
}

// Uses the same labels as ShowPrice for other things: priceLabel invites to start the trial and
// originalPriceLabel tells what is paid afterwards. Both methods must set the same labels, even if
// to "", or a text of the earlier plan would stay after a new Setup.
void SubscriptionPurchaseButton::ShowTrial() const {
  const SubscriptionPriceInfo& prices = cachedInfo.PriceInfo;
  Show(priceLabel, LocalizationManager::GetText(LocIdsStore::DavizedepassTrialStart));
  Show(offerDurationLabel,
       LocalizationManager::GetText(LocIdsStore::DavizedepassTrialDuration,
                                    {GetReadableSubscriptionPricePhaseDuration(prices, Phase::FreeTrial, true)}));
  Show(originalPriceLabel, LaterPrice());
  Show(perPeriodLabel, "");
}

// With a regular price of 4.99 and an introductory one of 1.99, priceLabel shows 1.99 and
// originalPriceLabel 4.99. Without a reduction priceLabel shows 4.99 and originalPriceLabel is
// hidden.
void SubscriptionPurchaseButton::ShowPrice() const {
  const SubscriptionPriceInfo& prices = cachedInfo.PriceInfo;
  const bool isReduced = prices.hasIntroductoryDiscount;
  Show(priceLabel, isReduced ? prices.introductoryPrice : prices.regularPrice);
  Show(originalPriceLabel, isReduced ? prices.regularPrice : "");
  const std::string duration =
      GetReadableSubscriptionPricePhaseDuration(prices, isReduced ? Phase::Introductory : Phase::Regular, true);
  // With a text like "Only for ()" and a duration of "3 months", the label reads "Only for 3
  // months".
  Show(offerDurationLabel, durationLocId.empty()
                               ? duration
                               : engine::Replace(LocalizationManager::GetText(durationLocId),
                                                 LocalizationManager::DefaultReplaceString, duration));
  // A lower price doesn't last.
  Show(perPeriodLabel, isReduced ? LaterPrice()
                                 : LocalizationManager::GetText(
                                       LocIdsStore::DavizedepassPerPeriod,
                                       {GetReadableSubscriptionPricePhaseDuration(prices, Phase::Regular, false)}));
}

// Serves the trial and the reduced price alike, since the regular price follows both.
std::string SubscriptionPurchaseButton::LaterPrice() const {
  return LocalizationManager::GetText(
      LocIdsStore::DavizedepassTrialThen,
      {cachedInfo.PriceInfo.regularPrice,
       GetReadableSubscriptionPricePhaseDuration(cachedInfo.PriceInfo, Phase::Regular, false)});
}

std::string SubscriptionPurchaseButton::PricePerDay() const {
  // The reduced price per day is tried first. If there is no reduction, or it can't be worked out,
  // the regular one is used, and if that fails too, the empty result makes Show hide the label.
  auto price = cachedInfo.PriceInfo.hasIntroductoryDiscount
                   ? SubscriptionTextHelper::TryGetIntroductoryPricePerDay(cachedInfo)
                   : std::nullopt;
  if (!price) price = SubscriptionTextHelper::TryGetRegularPricePerDay(cachedInfo);
  return price ? LocalizationManager::GetText(LocIdsStore::DavizedepassSplitPriceperday, {*price}) : "";
}

// The plan, its origin and the action aren't listed, as Setup brings them while the game runs.
void SubscriptionPurchaseButton::Describe(engine::TypeOf<SubscriptionPurchaseButton>& type) {
  using Self = SubscriptionPurchaseButton;
  type.Base<engine::Component>()
      .Field("button", &Self::button)
      .Field("priceLabel", &Self::priceLabel)
      .Field("originalPriceLabel", &Self::originalPriceLabel)
      .Field("originalPriceStrike", &Self::originalPriceStrike)
      .Field("pricePerDayLabel", &Self::pricePerDayLabel)
      .Field("offerDurationLabel", &Self::offerDurationLabel)
      .Field("perPeriodLabel", &Self::perPeriodLabel)
      .Field("durationLocId", &Self::durationLocId);
}
static const engine::Registered<SubscriptionPurchaseButton> registered;

}  // namespace Zorv::Purchasing
