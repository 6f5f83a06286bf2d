#include "game/cavern/upgrades/cc_upgrade_handlers.h"

#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/cc_digger_grinder_handler.h"
#include "game/cavern/digger/cc_digger_movement_handler.h"
#include "game/cavern/run/cc_gameplay_handler_timer.h"
#include "game/cavern/upgrades/cc_upgrade_manager.h"
#include "ids/data_ids_digger_upgrade_id.h"

namespace Events::CrystalCavern {

using namespace engine;
using ::Data::DataIdsDiggerUpgradeId;

void CCBaseUpgradeHandler::WhenCreated() {
  if (!CCUpgradeManager::IsUpgradeActive(TargetUpgradeId())) return;
  CCUpgradeManager::OnUpgradeLevelUp() += {this, [this](const std::string& id) {
                                             if (id == TargetUpgradeId()) ProcessUpgrade();
                                           }};
  ProcessUpgrade();
}

double CCBaseUpgradeHandler::Value() const { return CCUpgradeManager::GetCurrentUpgradeValue(TargetUpgradeId()); }

void CCBaseUpgradeHandler::Describe(TypeOf<CCBaseUpgradeHandler>& type) { type.Base<Component>(); }

std::string_view CCUpgradeHandlerFuelTankSize::TargetUpgradeId() const { return DataIdsDiggerUpgradeId::FuelTankSize; }
void CCUpgradeHandlerFuelTankSize::ProcessUpgrade() { gameplayTimer->SetTimeLimit(Value()); }

void CCUpgradeHandlerFuelTankSize::Describe(TypeOf<CCUpgradeHandlerFuelTankSize>& type) {
  type.Base<CCBaseUpgradeHandler>().Field("gameplayTimer", &CCUpgradeHandlerFuelTankSize::gameplayTimer);
}
static const Registered<CCUpgradeHandlerFuelTankSize> registeredTank;

std::string_view CCUpgradeHandlerGrinderPower::TargetUpgradeId() const { return DataIdsDiggerUpgradeId::GrinderPower; }
void CCUpgradeHandlerGrinderPower::ProcessUpgrade() { grinderHandler->SetDps(Value()); }

void CCUpgradeHandlerGrinderPower::Describe(TypeOf<CCUpgradeHandlerGrinderPower>& type) {
  type.Base<CCBaseUpgradeHandler>().Field("grinderHandler", &CCUpgradeHandlerGrinderPower::grinderHandler);
}
static const Registered<CCUpgradeHandlerGrinderPower> registeredPower;

std::string_view CCUpgradeHandlerGrinderSize::TargetUpgradeId() const { return DataIdsDiggerUpgradeId::GrinderSize; }

void CCUpgradeHandlerGrinderSize::ProcessUpgrade() {
  const int size = TruncateToInt(Value());
  for (int i = 0; i < std::ssize(grinderObjects); ++i) grinderObjects[i]->SetActive(i == size);
}

void CCUpgradeHandlerGrinderSize::Describe(TypeOf<CCUpgradeHandlerGrinderSize>& type) {
  type.Base<CCBaseUpgradeHandler>().Field("grinderObjects", &CCUpgradeHandlerGrinderSize::grinderObjects);
}
static const Registered<CCUpgradeHandlerGrinderSize> registeredSize;

std::string_view CCUpgradeHandlerMachineSpeed::TargetUpgradeId() const { return DataIdsDiggerUpgradeId::MachineSpeed; }

void CCUpgradeHandlerMachineSpeed::ProcessUpgrade() {
  const auto level = static_cast<float>(CCUpgradeManager::GetCurrentUpgradeLevel(TargetUpgradeId()));
  const float share = level / static_cast<float>(CCUpgradeManager::GetMaxUpgradeLevel(TargetUpgradeId()));
  movementController->SetMaxSpeed(Value());
  movementController->SetResistanceModifier(Lerp(startResistanceModifier, endResistanceModifier, share));
  movementController->SetMinResistanceSpeedMultiplier(Lerp(startMinResistanceSpeed, endMinResistanceSpeed, share));
}

void CCUpgradeHandlerMachineSpeed::Describe(TypeOf<CCUpgradeHandlerMachineSpeed>& type) {
  type.Base<CCBaseUpgradeHandler>()
      .Field("movementController", &CCUpgradeHandlerMachineSpeed::movementController)
      .Field("startResistanceModifier", &CCUpgradeHandlerMachineSpeed::startResistanceModifier)
      .Field("endResistanceModifier", &CCUpgradeHandlerMachineSpeed::endResistanceModifier)
      .Field("startMinResistanceSpeed", &CCUpgradeHandlerMachineSpeed::startMinResistanceSpeed)
      .Field("endMinResistanceSpeed", &CCUpgradeHandlerMachineSpeed::endMinResistanceSpeed);
}
static const Registered<CCUpgradeHandlerMachineSpeed> registeredSpeed;

}  // namespace Events::CrystalCavern
