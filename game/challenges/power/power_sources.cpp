// All that raises the player's profit, as the power rating counts it.
#include "engine/types/describe.h"
#include "game/challenges/power/base_power_feedback_calculation_module.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/boosts/profit_boosts.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/worn_buffs.h"

namespace Gameplay::PowerFeedback {
namespace {

using Cosmetics::CosmeticManager;
using Economy::GlobalBuffManager;

// Reads the factor that one named source holds in the buff on all profit, so the name must be the
// one under which that buff is applied.
double ProfitFrom(std::string_view source) {
  return GlobalBuffManager::GetBuffFromSource(Economy::BuffID::BuffAllProfit, source);
}

// Reads its power from the wardrobe instead of a single buff source, which is why it listens to
// wardrobe events and not to the buff manager.
class CosmeticsPowerFeedbackCalculationModule : public BasePowerFeedbackCalculationModule {
 public:
  PowerFeedbackSource PowerSource() const override { return PowerFeedbackSource::Cosmetics; }
  double CurrentPower() const override { return CosmeticManager::GetPlayerTotalProfitBuffValue(); }
  // The wardrobe sums up gains, and power is a factor.
  double MaxPossiblePower() const override { return 1 + CosmeticManager::GetMaxPossibleAllProfitMult(); }
  void Initialise(const engine::Action<>& onPowerUpdated) override {
    // This event carries an item and a number, while the callback takes nothing, so a lambda drops
    // them. It keeps its own copy of the callback, because the reference passed in need not
    // outlive this call.
    CosmeticManager::OnItemLevelUp() += [onPowerUpdated](const std::string&, int) { onPowerUpdated(); };
    CosmeticManager::OnEquippedItemsChanged() += onPowerUpdated;
    CosmeticManager::OnInventoryUpdated() += onPowerUpdated;
    // What a pack held counts only after that.
    Cosmetics::WornBuffs::OnChanged() += onPowerUpdated;
  }

  static void Describe(engine::TypeOf<CosmeticsPowerFeedbackCalculationModule>& type) {
    type.Base<BasePowerFeedbackCalculationModule>();
  }
};
const engine::Registered<CosmeticsPowerFeedbackCalculationModule> cosmeticsPower;

// Boosts pass, so they never count as power that the player could have.
class BoosterPowerFeedbackCalculationModule : public BasePowerFeedbackCalculationModule {
 public:
  PowerFeedbackSource PowerSource() const override { return PowerFeedbackSource::Boosters; }
  double CurrentPower() const override { return Economy::ProfitOfTimedBoosts(); }
  // One is the neutral factor in a product. With a boost of 2 running, the current power is 2
  // while this stays 1, so the current value can exceed the possible one.
  double MaxPossiblePower() const override { return 1; }
  void Initialise(const engine::Action<>& onPowerUpdated) override {
    GlobalBuffManager::OnBuffsModified() += onPowerUpdated;
  }

  static void Describe(engine::TypeOf<BoosterPowerFeedbackCalculationModule>& type) {
    type.Base<BasePowerFeedbackCalculationModule>();
  }
};
const engine::Registered<BoosterPowerFeedbackCalculationModule> boosterPower;

// For power that lies in one source of the buff on all profit.
template <class Module, PowerFeedbackSource source>
class LastingPower : public BasePowerFeedbackCalculationModule {
 public:
  PowerFeedbackSource PowerSource() const override { return source; }
  // Module is the deriving struct, which is still incomplete where it names this base. Its
  // BuffSource is looked up only when this body is instantiated, so the constant can stand in the
  // derived struct.
  double CurrentPower() const override { return ProfitFrom(Module::BuffSource); }
  // Such a source reports no room to grow: a factor of 1.5 is both its current and its greatest
  // power.
  double MaxPossiblePower() const override { return CurrentPower(); }
  void Initialise(const engine::Action<>& onPowerUpdated) override {
    // The handler does not ask which source changed, so a change to another buff calls back as
    // well.
    GlobalBuffManager::OnBuffsModified() += onPowerUpdated;
  }

  // Takes the type of the deriving struct, so that each one is described under its own type though
  // none writes a Describe of its own.
  static void Describe(engine::TypeOf<Module>& type) { type.template Base<BasePowerFeedbackCalculationModule>(); }
};

struct MineProgressionPowerFeedbackSource
    : LastingPower<MineProgressionPowerFeedbackSource, PowerFeedbackSource::MineLevel> {
  static constexpr std::string_view BuffSource = "mineProgression";
};
const engine::Registered<MineProgressionPowerFeedbackSource> minePower;

struct ArtifactsPowerFeedbackCalculationModule
    : LastingPower<ArtifactsPowerFeedbackCalculationModule, PowerFeedbackSource::Artifacts> {
  // The source's name differs from the struct's, and the lookup goes by this string alone.
  static constexpr std::string_view BuffSource = "IncomeSpell";
};
const engine::Registered<ArtifactsPowerFeedbackCalculationModule> spellPower;

struct ProfitBoostPowerFeedbackCalculationModule
    : LastingPower<ProfitBoostPowerFeedbackCalculationModule, PowerFeedbackSource::ProfitBoost> {
  static constexpr std::string_view BuffSource = "PermanentBoost";
};
const engine::Registered<ProfitBoostPowerFeedbackCalculationModule> profitBoostPower;

struct CashOutPowerFeedbackCalculationModule
    : LastingPower<CashOutPowerFeedbackCalculationModule, PowerFeedbackSource::CashOut> {
  static constexpr std::string_view BuffSource = "WalletConnected";
};
const engine::Registered<CashOutPowerFeedbackCalculationModule> cashOutPower;

}  // namespace
}  // namespace Gameplay::PowerFeedback
