// Reads the tables of goals.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "game/goals/goal_rows.h"

namespace Gameplay::Goals {

// The first question loads the tables. Of two rows with one key the first counts.
class GoalDataAccessor {
 public:
  static void Initialise();
  static bool Initialised();
  // Raised with the first valid scene. Nobody needs to wait for it.
  static inline engine::StaticEvent<> OnInitialised;

  // Remote rows replace these two: don't keep the pointers.
  static const DataGoalSequence* Sequence();
  static const DataGoalSelectionOption* TryGetGoalConfig(GoalType type);

  static const DataGoalAlias* TryGetGoalByAlias(const std::string& alias);
  static std::optional<DataGoal> TryGenerateGoal(const std::string& alias, float magnitude,
                                                 const GoalDetails& additional = {});

  // Both may be empty.
  static engine::Ref<engine::Object> TryGetIconTemplateForGoal(GoalType type);
  static engine::Ref<engine::Object> TryGetIconTemplate(const std::string& alias);
};

}  // namespace Gameplay::Goals
