// What is saved of the challenge mode: the challenges on offer, the run, and the losses.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Gameplay::Challenges {

struct DebuffInfo {
  std::string DebuffId;
  int TargetGenerator = 0;  // Only for those that hit one product.

  static void Describe(engine::TypeOf<DebuffInfo>& type);
};

struct BoosterInfo {
  std::string BoosterId;
  int TargetGenerator = 0;

  static void Describe(engine::TypeOf<BoosterInfo>& type);
};

// A stage with a twist. Its id is that of its difficulty, so there is one of each.
class ChallengeInfo {
 public:
  static constexpr int kBoosters = 3;

  ChallengeInfo() = default;
  // Draws a new one, at a stage that isn't taken if there is any.
  explicit ChallengeInfo(std::string_view difficultyId, const std::vector<std::string>& takenStages = {});

  const std::vector<DebuffInfo>& Debuffs() const { return debuffs; }
  const std::vector<BoosterInfo>& AvailableBoosters() const { return availableBoosters; }
  const BoosterInfo& GetBooster(int slot) const { return availableBoosters.at(slot); }
  const std::string& StageId() const { return stageId; }
  const std::string& DifficultyId() const { return difficultyId; }
  int StarsRequired() const { return starsRequired; }
  int AvailableSats() const { return starsRequired / 2; }
  // In seconds, with the booster that lengthens it.
  double TimeLimit() const;
  // The target counts only for a debuff that hits one product.
  bool GetDebuffActive(std::string_view debuffId, int targetGenerator) const;

  // False for an entry of an older game whose stage or ids are no more.
  bool IsPlayable() const;

  static void Describe(engine::TypeOf<ChallengeInfo>& type);

 private:
  std::vector<DebuffInfo> debuffs;
  std::vector<BoosterInfo> availableBoosters;
  std::string stageId;
  std::string difficultyId;
  int starsRequired = 0;
};

class ChallengeState {
 public:
  using Flags = engine::OrderedMap<std::string, bool>;

  // The one that was started last.
  const std::string& ActiveChallengeId() const { return activeChallengeId; }
  // From its start until it is won and left, lost and left, or given up; also while the player is in the mine.
  bool IsActive() const { return isActive; }
  int TimeRemaining() const { return timeRemaining; }
  // The time of the active one is up. Its lock doesn't tell, since that may end before the player leaves.
  bool IsLost() const;

  void SetChallengeActive(std::string challengeId) {
    activeChallengeId = std::move(challengeId);
    isActive = true;
  }
  void SetChallengeInactive() { isActive = false; }
  void SetTimeRemaining(int seconds) { timeRemaining = seconds; }

  // What has been played and completed since the challenge was drawn.
  Flags playedChallenges;
  Flags completedChallenges;

  static void Describe(engine::TypeOf<ChallengeState>& type);

 private:
  std::string activeChallengeId;
  bool isActive = false;
  int timeRemaining = 0;
};

class FailedChallengeInfo {
 public:
  FailedChallengeInfo() = default;
  // Once the wait is over.
  explicit FailedChallengeInfo(bool hasFailed) : hasFailed(hasFailed) {}
  // Locked from that time on.
  explicit FailedChallengeInfo(engine::DateTime failedTime) : hasFailed(true), isLocked(true), failedTime(failedTime) {}

  bool HasFailed() const { return hasFailed; }
  bool IsLocked() const { return isLocked; }
  engine::DateTime FailedTime(engine::TimeSpan wait);  // After which it may be tried again.

  static void Describe(engine::TypeOf<FailedChallengeInfo>& type);

 private:
  bool hasFailed = false;
  bool isLocked = false;
  Zorv::Serialization::SerializableDateTime failedTime;  // On the device's clock.
};

}  // namespace Gameplay::Challenges
