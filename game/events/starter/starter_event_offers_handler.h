// The offer of the day in the first week: the first of the day's list that is open and not sold out.
#pragma once

#include "engine/base/event.h"
#include "game/events/starter/starter_event_tables.h"

namespace Game::StarterEvent {

class StarterEventOffersHandler {
 public:
  // None when the day has nothing left to sell.
  static const DataStarterEventOffer* ActiveOffer();
  // Empty without one.
  static std::string ActiveOfferId();
  static bool HasOfferAvailable() { return ActiveOffer() != nullptr; }
  static const DataStarterEventOffer* GetOfferFromId(std::string_view offerId);
  static int GetActiveOfferPurchasesRemaining();

  static void RefreshData();
  // After the price was paid: the purchase handler with the offer's id hands over the goods.
  static void ProcessActiveOfferPurchased();

  static inline engine::StaticEvent<> OnActiveOfferUpdated;
  static inline engine::StaticEvent<std::string> OnOfferPurchased;

  static void Initialize();
};

}  // namespace Game::StarterEvent
