// The stars of the current stage: one for each generator, each of its level rewards and each global unlock.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"

namespace Gameplay::Stages {

// One star of a stage. Saves and the ledger of sats know it by its id.
struct StageStar {
  enum class Kind { Product, LevelReward, GlobalUnlock };

  static StageStar OfProduct(int product) { return {Kind::Product, product}; }
  static StageStar OfLevelReward(int product, int tier) { return {Kind::LevelReward, product, tier}; }
  static StageStar OfUnlock(int unlock) { return {Kind::GlobalUnlock, unlock}; }
  std::string Id() const;

  Kind kind = Kind::Product;
  int index = 0;
  int tier = 0;
};

// It counts anew after every purchase, and when a stage begins to load. A challenge has stars of its own.
class StageStarHandling {
 public:
  static int CurrentStars();
  static int TotalStarsRequired();
  static bool IsComplete() { return CurrentStars() >= TotalStarsRequired(); }
  // Whether one is neither won nor on its way: only then are coins of use. They stay behind with the stage.
  static bool HasStarForSale();
  static bool GetHasCollectedStar(std::string_view starId);
  static int GetCollectedStarsForChallenge(std::string_view challengeId);

  // A star pays its sat once. A challenge can be tried again, and its stars with it, until it is drawn anew.
  static bool HasPaid(std::string_view starId);
  static int GetPaidStarsForChallenge(std::string_view challengeId);
  static void MarkAsPaid(std::string_view starId);

  static void ValidateChallengeStarSaves();
  static void CalculateTotalAvailableStars();
  static void CalculateCurrentStars();

  // 0 gives the stage its own total back.
  static void DebugSetTotalStars(int totalStarsRequired);
  static void DebugIncrementStars(int incrementValue);
  static void DebugGetMaxStars();

  // A count raises these in turn.
  static inline engine::StaticEvent<> OnCurrentStarsUpdated;
  // At every count that finds the stage complete, not only the first.
  static inline engine::StaticEvent<> OnTotalReached;
  // With how many. It tells of each star of a stage once: those that a timer brought while the player was away come
  // with the run's first count, and those of a challenge's earlier try never again.
  static inline engine::StaticEvent<int> OnStarsGained;

  static void Initialise();
};

}  // namespace Gameplay::Stages
