// The digging event's ladder of rewards, which experience from the cave climbs.
#pragma once

#include "game/cavern/cc_event_manager.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"

namespace Events::CrystalCavern {

// Experience reaches the wallet at once, and the ladder as its bar fills on the screen
// (CCRewardLadderProgressProcessor): only then do its tiers open. What the wallet would reach is known beside that.
class CCRewardLadderController : public Gameplay::Events::BaseEventRewardLadderController {
 public:
  // By the wallet: from the highest tier that it reaches towards the next, 0 to 1.
  static float GetProgressBetweenTiers();
  static inline engine::StaticEvent<float> OnSetProgressBetweenTiers;
  static inline engine::StaticEvent<float&> OnRequestProgressBetweenTiers;

  // Whether the experience in the wallet reaches a tier with an unclaimed reward.
  static bool AnyRewardsReadyWithCurrentXp();
  static void SetAnyRewardsReadyWithCurrentXp(bool value);
  static inline engine::StaticEvent<bool> OnSetAnyRewardsReadyWithCurrentXp;

  // What would be left if the event ended now: the free rewards, and the premium ones.
  static inline engine::StaticEvent<Rewards, Rewards> OnSetAllAvailableUnclaimedRewards;

  std::string SaveValueVariant() const override;
  Data::DataEventType EventType() const override { return Data::DataEventType::MajorEvent; }

  static void PreSceneInitialise();
  static void Describe(engine::TypeOf<CCRewardLadderController>& type);

 private:
  std::vector<std::string> AnalyticsParameters() const override { return {"crystal_caverns"}; }
  Game::Vuz::SatoshiSourceType SatSourceType() const override;
  engine::DateTime EventStart() const override { return CCEventManager::EventStart(); }
  const Data::RemoteEventCustomReward& CustomRewardsHandler() const override { return customRewards; }
  void Initialise() override;
  void WhenStarted() override;

  void TakeFirstReading();
  void OnUpdateXp(double xp);
  void UpdateProgress(double xp);
  void UpdateAnyRewardsAvailableWithXp(double xp);
  void OnScheduleKnown(int weekIndex);
  void UpdateRewardsReady(Data::DataEventType eventType, bool anyReady);
  float GetProgressToNext() const;
  void HandlePostEventCacheFlushed();
  void CompileNotifications(engine::TimeSpan timeToEnd);
  static void ClearNotifications();

  Data::RemoteEventCustomReward customRewards{"event_reward_overrides", std::vector<Data::DataEventCustomRewardTier>()};
  bool hasTiers = false;
  bool knowsSchedule = false;
  bool hasStarted = false;
};

}  // namespace Events::CrystalCavern
