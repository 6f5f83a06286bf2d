/*
 * Passes counted activities on as events, and finds a goal's text by asking the handlers. While
 * the stage is arriving, announcements from all handlers wait in one shared list, which
 * AnnounceArrivals later raises in the order they came. Descriptions take the opposite way:
 * GetDescription raises a request, and a handler of the matching kind writes the text.
 */
#include "game/goals/base_goal_handler.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/enums.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Goals {

using Stages::StageManager;
using Zorv::Localization::LocalizationManager;

namespace {

struct Increment {
  GoalType type;
  int targetIndex;
  float amount;
  GoalDetails details;
};
constinit engine::Static<std::vector<Increment>> arrivals;

}  // namespace

void BaseGoalHandler::Initialise(const DataGoalSelectionOption& option) {
  // Stored before the hook runs, so OnInitialised can already use the option.
  cachedConfigData = option;
  OnInitialised();
}

float BaseGoalHandler::GetGoalRequirement(int goalIndex) const {
  return static_cast<float>(cachedConfigData.GetRequirement(goalIndex));
}

void BaseGoalHandler::Count(float amount, const GoalDetails& details, bool isTracked) const {
  // Track raises its event at once, even while the stage is arriving; only the announcement may
  // wait.
  if (isTracked) Track(amount);
  Announce(0, amount, details);
}

void BaseGoalHandler::Announce(int targetIndex, float amount, const GoalDetails& details) const {
  if (StageManager::IsArriving()) {
    arrivals->push_back({TargetType(), targetIndex, amount, details});
  } else {
    OnAnyTrackedIncrement().Raise(TargetType(), targetIndex, amount, details);
  }
}

void BaseGoalHandler::AnnounceArrivals() {
  // The list is emptied before the first event goes out, so anything a listener adds meanwhile
  // lands in a new list and doesn't disturb this loop.
  for (const Increment& arrival : std::exchange(*arrivals, {})) {
    OnAnyTrackedIncrement().Raise(arrival.type, arrival.targetIndex, arrival.amount, arrival.details);
  }
}

// A handler that is discarded still describes its kind, so the event keeps it beyond the end of its object.
void BaseGoalHandler::WhenEnabled() {
  // The event needs shared ownership, which the bare this pointer can't give, so the owner's list
  // is searched for the pointer that holds this handler. The handler must already be in that list
  // when it is enabled.
  const auto shared = std::ranges::find(Owner().Components(), this, [](const auto& one) { return one.get(); });
  OnRequestDescription() +=
      [self = std::static_pointer_cast<BaseGoalHandler>(*shared)](GoalType type, float requirement, int target,
                                                                  std::string& text, const GoalDetails& details) {
        self->RequestFormattedDescription(type, requirement, target, text, details);
      };
}

void BaseGoalHandler::RequestFormattedDescription(GoalType type, float requirement, int targetIndex, std::string& text,
                                                  const GoalDetails& details) const {
  // The request reaches handlers of other kinds too, and they must leave the text alone, since the
  // right one may already have written it.
  if (type == TargetType()) text = GetFormattedDescription(requirement, targetIndex, details);
}

std::string BaseGoalHandler::GetDescription(GoalType type, float requirement, int targetIndex,
                                            const GoalDetails& details) {
  std::string text = engine::EnumName(type);
  OnRequestDescription().Raise(type, requirement, targetIndex, text, details);
  return text;
}

// With the default parameter a "{0}" is replaced by itself, so it is still there for the goal bar
// to fill in.
std::string BaseGoalHandler::Text(std::string_view locId, const std::string& parameter) {
  return LocalizationManager::GetText(locId, {parameter});
}

std::string BaseGoalHandler::TaskText(const std::string& name, float requirement) {
  // The name completes the localization key, and the requirement is written as currency before it
  // is put in.
  return LocalizationManager::GetText(
      "checklistevent_mainpanel_task_label_" + name,
      LocalizationManager::GetStringReplaceFormatter(Zorv::Helper::CurrencyHelper::AsCurrency(requirement)));
}

void BaseGoalHandler::Describe(engine::TypeOf<BaseGoalHandler>& type) { type.Base<engine::Component>(); }

}  // namespace Gameplay::Goals
