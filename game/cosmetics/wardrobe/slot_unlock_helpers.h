// Keep a slot's lock in step with a rule: a condition, or the mine that the player has reached.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/storage/guid.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/data/remote_config/remote_values.h"

namespace Gameplay::Cosmetics {

// What is unlocked stays so, unless it may relock.
class BaseCosmeticSlotUnlockHelper : public engine::Component {
 public:
  const std::string& UnlockSlotId() const { return unlockSlotId; }
  // What the player has to do for it.
  std::string GetUnlockText() const { return UnlockConditionText(); }
  void TryUnlock();
  void RelockSlot();
  // Opens the slot whatever the rule says, until the run ends.
  void TryForceUnlock();

  engine::Event<> UnlockConditionUpdated;

  static void Describe(engine::TypeOf<BaseCosmeticSlotUnlockHelper>& type);

 protected:
  virtual std::string UnlockConditionText() const = 0;
  virtual bool ShouldUnlock() const = 0;
  bool IsForced() const { return forceUnlock; }

 private:
  void WhenCreated() override;

  CosmeticSlotId unlockSlotId;
  bool allowRelock = false;
  bool forceUnlock = false;
};

class ConditionCosmeticSlotUnlockHelper : public BaseCosmeticSlotUnlockHelper {
 public:
  static void Describe(engine::TypeOf<ConditionCosmeticSlotUnlockHelper>& type);

 private:
  std::string UnlockConditionText() const override;
  bool ShouldUnlock() const override;
  void WhenStarted() override;
  void WhenDestroyed() override;
  void ConditionUpdated() { UnlockConditionUpdated.Raise(); }

  std::string conditionId;
  std::string unlockLocId;
  engine::Guid callbackGuid;
};

class MineLevelCosmeticSlotUnlockHelper : public BaseCosmeticSlotUnlockHelper {
 public:
  // From 0.
  int UnlockMine() const { return remoteUnlockMine.Value(); }

  static void Describe(engine::TypeOf<MineLevelCosmeticSlotUnlockHelper>& type);

 private:
  std::string UnlockConditionText() const override { return "Mine " + std::to_string(UnlockMine() + 1); }
  bool ShouldUnlock() const override;
  void WhenStarted() override;

  Zorv::RemoteConfig::RemoteInt remoteUnlockMine;
};

}  // namespace Gameplay::Cosmetics
