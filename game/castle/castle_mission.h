// A payment for completing a building.
#pragma once

#include "engine/scene/component.h"
#include "game/economy/wallet/currency_type.h"
#include "game/save/saved.h"

namespace Gameplay::Castle {

enum class CastleMissionType { Build };

struct CastleMission {
  CastleMissionType MissionType() const { return missionType; }
  const std::string& TargetId() const { return targetId; }
  Economy::CurrencyType RewardCurrency() const { return rewardCurrency; }
  double RewardAmount() const { return rewardAmount; }

  // Pays if the target is complete, each time that it is asked: the caller drops a mission that was paid.
  bool CheckMissionProgress() const;

  CastleMissionType missionType{};
  std::string targetId;
  Economy::CurrencyType rewardCurrency{};
  double rewardAmount = 0;

  static void Describe(engine::TypeOf<CastleMission>& type);
};
using SaveValueCastleMission = Zorv::Save::SaveValueOf<std::optional<CastleMission>>;

// It only keeps the current mission; nothing sets one.
class CastleMissionManager : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CastleMissionManager>& type);

 private:
  Zorv::Save::Saved<SaveValueCastleMission> saveCurrentMission;
};

}  // namespace Gameplay::Castle
