// The checklist's ladder of rewards, which task points climb.
#pragma once

#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"

namespace Gameplay::Events::ChecklistEvent {

// Points reach the wallet at once, and the ladder as their counter shows them (ChecklistEventTaskPointDisplayEffect):
// only then do its rungs open.
class ChecklistEventRewardLadderController : public BaseEventRewardLadderController {
 public:
  // What would be left if the event ended now: the free rewards, with those of unclaimed tasks, and the premium ones.
  static inline engine::StaticEvent<Rewards, Rewards> OnSetAllAvailableUnclaimedRewards;

  std::string SaveValueVariant() const override;
  Data::DataEventType EventType() const override { return Data::DataEventType::MiniEvent; }

  static void PreSceneInitialise();
  static void Describe(engine::TypeOf<ChecklistEventRewardLadderController>& type);

 private:
  std::vector<std::string> AnalyticsParameters() const override { return {"checklist_event"}; }
  Game::Vuz::SatoshiSourceType SatSourceType() const override;
  engine::DateTime EventStart() const override { return ChecklistEventManager::EventStart(); }
  const Data::RemoteEventCustomReward& CustomRewardsHandler() const override { return customRewardHandler; }
  void Initialise() override;
  void WhenStarted() override;

  // With the points of tasks that are ready and unclaimed.
  double TotalProgress() const;
  void ReadBalance();
  void HandleCurrencyChange(ChecklistEventCurrencyType currency, double amount);
  void HandleUpdateAmount(double amount) { SetProgress(static_cast<float>(amount)); }
  void UpdateRewardsReady(Data::DataEventType eventType, bool anyReady);
  void UpdateCachedRewards();
  void UpdateWeek(int week);
  void OnPostEventCacheFlush();
  void CompileNotifications(engine::TimeSpan timeToEnd);
  static void ClearNotifications();

  Data::RemoteEventCustomReward customRewardHandler{"mini_event_reward_overrides",
                                                    std::vector<Data::DataEventCustomRewardTier>()};
  int shownWeek = 0;
};

}  // namespace Gameplay::Events::ChecklistEvent
