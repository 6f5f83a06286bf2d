// The extra miner's spell. He brings it along, and it raises what he and his ghosts earn.
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_effect_handler.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/worker/iap_worker_handler.h"
#include "ids/data_ids_artifact_id.h"
#include "ids/data_ids_hc_purchase_id.h"

namespace Gameplay::Artifacts {
namespace {

using Offers::HardCurrencyPurchaseManager;
using Offers::IAPWorkerHandler;

constexpr auto kSpell = ::Data::DataIdsArtifactID::Norbert_booster;

// From some level on, one of his ghosts works beside him.
class NorbertBoostEffectHandler : public SingleArtifactEffectHandler {
 public:
  static void Describe(engine::TypeOf<NorbertBoostEffectHandler>& type) {
    type.Base<SingleArtifactEffectHandler>().Field("ghostFromLevel", &NorbertBoostEffectHandler::ghostFromLevel);
  }

 private:
  void ActivateEffect(double value) override {
    // The value is a gain on top of normal earnings: 0.5 gives a factor of 1.5. DeactivateEffect
    // goes back to 1.
    IAPWorkerHandler::SetWorkerValueMultiplier(1 + value);
    // The ghost is judged anew at each activation: with the default of 5, level 4 has none and
    // level 5 brings him. The spell must be in the manager's list, as the pointer is used
    // unchecked.
    SetGhost(ArtifactManager::GetArtifact(kSpell)->CurrentLevel() >= ghostFromLevel);
  }
  void DeactivateEffect() override {
    IAPWorkerHandler::SetWorkerValueMultiplier(1);
    SetGhost(false);
  }
  void SetGhost(bool isWanted) {
    // Stores the new wish and compares it with the old one. Repeated activations therefore add one
    // ghost, not several, and one is removed only if this handler had added it.
    if (std::exchange(hasGhost, isWanted) == isWanted) return;
    isWanted ? IAPWorkerHandler::AddGhostWorker() : IAPWorkerHandler::RemoveGhostWorker();
  }

  int ghostFromLevel = 5;
  bool hasGhost = false;
};
const engine::Registered<NorbertBoostEffectHandler> norbertBoost;

// Met while the item is owned, or while it isn't.
class RequireHardCurrencyPurchaseCondition : public Zorv::Conditions::AbstractConditionalHandler {
 public:
  bool ConditionMet() const override {
    // A requiredState of false turns the test round: it is then met while the item is not owned.
    return HardCurrencyPurchaseManager::HasPurchase(purchaseId.Value()) == requiredState;
  }

  static void Describe(engine::TypeOf<RequireHardCurrencyPurchaseCondition>& type) {
    type.Base<AbstractConditionalHandler>()
        .Field("purchaseId", &RequireHardCurrencyPurchaseCondition::purchaseId)
        .Field("requiredState", &RequireHardCurrencyPurchaseCondition::requiredState);
  }

 private:
  void WhenCreated() override {
    // The bought item's id is ignored, since ConditionMet asks for the ownership again.
    HardCurrencyPurchaseManager::OnPurchaseAction() += {this, [this](const std::string&) { OnConditionMetChanged(); }};
  }

  ::Data::DataIdsHcPurchaseID purchaseId;
  bool requiredState = true;
};
const engine::Registered<RequireHardCurrencyPurchaseCondition> requirePurchase;

// Does nothing until both the purchase and the spell are there, so either may come first. While
// the worker is owned, each later purchase of any item calls Unlock again.
void GiveSpellToOwner() {
  if (!HardCurrencyPurchaseManager::HasPurchase(::Data::DataIdsHcPurchaseID::ExtraWorker01)) return;
  if (Artifact* spell = ArtifactManager::GetArtifact(kSpell)) spell->Unlock();
}

const engine::StartupHook extraWorkerSpellHook([] {
  // Covers a worker who was bought before this manager came up; the purchase event below covers
  // one bought while it stands.
  ArtifactManager::OnArtifactManagerInitialized() += &GiveSpellToOwner;
  HardCurrencyPurchaseManager::OnPurchaseAction() += [](const std::string& /*itemId*/) { GiveSpellToOwner(); };
});

}  // namespace
}  // namespace Gameplay::Artifacts
