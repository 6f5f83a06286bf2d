// Base of the live events' ladders: tiers that the event's progress reaches, with a free and a premium reward each,
// which the player claims by hand. Screens and other rooms name a ladder by its event and never hold it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/economy/data/castle_reward.h"
#include "game/events/data_event_type.h"
#include "game/events/ladder/event_reward_tiers.h"
#include "game/save/saved.h"

namespace Game::Vuz {
enum class SatoshiSourceType;
}

namespace Gameplay::Events {

// The first reward of a track that hasn't been claimed, and whether it could be.
struct UnclaimedReward {
  Castle::CastleReward reward;
  bool claimable = false;
};

// A registered class that derives from this gets its one ladder, with the first valid scene and for the run, if there
// is a table of tiers for its event. Tiers are counted from 0, and -1 stands for none.
class BaseEventRewardLadderController : public engine::Component, public Zorv::Save::ISaveValueVariant {
 public:
  using DataEventType = Data::DataEventType;
  using Tiers = std::vector<Data::DataEventRewardTier>;
  using Rewards = std::vector<Castle::CastleReward>;

  // For everybody. Where no ladder answers, the answer is false, 0, empty or none.
  static bool GetPremiumRewardsAvailable(DataEventType eventType);
  static int GetHighest(DataEventType eventType);
  static bool GetAnyRewardsReady(DataEventType eventType);
  static int CountRewardsReady(DataEventType eventType);
  // From the highest tier that was reached towards the next, 0 to 1.
  static float GetProgress(DataEventType eventType);
  static Tiers GetRewards(DataEventType eventType);
  static std::optional<UnclaimedReward> TryGetFirstUnclaimedFreeReward(DataEventType eventType);
  static std::optional<UnclaimedReward> TryGetFirstUnclaimedPremiumReward(DataEventType eventType);
  // Ignored unless the tier is reached, has that reward, and hasn't paid it.
  static void ClaimReward(DataEventType eventType, int tierIndex, bool premium);
  // Raises OnSetClaimedRewards: a screen that opens asks for it.
  static void RequestNotifyClaimedRewards(DataEventType eventType);

  static inline engine::StaticEvent<DataEventType, int> OnSetHighestRewardAvailable;
  // With the highest tier and the progress from it.
  static inline engine::StaticEvent<DataEventType, int, float> OnSetProgressPercent;
  static inline engine::StaticEvent<DataEventType, Tiers> OnSetRewards;
  static inline engine::StaticEvent<DataEventType, bool> OnSetBoostAvailable;
  // With the tiers whose free and whose premium reward was claimed.
  static inline engine::StaticEvent<DataEventType, std::vector<int>, std::vector<int>> OnSetClaimedRewards;
  // After the grant: the tier, whether it was the premium reward, and the reward.
  static inline engine::StaticEvent<DataEventType, int, bool, Castle::CastleReward> OnRewardClaimed;
  // Whenever a ladder has worked its answer out anew.
  static inline engine::StaticEvent<DataEventType, bool> OnSetAnyRewardsReady;

  // How the above reach the ladder of that event, which fills in the answer.
  static inline engine::StaticEvent<DataEventType, bool&> OnRequestPremiumRewardAvailable;
  static inline engine::StaticEvent<DataEventType, int&> OnRequestHighestReached;
  static inline engine::StaticEvent<DataEventType, bool&> OnRequestGetAnyRewardsReady;
  static inline engine::StaticEvent<DataEventType, int&> OnRequestCountRewardsReady;
  static inline engine::StaticEvent<DataEventType, float&> OnRequestProgress;
  static inline engine::StaticEvent<DataEventType, Tiers&> OnRequestRewards;
  static inline engine::StaticEvent<DataEventType, std::optional<UnclaimedReward>&> OnRequestFirstUnclaimedFree;
  static inline engine::StaticEvent<DataEventType, std::optional<UnclaimedReward>&> OnRequestFirstUnclaimedPremium;
  static inline engine::StaticEvent<DataEventType, int, bool> OnRequestClaimReward;
  static inline engine::StaticEvent<DataEventType> OnRequestNotifyClaimedRewards;

  // For the EventRewardsManager, which makes the ladders.
  void Setup(Data::DataAssetEventRewardTiers& tiers);

  // What a ladder says of itself. SaveValueVariant follows the keys of its claims.
  virtual DataEventType EventType() const = 0;

  const Tiers& RewardTiers() const { return rewardTiers; }
  bool AnyRewardsReady() const { return anyRewardsReady; }
  // What reaches the last tier.
  int HighestValue() const { return rewardTiers.empty() ? 0 : rewardTiers.back().taskPointTotal; }
  int HighestReachedTier(float progress) const;

  // For what was left when an event ended. Both look at the tiers that so much progress reaches.
  struct RemainingRewards {
    Rewards free;
    Rewards premium;
  };
  RemainingRewards CompileAllRemainingRewards(float totalProgress) const;
  void MarkAllClaimedRewards(float totalProgress, const std::vector<Castle::CastleRewardType>& skipped = {});

  static void Describe(engine::TypeOf<BaseEventRewardLadderController>& type);

 protected:
  // The leading categories of every claim.
  virtual std::vector<std::string> AnalyticsParameters() const = 0;
  // Where sats from this ladder are booked.
  virtual Game::Vuz::SatoshiSourceType SatSourceType() const = 0;
  // Of the event that the player's progress belongs to, which may be over.
  virtual engine::DateTime EventStart() const = 0;
  virtual bool PremiumRewardsAvailable() const { return true; }
  virtual const Data::RemoteEventCustomReward& CustomRewardsHandler() const = 0;
  // Subscribes to what moves its progress, once the tiers are there.
  virtual void Initialise() = 0;
  virtual void ClaimReward(int tierIndex, bool premium);

  void SetProgress(float progress);
  float CurrentProgress() const { return currentProgress; }
  void SetBoostAvailable(bool available) const { OnSetBoostAvailable().Raise(EventType(), available); }
  void UpdateClaimedRewards();
  void CheckAnyRewardsReady();
  // For a new event: no progress and no claims.
  void ClearData();
  // Again from the table, whose aliases may have come to mean something else.
  void ApplyOverrides();
  float ProgressTowardsNext(int highestReached, float progress) const;

  void WhenCreated() override;
  void WhenStarted() override;

 private:
  // What differs between the two tracks.
  using Saved = Zorv::Save::Saved<Zorv::Save::SaveValueListInt>;
  const Saved& ClaimedOn(bool premium) const { return premium ? saveClaimedBonusTiers : saveClaimedTiers; }
  bool IsClaimed(int tierIndex, bool premium) const;
  std::optional<Castle::CastleReward> Reward(int tierIndex, bool premium) const;
  std::optional<Castle::CastleReward> Unclaimed(int tierIndex, bool premium) const;
  std::optional<UnclaimedReward> FirstUnclaimed(bool premium) const;

  float ProgressTowardsNext() const { return ProgressTowardsNext(highestAvailable, currentProgress); }
  void AnswerRequests();

  Tiers rewardTiers;
  Saved saveClaimedTiers;
  Saved saveClaimedBonusTiers;
  bool anyRewardsReady = false;
  const Data::DataAssetEventRewardTiers* cachedTiersData = nullptr;
  bool initialised = false;
  bool clearsWhenStarted = false;
  float currentProgress = 0;
  int highestAvailable = -1;
};

}  // namespace Gameplay::Events
