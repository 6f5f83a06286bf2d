// The tables of the timed offers.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/data/remote_config/remote_json.h"
#include "game/data/store/data_asset.h"
#include "game/economy/data/castle_reward.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/purchasing/dropdown_product_id.h"
#include "game/save/values/save_value_of.h"
#include "game/store/offers/offer_type.h"
#include "game/store/subscriptions/subscription_offer_info.h"

namespace Data {

// Another reward in the place of an offer's own.
struct OfferRewardOverride {
  // None for an empty or unknown alias.
  std::optional<Gameplay::Castle::CastleReward> GetReward() const;

  std::string reward;
  int count = 0;

  static void Describe(engine::TypeOf<OfferRewardOverride>& type);
};
using RemoteOfferRewardOverrides = Zorv::RemoteConfig::RemoteJson<std::vector<OfferRewardOverride>>;

struct DataOffer {
  Data::OfferType OfferType() const { return offerType; }
  const std::string& TriggerCondition() const { return triggerCondition; }
  bool StayActiveOnceTriggered() const { return stayActiveOnceTriggered; }
  const std::string& PurchaseId() const { return purchaseId; }
  bool IsSubscriptionPurchase() const { return isSubscriptionPurchase; }

  // With the remote overrides, each in the place of the reward of its own position.
  std::vector<Gameplay::Castle::CastleReward> Rewards() const;
  // Of a subscription it sells all plans, and each stands for the same.
  bool Sells(std::string_view productId) const;
  // Whether somebody might buy it: the app store lists it, and the player has nothing yet of what it sells, by whatever
  // name and on whichever phone it was bought. Without the store's catalogue nobody can tell, and the answer is yes.
  bool IsOfUse() const;
  // Its own plans, and of these the ones that begin for less. An offer without gifts, for a player who begins none of
  // them for less, sells what else the subscription has. None for anything that is no subscription.
  std::optional<Zorv::Purchasing::SubscriptionOfferInfo> TryGetSubscriptionOfferInfo() const;
  // What is struck through beside the price, if anything is.
  std::optional<std::string> TryGetOriginalPrice() const;

  Data::OfferType offerType = OfferType::None;
  std::vector<Gameplay::Castle::CastleReward> rewards;
  Zorv::Conditions::DropdownConditionId triggerCondition;  // Queues the offer each time it turns on.
  bool stayActiveOnceTriggered = true;                     // Otherwise the offer is only shown once.
  Zorv::Purchasing::DropdownProductId purchaseId;
  bool isSubscriptionPurchase = false;
  bool useDiscountPrice = false;
  bool useExistingPurchaseId = false;  // The original price is that of another product, and no multiple of the offer's.
  Zorv::Purchasing::DropdownProductId originalPurchaseId;
  float originalMultiplier = 2;
  RemoteOfferRewardOverrides remoteRewardOverrides{"offer_default_override", std::vector<OfferRewardOverride>{}};

  static void Describe(engine::TypeOf<DataOffer>& type);
};

// A product that ends a running offer, since it sells the same.
struct DataOfferClearOnPurchase {
  const std::string& ProductId() const { return productId; }
  Data::OfferType OfferType() const { return offerType; }

  Zorv::Purchasing::DropdownProductId productId;
  Data::OfferType offerType = OfferType::None;

  static void Describe(engine::TypeOf<DataOfferClearOnPurchase>& type);
};

class DataAssetOffers : public Zorv::Data::DataAsset<DataOffer> {
  void CheckRow(const DataOffer& offer) const override;
};
// Those that may become current, the most important first.
struct DataAssetActiveOffers : Zorv::Data::DataAsset<OfferType> {};
struct DataAssetOfferClearOnPurchase : Zorv::Data::DataAsset<DataOfferClearOnPurchase> {};

using SaveValueOfferType = Zorv::Save::SaveValueOf<OfferType>;
using SaveValueListOffers = Zorv::Save::SaveValueOf<std::vector<OfferType>>;

}  // namespace Data
