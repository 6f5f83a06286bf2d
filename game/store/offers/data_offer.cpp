/*
 * Answers what a timed offer grants, what it sells, whether to show it and which former price
 * belongs beside it. The answers are worked out on each call from the table row, the remote
 * overrides and the purchasing managers, and none of them changes the row. For subscriptions,
 * IsOfUse builds on TryGetSubscriptionOfferInfo, so an offer for which no plans are found is of no
 * use either. The checks of the rows and the descriptions of the tables stand at the end.
 */
#include "game/store/offers/data_offer.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/data/store/data_rules.h"
#include "game/data/store/rows_of.h"
#include "game/purchasing/multiplied_purchase_price_label.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/save/saved.h"
#include "game/store/subscriptions/subscription_groups_manager.h"
#include "game/store/subscriptions/subscription_offer_manager.h"

namespace Data {

using Gameplay::Castle::CastleReward;
using Zorv::Purchasing::PurchasingManager;
using Zorv::Purchasing::SubscriptionOfferInfo;

std::optional<CastleReward> OfferRewardOverride::GetReward() const {
  if (reward.empty()) return std::nullopt;
  return Gameplay::Castle::CastleDataAccessor::TryGenerateCastleReward(reward, static_cast<float>(count));
}

std::vector<CastleReward> DataOffer::Rewards() const {
  // A copy, so that the overrides don't get into the table's own row.
  std::vector<CastleReward> granted = rewards;
  const auto overrides = remoteRewardOverrides.Value();
  // Overrides replace but never add or remove. Of five overrides for three rewards the last two
  // are ignored, and a single one leaves the second and third reward alone. Without overrides the
  // loop ends before their size is asked.
  for (std::size_t place = 0; overrides && place < std::min(granted.size(), overrides->size()); ++place) {
    // An entry that gives no reward keeps the offer's own, so an empty one can skip a place.
    if (const auto replacement = (*overrides)[place].GetReward()) granted[place] = *replacement;
  }
  return granted;
}

// A remote table may have its other plans only in the group, or only in the offer.
bool DataOffer::Sells(std::string_view productId) const {
  using Groups = Zorv::Purchasing::SubscriptionGroupsManager;
  using Offers = Zorv::Purchasing::SubscriptionOfferManager;
  // Anything but a subscription sells exactly its own product. The offer's own plan needs no
  // lookup either.
  if (!isSubscriptionPurchase || purchaseId == productId) return purchaseId == productId;
  // First from the offer's side: is the product in the same group as the offer's plan?
  const auto plans = Groups::TryGetAllProductsInGroupContainingProductId(purchaseId);
  if (plans && std::ranges::count(*plans, productId) > 0) return true;
  // Then from the product's side: is this offer among those listed with it? Here the offer goes by
  // its purchase id.
  return std::ranges::count(Offers::Settings().OffersWith(productId), purchaseId.Value(),
                            &Zorv::Purchasing::SubscriptionOffer::OfferId) > 0;
}

bool DataOffer::IsOfUse() const {
  using Offers = Zorv::Purchasing::SubscriptionOfferManager;
  // Comes before HasProduct, whose no means something only once there is a catalogue to look in.
  if (!PurchasingManager::HasProductInfo()) return true;
  if (!PurchasingManager::HasProduct(purchaseId) || PurchasingManager::Owns(purchaseId)) return false;
  // The remote table may have left its plans out, or the app store asks this player the full price for them.
  if (isSubscriptionPurchase && !TryGetSubscriptionOfferInfo()) return false;
  // Owns has asked for this very plan. Here the player may hold another plan of the same
  // subscription.
  if (isSubscriptionPurchase && Offers::TryGetOwnedProduct(purchaseId)) return false;
  // The table pairs products with offer types. One owned product that is paired with this type is
  // enough to make the offer useless.
  return std::ranges::none_of(Zorv::Data::RowsOf<DataAssetOfferClearOnPurchase>(), [this](const auto& row) {
    return row.offerType == offerType && PurchasingManager::Owns(row.ProductId());
  });
}

// Whether the offer still runs doesn't matter: its last chance sells the same.
std::optional<SubscriptionOfferInfo> DataOffer::TryGetSubscriptionOfferInfo() const {
  using Offers = Zorv::Purchasing::SubscriptionOfferManager;
  // Anything that is no subscription gets no group and so leaves with nothing in the next line.
  const auto group = isSubscriptionPurchase ? Offers::TryGetOfferGroupFromProductId(purchaseId) : std::nullopt;
  if (!group) return std::nullopt;
  const auto plans = Offers::GetAllSubscriptionInfosFromOffer(*group, purchaseId.Value());
  auto reduced = plans;
  std::erase_if(reduced, [](const auto& plan) { return !plan.PriceInfo.HasFreeOrIntroPeriod(); });
  // If one of three plans begins with a free or cheaper period, that one alone is sold, and the
  // two at full price are left out.
  if (!reduced.empty()) return SubscriptionOfferInfo{reduced};
  // From here on no plan begins for less. Without gifts, or without any plans, the group's special
  // offer takes over. Looking at the row's own rewards is enough, as the overrides never change
  // how many there are.
  if (rewards.empty() || plans.empty()) return Offers::TryGetSpecialOffer(*group);
  // The gifts make the offer worth having, so its plans are sold at the full price.
  return SubscriptionOfferInfo{plans};
}

std::optional<std::string> DataOffer::TryGetOriginalPrice() const {
  // A subscription's regular price comes from the catalogue and needs no discount flag. If the
  // catalogue doesn't know the plan, the rules for other products below decide.
  if (isSubscriptionPurchase) {
    if (const auto info = Zorv::Purchasing::SubscriptionCatalogue::TryGetInfo(purchaseId))
      return info->PriceInfo.regularPrice;
  }
  if (!useDiscountPrice) return std::nullopt;
  // The other product's price is taken as it is, and the multiplier plays no part.
  if (useExistingPurchaseId) return PurchasingManager::GetLocalizedPrice(originalPurchaseId.Value());
  const std::string price =
      Game::UI::MultipliedPurchasePriceLabel::GetMultipliedValue(purchaseId.Value(), originalMultiplier);
  // The store may write it in a way that can't be multiplied. Nothing is struck through beside itself.
  if (price == PurchasingManager::GetLocalizedPrice(purchaseId.Value())) return std::nullopt;
  return price;
}

void DataAssetOffers::CheckRow(const DataOffer& offer) const {
  // Whoever asks for the current offer takes None for no offer at all, so a row of that type
  // couldn't be told from having none.
  Zorv::Data::Require(offer.offerType != OfferType::None, "an offer has a type");
  Zorv::Data::Require(!offer.PurchaseId().empty(), "an offer has a product");
  Zorv::Data::Require(!offer.TriggerCondition().empty(), "an offer has a condition that triggers it");
}

void OfferRewardOverride::Describe(engine::TypeOf<OfferRewardOverride>& type) {
  type.Field("reward", &OfferRewardOverride::reward).Field("count", &OfferRewardOverride::count);
}

void DataOffer::Describe(engine::TypeOf<DataOffer>& type) {
  type.Field("offerType", &DataOffer::offerType)
      .Field("rewards", &DataOffer::rewards)
      .Field("triggerCondition", &DataOffer::triggerCondition)
      .Field("stayActiveOnceTriggered", &DataOffer::stayActiveOnceTriggered)
      .Field("purchaseId", &DataOffer::purchaseId)
      .Field("isSubscriptionPurchase", &DataOffer::isSubscriptionPurchase)
      .Field("useDiscountPrice", &DataOffer::useDiscountPrice)
      .Field("useExistingPurchaseId", &DataOffer::useExistingPurchaseId)
      .Field("originalPurchaseId", &DataOffer::originalPurchaseId)
      .Field("originalMultiplier", &DataOffer::originalMultiplier)
      .Field("remoteRewardOverrides", &DataOffer::remoteRewardOverrides);
}

void DataOfferClearOnPurchase::Describe(engine::TypeOf<DataOfferClearOnPurchase>& type) {
  type.Field("productId", &DataOfferClearOnPurchase::productId)
      .Field("offerType", &DataOfferClearOnPurchase::offerType);
}

static const engine::Registered<DataAssetOffers> offers;
static const engine::Registered<DataAssetActiveOffers> activeOffers;
static const engine::Registered<DataAssetOfferClearOnPurchase> offersClearedOnPurchase;

}  // namespace Data
