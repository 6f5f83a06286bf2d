/*
 * Ties the store's products to what they grant. At startup it registers three functions with
 * PaidGoods: one lists the product ids, one tells the goods of a product, and one hands over a
 * payment. The last two look for a bundle first and for an offer only if there is none, so both
 * read an id the same way. What is handed over is what the payment holds, not what the tables say
 * at that moment.
 */
#include "game/store/items/sold_goods.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/scene/scenes.h"
#include "engine/types/enums.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/data/store/rows_of.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/paid_goods.h"
#include "game/store/items/daily_bundle_purchase_offer_handler.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_manager.h"
#include "game/store/offers/offer_screen.h"
#include "game/store/subscriptions/subscription_groups_manager.h"
#include "game/store/subscriptions/subscription_offer_manager.h"

namespace Gameplay::Offers {

using Data::BundleType;
using Data::DataStoreBundle;
using Zorv::Purchasing::SubscriptionGroupsManager;
using Zorv::Purchasing::SubscriptionOfferManager;

// The scene is searched for a handler only if there is a pack among the rewards. One pack is
// opened per call, however many were granted, and a scene without a handler gives false.
bool SoldGoods::OpenWonPack(const std::vector<Castle::CastleReward>& granted) {
  const bool hasPack = std::ranges::any_of(granted, &Castle::CastleReward::IsCosmeticPack);
  auto* packs = hasPack ? engine::Scenes::Get<Cosmetics::CosmeticPackHandler>() : nullptr;
  if (packs) packs->OpenNextPack();
  return packs != nullptr;
}

bool SoldGoods::IsOfUse(const DataStoreBundle& bundle) {
  // A bundle without coins passes at once. A single coin reward among its items makes the whole
  // bundle depend on the condition.
  return std::ranges::count(bundle.items, Castle::CastleRewardType::reward_sc, &Castle::CastleReward::RewardType) ==
             0 ||
         Zorv::Conditions::ConditionManager::IsConditionEnabled(kCoinsAreOfUse);
}

const DataStoreBundle* SoldGoods::FindBundle(std::string_view productId) {
  for (const BundleType type : engine::EnumValues<BundleType>()) {
    const auto& bundles = Data::DataAssetStoreBundles::BundlesOf(type);
    const auto bundle = std::ranges::find(bundles, productId, &DataStoreBundle::purchaseId);
    // The pointer leads into the table's own row, not to a copy. GrantBundle relies on this when
    // it compares addresses. If two kinds had the same product, the kind that is searched first
    // would win.
    if (bundle != bundles.end()) return &*bundle;
  }
  return nullptr;
}

// Offers of a subscription may have a plan in common. It is then bought from the one that runs, or else by itself.
static const Data::DataOffer* FindOffer(const std::string& productId) {
  const Data::DataOffer* running = OfferManager::TryGetOfferData(OfferManager::OfferForSale());
  // The running offer goes first, so that a plan it shares with other offers is credited to it.
  if (running && running->Sells(productId)) return running;
  // With two offers that hold the plan and neither of them running, nothing tells which one was
  // meant, so the plan counts as bought without an offer. With one or none, the table search below
  // decides.
  if (SubscriptionOfferManager::Settings().OffersWith(productId).size() > 1) return nullptr;
  const auto offers = Zorv::Data::RowsOf<Data::DataAssetOffers>();
  const auto offer = std::ranges::find_if(offers, [&](const auto& row) { return row.Sells(productId); });
  return offer == offers.end() ? nullptr : &*offer;
}

static std::vector<Castle::CastleReward> GoodsOf(const std::string& productId) {
  // The list is empty for a product that is neither a bundle nor in an offer, such as a plan that
  // is bought by itself.
  if (const DataStoreBundle* bundle = SoldGoods::FindBundle(productId)) return bundle->items;
  const Data::DataOffer* offer = FindOffer(productId);
  return offer ? offer->Rewards() : std::vector<Castle::CastleReward>();
}

static void GrantBundle(const DataStoreBundle& bundle, const Castle::PaidGoods::Payment& payment) {
  Castle::CastleRewardManager::Instance()->Reward(payment.goods, {"iap_purchase", bundle.bundleId});
  // Bundles of two kinds may have the same bundleId. Comparing addresses makes sure that this very
  // row is the daily one, so a namesake of another kind does not use up the day's purchase.
  if (Data::DataAssetStoreBundles::Find(BundleType::Daily, bundle.bundleId) == &bundle) {
    // The day of the payment counts, not the day of this call. One that is settled a day late
    // leaves today's bundle for sale.
    DailyBundlePurchaseOfferHandler::OnPurchase(payment.Day());
  }
  SoldGoods::OnBundlePurchased().RaiseGuarded(&bundle);
}

// The offer may be null. The goods are then still granted, with "offers" as the only reason, and
// no offer is marked as purchased.
static void GrantOffer(const Data::DataOffer* offer, const Castle::PaidGoods::Payment& payment) {
  std::vector<std::string> reason{"offers"};
  // A plan's offer may be over, and then only the payment tells of its gifts.
  if (offer) {
    OfferManager::PurchaseOffer(offer->offerType);
    reason.push_back(OfferScreen::ToSnakeCase(engine::EnumName(offer->offerType)));
  }
  Castle::CastleRewardManager::Instance()->Reward(payment.goods, reason);
}

static void Grant(const std::string& productId, const Castle::PaidGoods::Payment& payment) {
  const DataStoreBundle* bundle = SoldGoods::FindBundle(productId);
  // Same order as in GoodsOf, so a product that has a bundle is never treated as an offer here.
  bundle ? GrantBundle(*bundle, payment) : GrantOffer(FindOffer(productId), payment);
}

// Gathers the ids from five sources: the two fixed products, the plans of the subscription groups,
// the plans of the subscription offers, the offers, and the bundles of each kind. A product from a
// new source has to be added here to be in the list that PaidGoods is given.
static std::vector<std::string> ProductsOfTheStore() {
  // Owning these two is all that they stand for, and likewise most subscriptions.
  std::vector<std::string> products{"com.quillworks.profitboost", "com.quillworks.removeads"};
  for (const std::string& group : SubscriptionGroupsManager::GetAllGroupIds()) {
    const auto plans = SubscriptionGroupsManager::GetAllProductsInGroup(group, /*includeVariants=*/false);
    products.insert(products.end(), plans.begin(), plans.end());
  }
  // A remote table may name these alone.
  for (const auto& group : SubscriptionOfferManager::Settings().subscriptionOfferGroups) {
    const std::vector<std::string> plans = group.ProductIds();
    products.insert(products.end(), plans.begin(), plans.end());
  }
  for (const Data::DataOffer& offer : Zorv::Data::RowsOf<Data::DataAssetOffers>())
    products.push_back(offer.PurchaseId());
  for (const BundleType type : engine::EnumValues<BundleType>()) {
    for (const DataStoreBundle& bundle : Data::DataAssetStoreBundles::BundlesOf(type)) {
      products.push_back(bundle.purchaseId);
    }
  }
  return products;
}
static const engine::StartupHook hook([] { Castle::PaidGoods::Add(&ProductsOfTheStore, &GoodsOf, &Grant); });

}  // namespace Gameplay::Offers
