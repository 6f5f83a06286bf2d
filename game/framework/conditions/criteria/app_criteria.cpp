// Criteria on the running app: other conditions, the scene, the build, the focus and a game reset.
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/environment_detection.h"

namespace Zorv::Conditions {

using Lifecycle::LifecycleEventBroadcaster;
using Lifecycle::ResetGameHandler;

// Makes one condition depend on another. It reads the other's cached state and has its own
// condition evaluated again when that state flips, so the two may be listed in either order.
class CriterionCondition : public Criterion {
 public:
  bool IsEnabled() const override { return ConditionManager::IsConditionEnabled(conditionId); }
  std::string CriterionSearchGroupCategory() const override { return "General"; }
  std::string CriterionSummaryDisplayString() const override { return conditionId.Value(); }

  static void Describe(engine::TypeOf<CriterionCondition>& type) {
    type.Base<Criterion>().Field("conditionId", &CriterionCondition::conditionId);
  }

 private:
  void OnInitialize(const engine::Action<>&) override {
    // An id that no condition has throws here, although IsEnabled would merely read it as off.
    ConditionManager::SubscribeToConditionEnableStateChange(conditionId, {this, &Criterion::OnRefreshState});
  }

  DropdownConditionId conditionId;
};
static const engine::Registered<CriterionCondition> condition;

class CriterionCurrentSceneIndex : public Criterion {
 public:
  bool IsEnabled() const override {
    // An empty list matches no scene. The index is the active scene's place in the build.
    return std::ranges::count(sceneIndices, engine::Scenes::Active().BuildIndex()) > 0;
  }
  std::string CriterionSearchGroupCategory() const override { return "General"; }

  static void Describe(engine::TypeOf<CriterionCurrentSceneIndex>& type) {
    type.Base<Criterion>().Field("sceneIndices", &CriterionCurrentSceneIndex::sceneIndices);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // The scene is looked at again when this action is raised. Until then the cached state stands.
    Lifecycle::SceneLoader::EarlyLoadedSceneAction() += onRefreshState;
  }

  std::vector<int> sceneIndices;
};
static const engine::Registered<CriterionCurrentSceneIndex> currentSceneIndex;

// Subscribes to nothing, so the kind of build is read when its condition is evaluated for another
// reason, such as the start.
class CriterionDevelopmentBuild : public Criterion {
  bool IsEnabled() const override { return Debugging::EnvironmentDetection::IsDevelopment(); }
  std::string CriterionSearchGroupCategory() const override { return "Build"; }
  void OnInitialize(const engine::Action<>&) override {}
};
static const engine::Registered<CriterionDevelopmentBuild> developmentBuild;

// Costly: its condition is evaluated in every frame.
class CriterionTimeSinceAppFocus : public Criterion {
 public:
  // Reaching the target exactly is enough.
  bool IsEnabled() const override { return timeSinceFocus >= targetTime; }
  std::string CriterionSearchGroupCategory() const override { return "General"; }
  void RefreshState() { OnRefreshState(); }

  static void Describe(engine::TypeOf<CriterionTimeSinceAppFocus>& type) {
    type.Base<Criterion>()
        .Field("targetTime", &CriterionTimeSinceAppFocus::targetTime)
        .Field("includeFromAppStart", &CriterionTimeSinceAppFocus::includeFromAppStart);
  }

 private:
  void OnInitialize(const engine::Action<>&) override {
    LifecycleEventBroadcaster::UpdateAction() += {this, &CriterionTimeSinceAppFocus::OnUpdate};
    LifecycleEventBroadcaster::ApplicationFocusAction() += {this, &CriterionTimeSinceAppFocus::OnFocusChanged};
  }

  void OnUpdate() {
    // Without includeFromAppStart the time stands still until the first change of focus.
    if (!includeFromAppStart && !hasComeBackFocus) return;
    // The first frame back carries the whole absence, which is no time since the return.
    if (!std::exchange(isFirstFrameBack, false)) timeSinceFocus += engine::Time::UnscaledDelta();
    // Reports whether or not the target has been reached, as nothing else would tell the condition
    // that the time has come.
    RefreshState();
  }

  // Both losing and regaining the focus start the time over. With a target of 2 seconds and an
  // absence of 60, the first frame back adds nothing, 1.5 seconds later the criterion is still
  // off, and after 2.5 it is on.
  void OnFocusChanged(bool hasFocus) {
    timeSinceFocus = 0;
    hasComeBackFocus = true;
    // A loss of focus clears the mark, so frames that still run without focus are counted in full.
    isFirstFrameBack = hasFocus;
    // Turns the condition off right away instead of at the next frame.
    RefreshState();
  }

  // In seconds of unscaled time, so slowing or pausing the game's time scale does not stretch the
  // wait.
  float targetTime = 0;
  bool includeFromAppStart = true;

  // From here on the state belongs to the run. It is left out of Describe, so it can't be
  // authored.
  float timeSinceFocus = 0;
  bool hasComeBackFocus = false;
  bool isFirstFrameBack = false;
};
static const engine::Registered<CriterionTimeSinceAppFocus> timeSinceAppFocus;

// On from the call of a reset until its process is complete. The state is read while each of the
// two actions is raised, so ResetProcessActive must already have its new value by then.
class CriterionResetGameActive : public Criterion {
  bool IsEnabled() const override { return ResetGameHandler::ResetProcessActive(); }
  std::string CriterionSearchGroupCategory() const override { return "General"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    ResetGameHandler::ResetGameCalledAction() += onRefreshState;
    ResetGameHandler::ResetGameProcessCompleteAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionResetGameActive> resetGameActive;

}  // namespace Zorv::Conditions
