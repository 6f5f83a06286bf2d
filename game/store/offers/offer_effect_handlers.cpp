// What else the timed offers do. Most keep themselves from coming back too soon: their conditions read what is noted
// here.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/economy/wallet/piggy_bank_popup.h"
#include "game/save/globals/static_global_data_handler.h"
#include "game/store/offers/offer_manager.h"

namespace Gameplay::Offers {

using Data::OfferType;

class OfferEffectHandler : public engine::Component, public IOfferAdditionalEffectHandler {
 public:
  void HandlePurchased() override {}
  void HandleActivate() override {}
  void HandleExpire() override {}

  template <class Handler>
  static void Describe(engine::TypeOf<Handler>& type) {
    type.template Base<engine::Component>().template Implements<IOfferAdditionalEffectHandler>();
  }
};

// The offer comes back only when a later stage has opened the lock again.
template <OfferType kType>
class OfferLockUntilStage : public OfferEffectHandler {
 public:
  Data::OfferType OfferType() const override { return kType; }
  void HandleActivate() override { StaticGlobalDataHandler::SetSavedBool(engine::EnumName(kType) + "_Lock", true); }
};

// The offer comes back only in a later mine.
template <OfferType kType>
class OfferLockUntilNextMine : public OfferEffectHandler {
 public:
  Data::OfferType OfferType() const override { return kType; }
  void HandleActivate() override {
    StaticGlobalDataHandler::SetSavedInt(engine::EnumName(kType) + "_LastOfferedMine",
                                         Stages::StageManager::CurrentMine());
  }
};

class OfferSubscriptionHandler : public OfferLockUntilStage<OfferType::SubscriptionOffer> {};
class OfferReSubscriptionHandler : public OfferLockUntilStage<OfferType::ReSubscriptionOffer> {};
class OfferGem1Handler : public OfferLockUntilNextMine<OfferType::GemOffer1> {};
class OfferCosmeticsHandler : public OfferLockUntilNextMine<OfferType::CosmeticOffer> {};
class OfferPermanentBonusManager : public OfferLockUntilNextMine<OfferType::PermanentSpeedUp> {};

// Its gems are the piggy bank's.
class OfferGem2Handler : public OfferLockUntilNextMine<OfferType::GemOffer2> {
 public:
  void HandlePurchased() override { Economy::PiggyBankHandler::HandlePurchase(); }

 private:
  void WhenStarted() override { OfferManager::OnRequestDisplayOffer() += {this, &OfferGem2Handler::NoteLook}; }
  // Its screen shows the bank as the bank's own does.
  void NoteLook(Data::OfferType shown, bool /*lastChance*/) {
    if (shown == OfferType()) Economy::PiggyBankPopup::OnOpenedPopup().Raise();
  }
};

static const engine::Registered<OfferSubscriptionHandler> subscription;
static const engine::Registered<OfferReSubscriptionHandler> reSubscription;
static const engine::Registered<OfferGem1Handler> gem1;
static const engine::Registered<OfferGem2Handler> gem2;
static const engine::Registered<OfferCosmeticsHandler> cosmetics;
static const engine::Registered<OfferPermanentBonusManager> permanentBonus;

}  // namespace Gameplay::Offers
