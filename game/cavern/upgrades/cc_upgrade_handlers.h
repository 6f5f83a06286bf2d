// Put the machine's upgrades to work in the cave.
#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace Events::CrystalCavern {

class CCDiggerGrinderHandler;
class CCDiggerMovementHandler;
class CCGameplayHandlerTimer;

// An upgrade that isn't to be had leaves the machine as its scene has it: without a value it would stand still.
class CCBaseUpgradeHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCBaseUpgradeHandler>& type);

 protected:
  virtual std::string_view TargetUpgradeId() const = 0;
  // When the cave opens, and whenever that upgrade gains a level.
  virtual void ProcessUpgrade() = 0;
  double Value() const;

 private:
  void WhenCreated() override;
};

class CCUpgradeHandlerFuelTankSize : public CCBaseUpgradeHandler {
 public:
  static void Describe(engine::TypeOf<CCUpgradeHandlerFuelTankSize>& type);

 private:
  std::string_view TargetUpgradeId() const override;
  void ProcessUpgrade() override;

  engine::Ref<CCGameplayHandlerTimer> gameplayTimer;
};

class CCUpgradeHandlerGrinderPower : public CCBaseUpgradeHandler {
 public:
  static void Describe(engine::TypeOf<CCUpgradeHandlerGrinderPower>& type);

 private:
  std::string_view TargetUpgradeId() const override;
  void ProcessUpgrade() override;

  engine::Ref<CCDiggerGrinderHandler> grinderHandler;
};

class CCUpgradeHandlerGrinderSize : public CCBaseUpgradeHandler {
 public:
  static void Describe(engine::TypeOf<CCUpgradeHandlerGrinderSize>& type);

 private:
  std::string_view TargetUpgradeId() const override;
  void ProcessUpgrade() override;

  std::vector<engine::Ref<engine::Object>> grinderObjects;  // A head for each size.
};

class CCUpgradeHandlerMachineSpeed : public CCBaseUpgradeHandler {
 public:
  static void Describe(engine::TypeOf<CCUpgradeHandlerMachineSpeed>& type);

 private:
  std::string_view TargetUpgradeId() const override;
  void ProcessUpgrade() override;

  engine::Ref<CCDiggerMovementHandler> movementController;
  // Rock slows a better machine less: both go from their start to their end with the upgrade's level.
  float startResistanceModifier = 1;
  float endResistanceModifier = 1;
  float startMinResistanceSpeed = 0.5f;
  float endMinResistanceSpeed = 0.5f;
};

}  // namespace Events::CrystalCavern
