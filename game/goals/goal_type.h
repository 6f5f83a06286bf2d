// The kinds of activity that goals and tasks count.
#pragma once

namespace Gameplay::Goals {

enum class GoalType {
  None,
  Unlock,
  Upgrade,
  ServeCustomers,
  CollectTips,
  CompleteMine,
  CompleteFloor,
  LevelUp,
  OpenCosmeticPack,
  ClaimGift,
  ActivateBoost,
  LevelUpCosmetic,
  HireStaff,
  BuildCounters,
  Login,
  Cashout,
  OpenSeasonalPack,
};

}  // namespace Gameplay::Goals
