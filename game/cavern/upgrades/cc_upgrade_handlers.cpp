// Put the machine's upgrades to work in the cave.
#include <string_view>
#include <vector>

#include "engine/math/scalar.h"
#include "engine/scene/component.h"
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

// An upgrade that isn't to be had leaves the machine as its scene has it: without a value it would stand still.
class CCBaseUpgradeHandler : public Component {
 public:
  // Only the base is described here; each handler adds the part of the machine that it changes.
  static void Describe(TypeOf<CCBaseUpgradeHandler>& type) { type.Base<Component>(); }

 protected:
  // Has to give the same id at every call: it is asked for at creation, at each level-up and for
  // each value.
  virtual std::string_view TargetUpgradeId() const = 0;
  // When the cave opens, and whenever that upgrade gains a level.
  virtual void ProcessUpgrade() = 0;
  // Reads the manager at every call, so a ProcessUpgrade that follows a level-up already gets the
  // new level's value. It would be 0 for an inactive upgrade, but WhenCreated keeps ProcessUpgrade
  // from running for one.
  double Value() const { return CCUpgradeManager::GetCurrentUpgradeValue(TargetUpgradeId()); }

 private:
  // Common to all the handlers: they supply the id and the effect, and this decides when the
  // effect is applied. Whether the upgrade is active is asked once, here; an inactive one doesn't
  // even listen for levels.
  void WhenCreated() override {
    if (!CCUpgradeManager::IsUpgradeActive(TargetUpgradeId())) return;
    CCUpgradeManager::OnUpgradeLevelUp() += {this, [this](const std::string& id) {
                                               // Level-ups of the other upgrades come through the
                                               // same event and must not set this part again.
                                               if (id == TargetUpgradeId()) ProcessUpgrade();
                                             }};
    // Applies the level that was saved earlier; without it the machine would keep its scene's
    // values until the next level-up.
    ProcessUpgrade();
  }
};

// Turns the upgrade's value into the time a run may last.
class CCUpgradeHandlerFuelTankSize : public CCBaseUpgradeHandler {
 public:
  static void Describe(TypeOf<CCUpgradeHandlerFuelTankSize>& type) {
    type.Base<CCBaseUpgradeHandler>().Field("gameplayTimer", &CCUpgradeHandlerFuelTankSize::gameplayTimer);
  }

 private:
  std::string_view TargetUpgradeId() const override { return DataIdsDiggerUpgradeId::FuelTankSize; }
  // The value replaces the limit and isn't added to it, so repeated calls don't pile up. The data
  // check has already refused a tank whose value would reach 0 at any level.
  void ProcessUpgrade() override { gameplayTimer->SetTimeLimit(Value()); }

  Ref<CCGameplayHandlerTimer> gameplayTimer;
};
static const Registered<CCUpgradeHandlerFuelTankSize> registeredTank;

class CCUpgradeHandlerGrinderPower : public CCBaseUpgradeHandler {
 public:
  static void Describe(TypeOf<CCUpgradeHandlerGrinderPower>& type) {
    type.Base<CCBaseUpgradeHandler>().Field("grinderHandler", &CCUpgradeHandlerGrinderPower::grinderHandler);
  }

 private:
  std::string_view TargetUpgradeId() const override { return DataIdsDiggerUpgradeId::GrinderPower; }
  // The value is the whole power at this level, not the gain since the last one.
  void ProcessUpgrade() override { grinderHandler->SetDps(Value()); }

  Ref<CCDiggerGrinderHandler> grinderHandler;
};
static const Registered<CCUpgradeHandlerGrinderPower> registeredPower;

// Here the value is an index: it picks which one of several heads is shown.
class CCUpgradeHandlerGrinderSize : public CCBaseUpgradeHandler {
 public:
  static void Describe(TypeOf<CCUpgradeHandlerGrinderSize>& type) {
    type.Base<CCBaseUpgradeHandler>().Field("grinderObjects", &CCUpgradeHandlerGrinderSize::grinderObjects);
  }

 private:
  std::string_view TargetUpgradeId() const override { return DataIdsDiggerUpgradeId::GrinderSize; }
  void ProcessUpgrade() override {
    // The value is a double and the fraction is dropped: 2.9 still picks head 2.
    const int size = TruncateToInt(Value());
    // Goes through the whole list, so the head of the former size is switched off in the same
    // pass. With size 2 of four heads, only the third stays on. A size beyond the list would leave
    // none on; the data check keeps it below GrinderHeads, so the scene has to list that many.
    for (int i = 0; i < std::ssize(grinderObjects); ++i) grinderObjects[i]->SetActive(i == size);
  }

  // The order matters: the place in the list is the size.
  std::vector<Ref<Object>> grinderObjects;  // A head for each size.
};
static const Registered<CCUpgradeHandlerGrinderSize> registeredSize;

// Besides the value from the data, this one uses the level itself, as a share of the highest, to
// move two settings between ends given in the scene.
class CCUpgradeHandlerMachineSpeed : public CCBaseUpgradeHandler {
 public:
  static void Describe(TypeOf<CCUpgradeHandlerMachineSpeed>& type) {
    type.Base<CCBaseUpgradeHandler>()
        .Field("movementController", &CCUpgradeHandlerMachineSpeed::movementController)
        .Field("startResistanceModifier", &CCUpgradeHandlerMachineSpeed::startResistanceModifier)
        .Field("endResistanceModifier", &CCUpgradeHandlerMachineSpeed::endResistanceModifier)
        .Field("startMinResistanceSpeed", &CCUpgradeHandlerMachineSpeed::startMinResistanceSpeed)
        .Field("endMinResistanceSpeed", &CCUpgradeHandlerMachineSpeed::endMinResistanceSpeed);
  }

 private:
  std::string_view TargetUpgradeId() const override { return DataIdsDiggerUpgradeId::MachineSpeed; }
  void ProcessUpgrade() override {
    const auto level = static_cast<float>(CCUpgradeManager::GetCurrentUpgradeLevel(TargetUpgradeId()));
    // Runs from 0 at the first level to 1 at the last. At level 2 of 5 the share is 0.4, and a
    // resistance going from 1 to 0.5 stands at 0.8. The maximum is at least 1, so there is no
    // division by zero.
    const float share = level / static_cast<float>(CCUpgradeManager::GetMaxUpgradeLevel(TargetUpgradeId()));
    movementController->SetMaxSpeed(Value());
    movementController->SetResistanceModifier(Lerp(startResistanceModifier, endResistanceModifier, share));
    movementController->SetMinResistanceSpeedMultiplier(Lerp(startMinResistanceSpeed, endMinResistanceSpeed, share));
  }

  Ref<CCDiggerMovementHandler> movementController;
  // Rock slows a better machine less: both go from their start to their end with the upgrade's level.
  float startResistanceModifier = 1;
  // While an end equals its start, as by default, that setting stays the same at every level; only
  // the top speed grows.
  float endResistanceModifier = 1;
  float startMinResistanceSpeed = 0.5f;
  float endMinResistanceSpeed = 0.5f;
};
static const Registered<CCUpgradeHandlerMachineSpeed> registeredSpeed;

}  // namespace Events::CrystalCavern
