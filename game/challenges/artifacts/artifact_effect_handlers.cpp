// Every effect that a spell can have.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_effect_handler.h"
#include "game/economy/boosts/temporary_item_handlers.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/income/tip_manager.h"
#include "game/floor/customers/customer_manager.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"
#include "game/floor/stations/item_manager.h"

namespace Gameplay::Artifacts {

using Customers::CustomerManager;
using Economy::GlobalBuffManager;
using Economy::Tips::TipManager;

// Puts the value on without taking an earlier one back. To change an effect that is already on,
// use RefreshValue.
void SingleArtifactEffectHandler::HandleArtifactEffect(double value) {
  cachedValue = value;
  ActivateEffect(value);
}

void SingleArtifactEffectHandler::RefreshValue(double value) {
  DeactivateEffect();
  ActivateEffect(value);
}

void ArtifactEffectHandler::Describe(engine::TypeOf<ArtifactEffectHandler>& type) { type.Base<engine::Component>(); }
void SingleArtifactEffectHandler::Describe(engine::TypeOf<SingleArtifactEffectHandler>& type) {
  type.Base<ArtifactEffectHandler>();
}

namespace {

// Base of the handlers that need nothing of their scene.
template <class Handler>
class PlainEffectHandler : public SingleArtifactEffectHandler {
 public:
  // Handlers inherit this function, and the template argument makes it describe the handler itself
  // instead of this base. A handler with a field to describe needs a Describe of its own, as the
  // later ones have.
  static void Describe(engine::TypeOf<Handler>& type) { type.template Base<SingleArtifactEffectHandler>(); }
};

class IncomeMultiplierEffectHandler : public PlainEffectHandler<IncomeMultiplierEffectHandler> {
  // Applying and removing must pass the same source, or the buff put on here would not be the one
  // taken off.
  static constexpr std::string_view kSource = "IncomeSpell";

  // The value goes to the buff as it is, without the 1 that several handlers below add.
  void ActivateEffect(double value) override {
    GlobalBuffManager::ApplyBuff(Economy::BuffID::BuffAllProfit, kSource, value);
  }
  void DeactivateEffect() override { GlobalBuffManager::RemoveBuff(Economy::BuffID::BuffAllProfit, kSource); }
};
// The class sits in an unnamed namespace, so code elsewhere can reach it only through this
// registration. A new handler needs one too.
const engine::Registered<IncomeMultiplierEffectHandler> incomeMultiplier;

class CheaperGeneratorEffectHandler : public PlainEffectHandler<CheaperGeneratorEffectHandler> {
  void ActivateEffect(double value) override {
    // The cap keeps the discount below the whole price: 0.3 passes unchanged, while 1.2 becomes
    // 0.99. There is no lower bound.
    TemporaryItemUpgradeDiscountHandler::AddGlobalDiscount(std::min(static_cast<float>(value), 0.99f));
  }
  void DeactivateEffect() override { TemporaryItemUpgradeDiscountHandler::RemoveGlobalDiscount(); }
};
const engine::Registered<CheaperGeneratorEffectHandler> cheaperGenerator;

class CustomerPopEffectHandler : public PlainEffectHandler<CustomerPopEffectHandler> {
  // The flag switches the teleport and the value goes along unchanged. Taking it back clears both.
  void ActivateEffect(double value) override { CustomerManager::SetCustomerTeleport(true, static_cast<float>(value)); }
  void DeactivateEffect() override { CustomerManager::SetCustomerTeleport(false, 0); }
};
const engine::Registered<CustomerPopEffectHandler> customerPop;

class CustomerSpawnRateHandler : public PlainEffectHandler<CustomerSpawnRateHandler> {
  // The value is a share on top of the normal rate: 0.25 sets 1.25, and 0 sets 1, which is also
  // what DeactivateEffect sets.
  void ActivateEffect(double value) override { CustomerManager::SetCustomerSpawnRateModifier(1 + value); }
  void DeactivateEffect() override { CustomerManager::SetCustomerSpawnRateModifier(1); }
};
const engine::Registered<CustomerSpawnRateHandler> customerSpawnRate;

class CustomerSpeedEffectHandler : public PlainEffectHandler<CustomerSpeedEffectHandler> {
  // As with the spawn rate, the value is an increase, so 0.5 sets the speed modifier to 1.5.
  void ActivateEffect(double value) override { CustomerManager::SetCustomerSpeedModifier(1 + value); }
  void DeactivateEffect() override { CustomerManager::SetCustomerSpeedModifier(1); }
};
const engine::Registered<CustomerSpeedEffectHandler> customerSpeed;

class MoreTipsEffectHandler : public PlainEffectHandler<MoreTipsEffectHandler> {
  // This is a bonus and not a factor, so nothing is added to the value and the neutral setting is
  // 0 instead of 1.
  void ActivateEffect(double value) override { TipManager::SetBonusTipChance(value); }
  void DeactivateEffect() override { TipManager::SetBonusTipChance(0); }
};
const engine::Registered<MoreTipsEffectHandler> moreTips;

class TipBoostEffectHandler : public PlainEffectHandler<TipBoostEffectHandler> {
  // A factor again: 0.4 multiplies the value of tips by 1.4, and the neutral setting is 1.
  void ActivateEffect(double value) override { TipManager::SetTipValueMultiplier(1 + value); }
  void DeactivateEffect() override { TipManager::SetTipValueMultiplier(1); }
};
const engine::Registered<TipBoostEffectHandler> tipBoost;

// No spell has this one yet, and it does nothing.
class StageStartBoostEffectHandler : public PlainEffectHandler<StageStartBoostEffectHandler> {
  void ActivateEffect(double /*value*/) override {}
  void DeactivateEffect() override {}
};
const engine::Registered<StageStartBoostEffectHandler> stageStartBoost;

class FasterGeneratorEffectHandler : public SingleArtifactEffectHandler {
 public:
  static void Describe(engine::TypeOf<FasterGeneratorEffectHandler>& type) {
    type.Base<SingleArtifactEffectHandler>().Field("itemManager", &FasterGeneratorEffectHandler::itemManager);
  }

 private:
  void ActivateEffect(double value) override {
    // Values above 1 count as 1, so a spell level worth 1.5 gives the same boost as one worth 1.
    TemporaryItemSpeedBoostHandler::AddGlobalSpeedBoost(std::min(static_cast<float>(value), 1.0f));
  }
  void DeactivateEffect() override { TemporaryItemSpeedBoostHandler::RemoveGlobalSpeedBoost(); }

  engine::Ref<ItemManager> itemManager;  // Not needed.
};
const engine::Registered<FasterGeneratorEffectHandler> fasterGenerator;

// Lengthens the boosts in its list. The value is the whole multiplier, not an increase: 2 doubles
// a duration and 1 leaves it alone. A table value meant as a share, such as 0.5, would halve it.
class AdExtendEffectHandler : public SingleArtifactEffectHandler {
 public:
  static void Describe(engine::TypeOf<AdExtendEffectHandler>& type) {
    type.Base<SingleArtifactEffectHandler>().Field("boostHandlers", &AdExtendEffectHandler::boostHandlers);
  }

 private:
  void ActivateEffect(double value) override {
    for (const auto& boost : boostHandlers) {
      // Empty entries in the list are skipped, and the other boosts still get the multiplier.
      if (boost) boost->SetDurationMultiplier(static_cast<float>(value));
    }
  }
  // Goes through the same loop with the neutral multiplier. That is 1 here, because no 1 is added
  // on the way.
  void DeactivateEffect() override { ActivateEffect(1); }

  std::vector<engine::Ref<Economy::TimedBoostHandler>> boostHandlers;
};
const engine::Registered<AdExtendEffectHandler> adExtend;

class InvestorBoosterEffectHandler : public SingleArtifactEffectHandler {
 public:
  static void Describe(engine::TypeOf<InvestorBoosterEffectHandler>& type) {
    type.Base<SingleArtifactEffectHandler>().Field("offerHandler", &InvestorBoosterEffectHandler::offerHandler);
  }

 private:
  void ActivateEffect(double value) override {
    // Without a handler the spell has no effect here. The check also serves DeactivateEffect,
    // which runs while this component is being destroyed.
    if (offerHandler) offerHandler->SetInvestorOfferMultiplier(1 + value);
  }
  // 0 is neutral here, since ActivateEffect turns it into a multiplier of 1. Passing 1 would
  // double the offers.
  void DeactivateEffect() override { ActivateEffect(0); }

  engine::Ref<Economy::InvestorOfferHandler> offerHandler;
};
const engine::Registered<InvestorBoosterEffectHandler> investorBooster;

class OfflineValueBoostEffect : public SingleArtifactEffectHandler {
 public:
  static void Describe(engine::TypeOf<OfflineValueBoostEffect>& type) {
    type.Base<SingleArtifactEffectHandler>().Field("offlineProcessor", &OfflineValueBoostEffect::offlineProcessor);
  }

 private:
  void ActivateEffect(double value) override {
    // The value is an increase: 0.75 makes offline earnings count 1.75 times. Without a processor
    // nothing happens.
    if (offlineProcessor) offlineProcessor->SetOfflineValueMultiplier(1 + value);
  }
  // Gives 1 + 0, the plain multiplier, so the sum in ActivateEffect and this 0 must be changed
  // together.
  void DeactivateEffect() override { ActivateEffect(0); }

  engine::Ref<Economy::OfflineEarningsProcessor> offlineProcessor;
};
const engine::Registered<OfflineValueBoostEffect> offlineValueBoost;

}  // namespace
}  // namespace Gameplay::Artifacts
