// The tables of the challenge mode: difficulties, stages, boosters, debuffs and their pictures.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "game/data/store/data_asset_game_entity.h"
#include "game/economy/data/castle_reward.h"

namespace engine {
// A forward declaration is enough, since shared_ptr can hold an incomplete type; code that uses
// the picture itself needs the full sprite header.
class Sprite;
}

namespace Gameplay::Challenges {

struct DataChallengeBooster : Zorv::Data::DataGameEntity {
  // The row's key in the table is the booster's own id, not globalUpgradeID, which is optional and
  // may be shared by several rows.
  std::string GetItemId() const override { return boosterID; }

  std::string boosterID;
  std::string globalUpgradeID;  // The kind of unlock that it is about, if any.
  double boosterValue = 0;
  std::string displayValue;  // Goes into its description.
  double weighting = 0;      // 0 is never offered.

  static void Describe(engine::TypeOf<DataChallengeBooster>& type);
};

class DataAssetChallengeBoosters : public Zorv::Data::DataAssetGameEntity<DataChallengeBooster> {
  // Both checks are private and reached through the base class. This one sees a single row and,
  // since that is const, can judge but not repair it; CheckTable gets no row and looks at the
  // table as a whole.
  void CheckRow(const DataChallengeBooster& booster) const override;
  void CheckTable() const override;
};

struct DataChallengeDebuff : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return debuffID; }

  std::string debuffID;
  std::string globalUpgradeID;
  double debuffValue = 0;
  std::string displayValue;
  double weighting = 0;  // Nothing reads it: all are equally likely.

  static void Describe(engine::TypeOf<DataChallengeDebuff>& type);
};

class DataAssetChallengeDebuffs : public Zorv::Data::DataAssetGameEntity<DataChallengeDebuff> {
  void CheckRow(const DataChallengeDebuff& debuff) const override;
  void CheckTable() const override;
};

struct DataChallengeStageConfiguration : Zorv::Data::DataGameEntity {
  using RewardType = Castle::CastleRewardType;

  // The row is keyed by difficulty and names no stage, so its goal, time and debuff count are not
  // tied to one stage.
  std::string GetItemId() const override { return difficultyID; }
  std::vector<Castle::CastleReward> GetRewards() const;

  std::string difficultyID;
  float starGoalPercentage = 0;  // A share of the stage's stars.
  double stageTime = 0;          // In seconds.
  int debuffs = 0;
  int unlockPlayerLevel = 0;
  // Each reward belongs with the amount of the same number, so the two lines must change together.
  // The braces give an unset type the enum's zero value, and its amount is then 0 too.
  RewardType reward1{}, reward2{}, reward3{};
  float reward1Amount = 0, reward2Amount = 0, reward3Amount = 0;

  static void Describe(engine::TypeOf<DataChallengeStageConfiguration>& type);
};

class DataAssetChallengeStageConfigurations : public Zorv::Data::DataAssetGameEntity<DataChallengeStageConfiguration> {
  void CheckRow(const DataChallengeStageConfiguration& difficulty) const override;
  void CheckTable() const override;
};

struct DataChallengeStageModifier : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return stageID; }

  std::string stageID;
  // A stage stays out of the rotation unless its row says otherwise.
  bool inRotation = false;
  // Factors for all products of the stage, in a challenge.
  double costModifierOverride = 1;
  // The neutral value is 1, not 0: a factor of 2 doubles, 0.5 halves, and a row that leaves it
  // alone changes nothing.
  double valueModifierOverride = 1;
  double processTimeModifierOverride = 1;

  static void Describe(engine::TypeOf<DataChallengeStageModifier>& type);
};

class DataAssetChallengeStageModifiers : public Zorv::Data::DataAssetGameEntity<DataChallengeStageModifier> {
  void CheckRow(const DataChallengeStageModifier& stage) const override;
  void CheckTable() const override;
};

struct ChallengeIconDefinition {
  std::string id;
  std::shared_ptr<engine::Sprite> icon;

  static void Describe(engine::TypeOf<ChallengeIconDefinition>& type);
};

struct ChallengeVisualData : engine::Asset {
  // Debuffs and boosters have separate lists, so the same id may stand in both without a clash.
  std::vector<ChallengeIconDefinition> debuffIcons;
  std::vector<ChallengeIconDefinition> boosterIcons;
  // The fallbacks stand outside the lists, so adding or reordering entries can't change them.
  ChallengeIconDefinition debuffFallback;
  ChallengeIconDefinition boosterFallback;

  static void Describe(engine::TypeOf<ChallengeVisualData>& type);
};

}  // namespace Gameplay::Challenges
