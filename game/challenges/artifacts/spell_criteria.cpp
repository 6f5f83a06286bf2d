// Criteria on the spells that the player has, and could have.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {
namespace {

using Gameplay::Artifacts::Artifact;
using Gameplay::Artifacts::ArtifactManager;
using Gameplay::Economy::CurrencyWallet;

// Away from the mine it stays as it was there.
class CriterionSpellsLearnt : public Criterion {
 public:
  bool IsEnabled() const override { return hasLearnt; }

  static void Describe(engine::TypeOf<CriterionSpellsLearnt>& type) {
    type.Base<Criterion>().Field("count", &CriterionSpellsLearnt::count);
  }

 private:
  // Subscribes without checking, so the criterion stays false until the manager is initialised or
  // a purchase is made.
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    ArtifactManager::OnArtifactManagerInitialized() += {this, &CriterionSpellsLearnt::Check};
    Artifact::OnArtifactPurchaseMade() += {this, &CriterionSpellsLearnt::Check};
  }
  void Check() {
    // Counts afresh each time, so a purchase that is a level-up and not a new spell does no harm.
    // With a count of 2, one unlocked spell isn't enough; a count of 0 is met at the first check.
    hasLearnt = std::ranges::count_if(ArtifactManager::Artifacts(), &Artifact::Unlocked) >= count;
    OnRefreshState();
  }

  int count = 1;
  bool hasLearnt = false;
};
const engine::Registered<CriterionSpellsLearnt> spellsLearnt;

// A level, or the next spell of the book.
class CriterionCanAffordSpell : public Criterion {
 public:
  bool IsEnabled() const override { return canAfford; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    CurrencyWallet::CurrencyUpdatedAction() += {this, &CriterionCanAffordSpell::Check};
    ArtifactManager::OnArtifactManagerInitialized() += {this, &CriterionCanAffordSpell::Check};
  }
  void Check() {
    const double gems = CurrencyWallet::Gems().CurrentAmount();
    const Artifact* next = ArtifactManager::NextToLearn();
    // The next spell is null when there is none to learn, and then only upgrades count. With 60
    // gems, a next spell at 50 is enough; with 40 gems it takes an upgrade that costs 40 or less.
    const bool could = (next && next->UnlockCost() <= gems) ||
                       std::ranges::any_of(ArtifactManager::Artifacts(), [gems](const Artifact* spell) {
                         return spell->CanBeUpgraded() && spell->UpgradeCost() <= gems;
                       });
    // Wallet updates can come often, so the conditions are refreshed only when the answer has
    // changed.
    if (std::exchange(canAfford, could) != could) OnRefreshState();
  }

  bool canAfford = false;
};
const engine::Registered<CriterionCanAffordSpell> canAffordSpell;

}  // namespace
}  // namespace Zorv::Conditions
