// The store's timed offers, of which one at most is current.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/time_span.h"
#include "game/store/offers/offer_type.h"

namespace Data {
struct DataOffer;
}

namespace Gameplay::Offers {

// What else happens when an offer comes and goes. Each class that implements it is a component, and gets one instance
// for the run.
class IOfferAdditionalEffectHandler {
 public:
  virtual ~IOfferAdditionalEffectHandler() = default;
  virtual Data::OfferType OfferType() const = 0;
  virtual void HandlePurchased() = 0;
  virtual void HandleActivate() = 0;
  virtual void HandleExpire() = 0;
};

// An offer is queued when its condition turns on, and the most important of the queue comes once nothing else greets
// the player and the app store's catalogue is there. From its first showing on it runs for some hours on the trusted
// clock, also while the game is closed; unbought, it is shown once more. Until all that is over, no other comes.
class OfferManager {
 public:
  static Data::OfferType CurrentOffer();
  static bool AnyOfferActive();
  // All of it until the offer's screen first opens, which may take days: only then does the time run.
  static engine::TimeSpan TimeRemaining();
  static bool IsTimeRunning();
  // Seconds.
  static float MaxOfferTime();
  // An expired offer that still has its last showing to come. Ten minutes without a turn for it end that, and so does a
  // restart.
  static Data::OfferType LastChanceOffer();
  static void SetLastChanceOffer(Data::OfferType type);
  static void NotifyClearLastChance() { SetLastChanceOffer(Data::OfferType::None); }

  // Those that may become current, the most important first.
  static std::vector<Data::OfferType> ActiveOffers();
  static void AddActiveOfferOption(Data::OfferType type);
  static void RemoveAdditionalOfferOption(Data::OfferType type);
  // Every offer that was ever shown, and ever bought, once each.
  static const std::vector<Data::OfferType>& PreviousOffers();
  static const std::vector<Data::OfferType>& PurchasedOffers();
  // May be none.
  static const Data::DataOffer* TryGetOfferData(Data::OfferType type);
  // The one that runs, or else the one whose last showing is to come.
  static Data::OfferType OfferForSale();
  // The same, if it sells what that product stands for: whoever sells the product leads there, so that one thing has
  // one price. Otherwise none.
  static const Data::DataOffer* TryGetOfferInsteadOf(std::string_view productId);

  static void EnqueueForActivation(Data::OfferType type);
  static void ActivatePriorityOffer();
  static void TryActivateOffer(Data::OfferType type);

  // The three ends of an offer.
  static void ExpireOffer();
  static void ForceClearOffer();  // Without a last chance.
  static void PurchaseOffer(Data::OfferType type);

  static void RequestDisplayCurrentOffer();
  static void RequestDisplayExpiredOffer();
  static void RequestDisplayOfferForSale();

  // With the new current offer, None among them.
  static inline engine::StaticEvent<Data::OfferType> OnSetActiveOffer;
  static inline engine::StaticEvent<Data::OfferType> OnSetOfferExpired;
  // With the offer whose last showing is to come, and with None once it has come.
  static inline engine::StaticEvent<Data::OfferType> OnSetLastChanceOffer;
  // The offer, and whether it is its last chance.
  static inline engine::StaticEvent<Data::OfferType, bool> OnRequestDisplayOffer;
  static inline engine::StaticEvent<engine::TimeSpan> OnSetOfferTimeRemaining;
  // Both when the first scene starts, and the offers ever shown also whenever one is.
  static inline engine::StaticEvent<std::vector<Data::OfferType>> OnSetPreviousOffers;
  static inline engine::StaticEvent<std::vector<Data::OfferType>> OnSetPurchasedOffers;

  static void Initialise();
};

}  // namespace Gameplay::Offers
