// Lets the crystal cavern's ladder climb before the player's eyes: what a run brought is seen to arrive, and only then
// do the tiers open.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"

namespace Events::CrystalCavern {

// Reads the experience in the wallet: before a payout, and again when the last of it has flown to its counter.
class CCRewardLadderProgressionHelper : public engine::Component {
 public:
  // The experience as it was read last.
  static double CachedCurrentValue();
  static inline engine::StaticEvent<double> OnUpdateValue;

  void OnRequestProgress();
  // Unless some experience is still on its way.
  void AttemptManualProcess();

  static void Describe(engine::TypeOf<CCRewardLadderProgressionHelper>& type);

 private:
  void WhenEnabled() override;
};

class CCRewardLadderProgresionUpdateRequest : public engine::Component {
 public:
  static inline engine::StaticEvent<> OnRequestUpdate;
  void RequestUpdate() { OnRequestUpdate().Raise(); }

  static void Describe(engine::TypeOf<CCRewardLadderProgresionUpdateRequest>& type);
};

// Moves the ladder from one reading to the next.
class CCRewardLadderProgressProcessor : public engine::Component {
 public:
  static inline engine::StaticEvent<float> OnUpdateProgress;

  static void Describe(engine::TypeOf<CCRewardLadderProgressProcessor>& type);

 private:
  using Tiers = Gameplay::Events::BaseEventRewardLadderController::Tiers;

  void WhenStarted() override;
  void UpdateTotal(double total);
  void OnSetHighestReached(Data::DataEventType eventType, int highest);
  void OnSetRewards(Data::DataEventType eventType, const Tiers& tiers);
  engine::Routine Climb();

  void ShowWhetherMax();
  void ShowText();
  // What reaches a tier; nothing for the one before the first.
  float Requirement(int tier) const;

  engine::SceneEvent<std::string> onSetProgressToNext;
  engine::SceneEvent<bool> onSetIsMaxLevel;
  engine::SceneEvent<> onBeginProcess;
  engine::SceneEvent<> onEndProcess;
  float progressDelay = 1;
  float progressTime = 1;

  Tiers cachedRewardTiers;
  int highestReached = -1;
  float currentProgress = 0;
  double totalProgress = 0;
  float nextTarget = 0;
  bool isMaxLevel = false;
  engine::RoutineHandle processRoutine;
};

}  // namespace Events::CrystalCavern
