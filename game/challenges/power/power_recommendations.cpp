/*
 * Shows at most one piece of advice per category: the one with the highest priority whose
 * condition holds. The category finds its modules, listens to them and then initialises them; a
 * module reports a condition change through OnStateUpdated, which makes the category choose again
 * and call SetActive on each. A module in sight is shown and hidden with scene events for its
 * animation, others are switched directly.
 */
#include "game/challenges/power/power_recommendations.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::PowerFeedback {

using Zorv::Conditions::ConditionManager;
using Zorv::Timing::TimeCallbackHandler;

// In seconds, from onSetInactive until the object is switched off; a longer animation would be cut
// short.
constexpr float kSecondsToHide = 1;

void PowerFeedbackRecommendationModule::Initialise() {
  if (requireCondition) {
    ConditionManager::SubscribeToConditionEnableStateChange(
        conditionId, {this, &PowerFeedbackRecommendationModule::OnConditionChanged});
  }
  ApplyObjectRule();
}

void PowerFeedbackRecommendationModule::OnConditionChanged(bool /*isOn*/) {
  OnStateUpdated.Raise();
  ApplyObjectRule();
}

void PowerFeedbackRecommendationModule::ApplyObjectRule() const {
  if (handleObjectEnable) Owner().SetActive(State());
}

bool PowerFeedbackRecommendationModule::State() const {
  return !requireCondition || ConditionManager::IsConditionEnabled(conditionId);
}

bool PowerFeedbackRecommendationModule::TryGetCondition(std::string& id) const {
  id = conditionId;
  return requireCondition;
}

// Asks the parent, not the object itself, which may be inactive because its advice is about to
// appear. Without a rootScreen the answer is false, and changes happen without animation.
bool PowerFeedbackRecommendationModule::IsInSight() const {
  const engine::Object* parent = Owner().Parent();
  return rootScreen && rootScreen->IsDisplaying() && parent && parent->IsActiveInHierarchy();
}

void PowerFeedbackRecommendationModule::SetActive(bool active) {
  // Advice that comes back while it is hiding stays.
  TimeCallbackHandler::CancelCallback(std::exchange(hidingCallback, {}));
  // The exchange stands first so that it always runs. The first call therefore counts as unseen
  // and sets the state without an animation.
  const bool isSeen = std::exchange(hasInitialised, true) && IsInSight();
  if (!isSeen || handleObjectEnable) return Owner().SetActive(active);
  if (!active) return HideAfterItsAnimation();
  Owner().SetActive(true);
  onSetActive.Raise();
}

void PowerFeedbackRecommendationModule::HideAfterItsAnimation() {
  // What is already off has nothing to animate.
  if (!Owner().IsActiveSelf()) return;
  onSetInactive.Raise();
  // Unscaled time lets the hiding finish even while game time is slowed or stopped.
  hidingCallback =
      TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsToHide, {this, [this] { Owner().SetActive(false); }});
}

void PowerFeedbackRecommendationCategory::WhenStarted() {
  // Inactive modules are included, or hidden advice could never be chosen again.
  for (auto* module : Owner().AllBelow<PowerFeedbackRecommendationModule>(engine::Include::Inactive)) {
    module->OnStateUpdated.Resubscribe({this, &PowerFeedbackRecommendationCategory::UpdateCategory});
    module->Initialise();
  }
  UpdateCategory();
}

void PowerFeedbackRecommendationCategory::UpdateCategory() {
  auto modules = Owner().AllBelow<PowerFeedbackRecommendationModule>(engine::Include::Inactive);
  // Stable, so equal priorities keep the order in which they were found. With priorities 1, 3 and
  // 3, and the condition of the first 3 off, the second 3 is shown.
  std::ranges::stable_sort(modules, std::ranges::greater(), &PowerFeedbackRecommendationModule::Priority);
  const auto best = std::ranges::find_if(modules, &PowerFeedbackRecommendationModule::State);
  // If no condition holds, best is the end and matches no module, so all are hidden.
  for (auto module = modules.begin(); module != modules.end(); ++module) (*module)->SetActive(module == best);
}

void PowerFeedbackRecommendationModule::Describe(engine::TypeOf<PowerFeedbackRecommendationModule>& type) {
  using Self = PowerFeedbackRecommendationModule;
  type.Base<engine::Component>()
      .Field("requireCondition", &Self::requireCondition)
      .Field("conditionId", &Self::conditionId)
      .Field("handleObjectEnable", &Self::handleObjectEnable)
      .Field("priority", &Self::priority)
      .Field("onSetActive", &Self::onSetActive)
      .Field("onSetInactive", &Self::onSetInactive)
      .Field("rootScreen", &Self::rootScreen);
}
static const engine::Registered<PowerFeedbackRecommendationModule> recommendationModule;

void PowerFeedbackRecommendationCategory::Describe(engine::TypeOf<PowerFeedbackRecommendationCategory>& type) {
  type.Base<engine::Component>().Operation("UpdateCategory", &PowerFeedbackRecommendationCategory::UpdateCategory);
}
static const engine::Registered<PowerFeedbackRecommendationCategory> recommendationCategory;

}  // namespace Gameplay::PowerFeedback
