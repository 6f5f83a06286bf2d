// The counter of task points, which follows the points that fly to it.
#pragma once

#include <queue>

#include "engine/math/curve.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "game/events/checklist/checklist_event_currency_manager.h"

namespace Gameplay::Events::ChecklistEvent {

// "+50", for a moment.
class ChecklistEventTaskPointIncrementPopoff : public engine::Component {
 public:
  void Display(double amount, engine::Action<> onGone);

  static void Describe(engine::TypeOf<ChecklistEventTaskPointIncrementPopoff>& type);

 private:
  void Leave();

  engine::SceneEvent<std::string> onSetCount;
  std::string format = "+{0}";
  float lifespan = 0;
  engine::Action<> whenGone;
};

// Points that are still in the air aren't shown yet. The ladder of rewards follows this counter, so it must live while
// its screen is closed.
class ChecklistEventTaskPointDisplayEffect : public engine::Component {
 public:
  // What has arrived.
  double CurrentAmount() const;
  // For the effect that has arrived.
  void DisplayEffect();

  // With the amount that the counter's motion has reached.
  static inline engine::StaticEvent<double> OnUpdateAmount;

  static void Describe(engine::TypeOf<ChecklistEventTaskPointDisplayEffect>& type);

 private:
  void WhenStarted() override;
  void HandleCurrencyChange(ChecklistEventCurrencyType currency, double change);
  void HandleCurrencyInitialised(ChecklistEventCurrencyType currency, double amount);
  void HandlePopoff(double amount);
  engine::Routine RunProgress(double target);
  void ShowAmount() const;

  std::queue<double> taskPointIncrements;
  engine::Ref<ChecklistEventTaskPointIncrementPopoff> popoffTemplate;
  engine::Ref<engine::Object> popoffHolder;
  engine::SceneEvent<> onTrigger;
  engine::SceneEvent<std::string> onSetDisplayAmount;
  float taskPointProgressTime = 2;
  engine::Curve taskPointProgressCurve = engine::Curve::Linear(0, 0, 1, 1);
  double cachedProgress = 0;
  engine::RoutineHandle progressRoutine;
  std::queue<engine::Ref<ChecklistEventTaskPointIncrementPopoff>> popoffPool;
};

}  // namespace Gameplay::Events::ChecklistEvent
