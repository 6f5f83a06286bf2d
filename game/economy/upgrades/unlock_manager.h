// The stage's global unlocks, each of which is bought once.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Economy {

// With the unlock's index among the stage's.
using UnlockNotify = engine::StaticEvent<int>;

// An unlock is open, pending on its process timer, or collected. A challenge has unlocks of its own.
class UnlockManager {
 public:
  // Charges nothing, and doesn't ask whether it is still open.
  static void AddUnlock(int index);

  // What the collected unlocks of that kind come to, for the whole stage and the product, if one is named:
  // "valueBoost" and "productSpeed" multiply from 1, the others add up from 0. -1 for what is no kind.
  static double GetUpgradeValue(std::string_view id, std::string_view productId = {});
  // On every price: customers pay more in a busier mine. So an unlock still earns something where queues are full.
  static double BusierMineFactor();
  static double GetValueOfPendingUnlocks(std::string_view id);

  static bool IsUnlockUnlocked(int index);
  static bool IsUnlockPending(int index);
  // In the order in which they were collected, and bought. A save of another version may know unlocks that the stage
  // doesn't have; they stay saved, and aren't among these.
  static std::vector<int> AllCollectedUnlocks();
  static std::vector<int> PendingGlobalUpgrades();
  static int TotalUnlocks() { return static_cast<int>(AllCollectedUnlocks().size()); }
  static bool HasAllUnlocks();
  // Whether that much buys one that is open.
  static bool GetHasAffordableUnlock(double availableCurrency);
  // The first of that kind that isn't collected; it may be pending.
  static std::optional<int> GetIndexOfNextUnlockForType(std::string_view id);

  static std::string GetUnlockTimerId(int index) { return "Unlock_" + std::to_string(index); }
  static std::shared_ptr<engine::Sprite> GetIcon(std::string_view id);
  // Its product, the worker whom it brings, or its kind's icon.
  static std::shared_ptr<engine::Sprite> GetPicture(int index);
  // Who knows the workers' faces gives them; none for an unlock that brings nobody.
  static void SetWorkerPictures(std::shared_ptr<engine::Sprite> (*pictureFor)(int unlockIndex));
  static std::shared_ptr<engine::Sprite> GetOverlayIcon(std::string_view id, bool hasProduct);

  static void ClearUnlocks();

  // Also for each that a load finds pending.
  static inline UnlockNotify PendingUnlockAdded;
  static inline UnlockNotify UnlockAdded;
  static inline UnlockNotify PostUnlockAdded;
};

}  // namespace Gameplay::Economy
