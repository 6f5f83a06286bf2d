// The coins with which a stage begins.
#include "engine/loop/hooks.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Gameplay::Stages {
namespace {

using Economy::CurrencyWallet;
using Stage = Economy::CurrentLevelPropertiesAccessor;

// The coins that a stage earned stay behind in it.
struct SoftCurrencyClearOnStageChange {
  static void Initialise() { StageManager::OnStageChanged() += &Clear; }
  static void Clear() { CurrencyWallet::Coins().SetCurrency(Stage::GetStageStartingSoftCurrency()); }
};
const engine::StartupHook clearHook(&SoftCurrencyClearOnStageChange::Initialise);

// Without a first generator nothing would ever be earned, and a prize can buy a miner before it.
struct SoftCurrencyCannotAffordFirstUpgradeHandler {
  static void Initialise() {
    // Late, so that a new wallet has its starting amount by then.
    Zorv::Lifecycle::SceneLoader::LateLoadedFirstValidSceneAction() += &TopUp;
    CurrencyWallet::Coins().OnRemovedCurrency() += [](double) { TopUp(); };
  }

  static void TopUp() {
    if (!Economy::UpgradeManager::IsMineEmpty()) return;
    const double cost =
        Stage::GetProductUpgradeCost(0, 1);  // What the panel asks: the price of the level to be reached.
    if (CurrencyWallet::Coins().CurrentAmount() < cost) CurrencyWallet::Coins().AddCurrency(cost, {""});
  }
};
const engine::StartupHook topUpHook(&SoftCurrencyCannotAffordFirstUpgradeHandler::Initialise);

}  // namespace
}  // namespace Gameplay::Stages
