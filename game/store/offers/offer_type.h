// The timed offers of the store.
#pragma once

namespace Data {

enum class OfferType {
  None,
  SubscriptionOffer,
  ReSubscriptionOffer,
  GemOffer1,
  GemOffer2,
  CosmeticOffer,
  PermanentSpeedUp,
  StarterPack,
  SubscriptionStarterPack,
};

}  // namespace Data
