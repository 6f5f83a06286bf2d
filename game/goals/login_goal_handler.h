// The goal of coming back.
#pragma once

#include "game/goals/base_goal_handler.h"

namespace Gameplay::Goals {

// Only tasks count logins: the goal bar's goal never advances by one.
class LoginGoalHandler : public BaseGoalHandler {
 public:
  // Counts one. Whoever brings the player back calls it.
  static void RequestProgress() { OnRequestProgress().Raise(); }
  static inline engine::StaticEvent<> OnRequestProgress;

  GoalType TargetType() const override { return GoalType::Login; }
  std::string GetDisplayDescription(int, const GoalDetails&) const override { return {}; }
  std::string GetFormattedDescription(float, int, const GoalDetails&) const override { return {}; }

  static void Describe(engine::TypeOf<LoginGoalHandler>& type);

 private:
  void OnInitialised() override;
  void CountLogin() const { Announce(0, 1); }
};

}  // namespace Gameplay::Goals
