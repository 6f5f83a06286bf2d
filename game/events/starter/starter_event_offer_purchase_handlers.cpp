/*
 * Hands over the goods once an offer has been paid for. The offers handler raises OnOfferPurchased
 * with an offer's id, each handler compares that with its own, and the one that matches runs its
 * OnPurchase. One kind grants a list of rewards, the other passes the purchase on to the piggy
 * bank.
 */
#include "game/events/starter/starter_event_offer_purchase_handlers.h"

#include "engine/types/describe.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/events/starter/starter_event_offers_handler.h"
#include "game/rewards/requests/reward_manager.h"

namespace Game::StarterEvent {

void StarterEventOfferPurchaseHandler::WhenCreated() {
  StarterEventOffersHandler::OnOfferPurchased() += {this, &StarterEventOfferPurchaseHandler::HandlePurchase};
}

void StarterEventOfferPurchaseHandler::HandlePurchase(const std::string& purchasedId) {
  // Every handler hears of every purchase, so without this check one payment would hand over the
  // goods of all offers.
  if (purchasedId == offerId) OnPurchase();
}

void StarterEventOfferPurchaseHandler::Describe(engine::TypeOf<StarterEventOfferPurchaseHandler>& type) {
  type.Base<engine::Component>().Abstract().Field("offerId", &StarterEventOfferPurchaseHandler::offerId);
}
static const engine::Registered<StarterEventOfferPurchaseHandler> base;

void RewardOfferPurchaseHandler::OnPurchase() {
  // Each reward is a copy, so the payload is added to what is granted now and not to the list,
  // which the panel also shows and a second purchase uses again.
  for (Zorv::RewardSystem::RewardInfo reward : Rewards) {
    payloadInjector.RequestAddPayload(reward, nullptr);
    Zorv::RewardSystem::RewardManager::ApplyReward(reward, {"starter_event_offer", OfferId()});
  }
}

void RewardOfferPurchaseHandler::Describe(engine::TypeOf<RewardOfferPurchaseHandler>& type) {
  type.Base<StarterEventOfferPurchaseHandler>().Field("Rewards", &RewardOfferPurchaseHandler::Rewards);
}
static const engine::Registered<RewardOfferPurchaseHandler> rewards;

class PiggyBankOfferPurchaseHandler : public StarterEventOfferPurchaseHandler {
 public:
  static void Describe(engine::TypeOf<PiggyBankOfferPurchaseHandler>& type) {
    type.Base<StarterEventOfferPurchaseHandler>();
  }

 private:
  void OnPurchase() override { Gameplay::Economy::PiggyBankHandler::HandlePurchase(); }
};
static const engine::Registered<PiggyBankOfferPurchaseHandler> piggyBank;

}  // namespace Game::StarterEvent
