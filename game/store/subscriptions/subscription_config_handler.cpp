/*
 * Turns the switches of a configuration table into active offers. At startup, and at each remote
 * change of the table, every switched offer is added to the OfferManager or removed from it, and
 * then OnSubscriptionConfigUpdated is raised. Listeners can read the switches through
 * GetOfferActive, which looks them up in the table on each call and keeps no copy.
 */
#include "game/store/subscriptions/subscription_config_handler.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/save/serialization/serializable_dictionary.h"
#include "game/store/offers/offer_manager.h"

namespace Data {

struct DataSubscriptionOfferConfig {
  // Both switches must be on: with subscriptionOffersEnabled false, an entry of true still gives
  // false. An id without an entry gives a null pointer and counts as off.
  bool GetSubscriptionOfferEnabled(std::string_view offerId) const {
    const bool* isActive = activeOffers.TryGetValue(std::string(offerId));
    return subscriptionOffersEnabled && isActive && *isActive;
  }

  bool subscriptionOffersEnabled = false;  // Over all others.
  Zorv::Serialization::SerializableDictionary<std::string, bool> activeOffers;

  static void Describe(engine::TypeOf<DataSubscriptionOfferConfig>& type) {
    type.Field("subscriptionOffersEnabled", &DataSubscriptionOfferConfig::subscriptionOffersEnabled)
        .Field("activeOffers", &DataSubscriptionOfferConfig::activeOffers);
  }
};

struct DataAssetSubscriptionOfferConfig : Zorv::Data::DataAssetSingleData<DataSubscriptionOfferConfig> {};
static const engine::Registered<DataAssetSubscriptionOfferConfig> subscriptionOfferConfig;

}  // namespace Data

namespace Gameplay::Offers {

using Data::DataAssetSubscriptionOfferConfig;
using Data::OfferType;
using Zorv::Data::DataAccessor;

// The offers that come and go with a switch.
static constexpr struct {
  std::string_view offerId;
  OfferType type;
} kSwitchedOffers[] = {{"starter_offer", OfferType::SubscriptionOffer},
                       {"resubscription_offer", OfferType::ReSubscriptionOffer}};

// The event comes after the loop, so a listener finds all the offers already switched.
static void ApplySwitches() {
  for (const auto& [offerId, type] : kSwitchedOffers) {
    const bool isOn = SubscriptionConfigHandler::GetOfferActive(offerId);
    // Goes through both offers on each pass, not only those that changed, so an offer whose switch
    // was turned off is withdrawn here.
    isOn ? OfferManager::AddActiveOfferOption(type) : OfferManager::RemoveAdditionalOfferOption(type);
  }
  SubscriptionConfigHandler::OnSubscriptionConfigUpdated().RaiseGuarded();
}

// The first pass runs even without a table. GetOfferActive then answers false for both offers,
// they are removed, and the event is still raised.
void SubscriptionConfigHandler::Initialise() {
  auto* config = DataAccessor::GetData<DataAssetSubscriptionOfferConfig>();
  if (config) config->DetectedRemoteDataChangeAction += &ApplySwitches;
  ApplySwitches();
}
static const engine::StartupHook hook(&SubscriptionConfigHandler::Initialise);

bool SubscriptionConfigHandler::GetOfferActive(std::string_view offerId) {
  const auto* config = DataAccessor::GetData<DataAssetSubscriptionOfferConfig>();
  // The table may be missing, or be there without data, so both are checked before Data() is read.
  return config && config->DataOrNull() && config->Data().GetSubscriptionOfferEnabled(offerId);
}

}  // namespace Gameplay::Offers
