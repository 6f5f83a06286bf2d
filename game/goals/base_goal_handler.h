// Base of the components that turn what the player does into goal progress.
#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/goals/goal_rows.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Goals {

// One for each kind of goal. The GoalSystem makes one of every registered class, and keeps it for the run if the
// table has an option for its kind.
class BaseGoalHandler : public engine::Component {
 public:
  // With an activity that concerns the target of the last goal of its kind: the kind and the amount.
  static inline engine::StaticEvent<GoalType, float> OnTrackedIncrement;
  // With every counted activity, whatever the current goal: its kind, target index, amount and details.
  static inline engine::StaticEvent<GoalType, int, float, GoalDetails> OnAnyTrackedIncrement;

  // A task's text; the kind's name when no handler describes it.
  static std::string GetDescription(GoalType type, float requirement, int targetIndex, const GoalDetails& details);
  // Kind, requirement, target index, the text to fill in, details.
  using RequestDescription = engine::StaticEvent<GoalType, float, int, std::string&, GoalDetails>;
  static inline RequestDescription OnRequestDescription;

  void Initialise(const DataGoalSelectionOption& option);
  // For the GoalSystem, when the stage is there.
  static void AnnounceArrivals();
  virtual GoalType TargetType() const = 0;

  // Setting a goal.
  bool AllowGenerate() const { return CanGenerate() && cachedConfigData.AllowGenerate(); }
  virtual bool CanGenerate() const { return true; }
  virtual float GetGoalRequirement(int goalIndex) const;
  // It may fit the requirement to the target that it picks.
  virtual int GetTargetIndex(float& /*requirement*/) const { return 0; }
  virtual bool CheckGoalValid(int /*targetIndex*/) const { return CanGenerate(); }
  virtual void ActivateGoal(int /*targetIndex*/, float /*requirement*/, bool /*isNew*/, const GoalDetails&) {}

  // The target's name, for analytics.
  virtual std::string GetReadableName(int /*targetIndex*/) const { return {}; }
  // For the goal bar, which puts the requirement in place of a "{0}".
  virtual std::string GetDisplayDescription(int targetIndex, const GoalDetails& details) const = 0;
  // The same for a task, with the requirement filled in.
  virtual std::string GetFormattedDescription(float requirement, int targetIndex, const GoalDetails& details) const = 0;
  // Both may be none.
  virtual std::shared_ptr<engine::Sprite> GetDisplayIcon(int /*targetIndex*/) const { return nullptr; }
  virtual std::shared_ptr<engine::Sprite> GetHasExtraIcon(int /*targetIndex*/) const { return nullptr; }

  static void Describe(engine::TypeOf<BaseGoalHandler>& type);

 protected:
  // Where it subscribes to what it counts.
  virtual void OnInitialised() = 0;

  void Track(float amount) const { OnTrackedIncrement().Raise(TargetType(), amount); }
  // What a timer brought while the game was closed waits for the stage: until then all tasks are closed.
  void Announce(int targetIndex, float amount, const GoalDetails& details = {}) const;
  // Calls both Track and Announce, for a kind of goal without a target.
  void Count(float amount, const GoalDetails& details = {}, bool isTracked = true) const;

  static std::string Text(std::string_view locId, const std::string& parameter = "{0}");
  // The task's label of that name, with the requirement filled in.
  static std::string TaskText(const std::string& name, float requirement);

  DataGoalSelectionOption cachedConfigData;

 private:
  void WhenEnabled() override;
  void RequestFormattedDescription(GoalType type, float requirement, int targetIndex, std::string& text,
                                   const GoalDetails& details) const;
};

// All that most handlers have to say of themselves:  class TipsHandler : public GoalHandlerOf<TipsHandler, CollectTips>
template <class Self, GoalType kType>
class GoalHandlerOf : public BaseGoalHandler {
 public:
  GoalType TargetType() const final { return kType; }
  static void Describe(engine::TypeOf<Self>& type) { type.template Base<BaseGoalHandler>(); }
};

}  // namespace Gameplay::Goals
