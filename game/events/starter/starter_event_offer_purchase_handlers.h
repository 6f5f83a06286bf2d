// What each offer of the first week hands over. They stand with the grants of rewards, so that a payment finds them in
// every scene that can grant.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/events/starter/starter_event_payloads.h"

namespace Game::StarterEvent {

class StarterEventOfferPurchaseHandler : public engine::Component {
 public:
  const std::string& OfferId() const { return offerId; }

  static void Describe(engine::TypeOf<StarterEventOfferPurchaseHandler>& type);

 private:
  // When its offer was paid for.
  virtual void OnPurchase() = 0;

  void WhenCreated() override;  // A payment may come before its scene has started.
  void HandlePurchase(const std::string& purchasedId);

  std::string offerId;
};

class RewardOfferPurchaseHandler : public StarterEventOfferPurchaseHandler {
 public:
  std::vector<Zorv::RewardSystem::RewardInfo> Rewards;

  static void Describe(engine::TypeOf<RewardOfferPurchaseHandler>& type);

 private:
  void OnPurchase() override;

  MarrowfenRewardPurchasingPayloadInjector payloadInjector;
};

}  // namespace Game::StarterEvent
