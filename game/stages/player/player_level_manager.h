// The player's experience and level.
#pragma once

#include <map>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/stages/player/player_level_milestones.h"

namespace Gameplay::Stages {

// Experience only makes a level-up available: it is the player who takes it.
class PlayerLevelManager : public engine::Component {
 public:
  // Made with the first scene, or by the first read if that comes earlier.
  static PlayerLevelManager& Instance();

  // From 0; the player is shown one more. Setting it tells nobody.
  int CurrentLevel() const;
  void SetCurrentLevel(int level);
  bool IsMaxLevel() const { return CurrentLevel() >= std::ssize(milestones) - 1; }

  // All that was ever gathered.
  float CurrentXp() const;
  void SetCurrentXp(float xp);
  void AddXp(float xpToAdd) { SetCurrentXp(CurrentXp() + xpToAdd); }

  float CurrentMilestone() const { return MilestoneOf(CurrentLevel()); }
  float NextMilestone() const { return MilestoneOf(CurrentLevel() + 1); }
  // From 0 at the one to 1 at the other, and beyond while a level-up waits.
  float CurrentProgress() const;
  float GetXpToNextMilestone() const { return IsMaxLevel() ? 0 : NextMilestone() - CurrentXp(); }
  // The one that the experience is enough for.
  int LevelInReach() const;
  // What the next level gives, or else all that are in reach together.
  std::vector<Castle::CastleReward> GetRewardForNextMilestone() const;

  bool LevelUpAvailable() const { return !IsMaxLevel() && CurrentXp() >= NextMilestone(); }
  // Takes every level that the experience reaches; false when that is none. Their rewards are granted at once, or else
  // handed over in `rewards`.
  bool LevelUp(bool rewardImmediate, PlayerLevelUpRewardCollection& rewards);

  // Tells the listeners how things stand.
  void RefreshValues() const;

  static inline engine::StaticEvent<bool> OnSetPlayerMaxLevel;
  static inline engine::StaticEvent<bool> OnSetLevelUpAvailable;
  static inline engine::StaticEvent<> OnLevelUpBecomeAvailable;
  static inline engine::StaticEvent<int> OnSetPlayerLevel;
  static inline engine::StaticEvent<int> OnIncrementPlayerLevel;  // With the levels gained.
  static inline engine::StaticEvent<float> OnSetCurrentXp;
  static inline engine::StaticEvent<float> OnSetCurrentLevelProgress;

  static void Describe(engine::TypeOf<PlayerLevelManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override { RefreshValues(); }
  float MilestoneOf(int level) const;

  std::vector<float> milestones;                                                // Of the active rows.
  std::map<int, const Data::DataPlayerLevelMilestones*> levelMilestonesLookup;  // The same, by place in the table.
};

}  // namespace Gameplay::Stages
