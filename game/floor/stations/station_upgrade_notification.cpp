#include "game/floor/stations/station_upgrade_notification.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Gameplay {

using namespace Economy;

void StationUpgradeNotification::Initialise(int productIndex) {
  itemId = productIndex;
  Refresh();
}

void StationUpgradeNotification::WhenStarted() {
  CurrencyWallet::CurrencyUpdatedAction() += {this, &StationUpgradeNotification::Refresh};
  // The price may be paid before the level is added.
  UpgradeManager::ProductUpgraded() += {this, &StationUpgradeNotification::Refresh};
}

void StationUpgradeNotification::Refresh() {
  // A completed stage's floor still stands when the tables are the next stage's, which may have fewer products.
  if (itemId >= CurrentLevelPropertiesAccessor::GetCurrentStageProductCount()) return;
  const int level = UpgradeManager::GetProductUpgradeLevel(itemId);
  const double balance = CurrencyWallet::Coins().CurrentAmount();
  notificationVisual->SetActive(!CurrentLevelPropertiesAccessor::GetIsMaxLevel(itemId, level) &&
                                balance >= CurrentLevelPropertiesAccessor::GetProductUpgradeCost(itemId, level + 1));
}

void StationUpgradeNotification::Describe(engine::TypeOf<StationUpgradeNotification>& type) {
  type.Base<engine::Component>().Field("notificationVisual", &StationUpgradeNotification::notificationVisual);
}
static const engine::Registered<StationUpgradeNotification> registered;

}  // namespace Gameplay
