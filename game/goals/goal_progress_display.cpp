// The goal bar of the HUD, and what its scene needs to keep it going.
#include <algorithm>

#include "engine/animation/sequence_player.h"
#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer_handlers.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_data_accessor.h"
#include "game/goals/goal_system.h"
#include "game/localisation/localization_language_manager.h"

namespace Gameplay::Goals {

// Without a goal it switches itself off, and never on again: see GoalPresenceListener.
class GoalProgressDisplay : public engine::Component, public engine::ClickHandler {
 public:
  static void Describe(engine::TypeOf<GoalProgressDisplay>& type) {
    using Self = GoalProgressDisplay;
    type.Base<engine::Component>()
        .Field("goalLabel", &Self::goalLabel)
        .Field("progressLabel", &Self::progressLabel)
        .Field("mainIcon", &Self::mainIcon)
        .Field("extraIcon", &Self::extraIcon)
        .Field("progressBar", &Self::progressBar)
        .Field("rewardIconHolder", &Self::rewardIconHolder)
        .Field("player", &Self::player)
        .Field("newGoalAnimation", &Self::newGoalAnimation)
        .Field("goalCompleteAnimation", &Self::goalCompleteAnimation);
  }

 private:
  static BaseGoalHandler* Handler() { return GoalSystem::TryGetHandler(GoalSystem::CurrentGoalType()); }

  void WhenStarted() override {
    GoalSystem::OnGoalSet() += {this, &GoalProgressDisplay::OnGoalSet};
    GoalSystem::OnGoalProgress() += {this, &GoalProgressDisplay::ShowProgress};
    GoalSystem::OnGoalCompleted() += {this, &GoalProgressDisplay::Celebrate};
    Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &GoalProgressDisplay::ShowText};
    OnGoalSet();
    // Only the celebration leads on from a goal that was completed between the stage's load and now.
    if (GoalSystem::CheckGoalComplete() && GoalSystem::IsGoalPaid()) Celebrate();
  }

  void WhenClicked(const engine::PointerEvent&) override { GoalSystem::RequestPrompt(); }

  void OnGoalSet() {
    const BaseGoalHandler* handler = Handler();
    if (!handler) return Owner().SetActive(false);
    if (!handler->CheckGoalValid(GoalSystem::CurrentGoalId())) return GoalSystem::StartNewMission();
    ShowIcons(*handler);
    ShowText();
    rewardIconHolder->SetActive(true);
    player->Play(newGoalAnimation);
  }

  // A goal without a picture of its target shows that of its kind.
  void ShowIcons(const BaseGoalHandler& handler) const {
    std::shared_ptr<engine::Sprite> icon = handler.GetDisplayIcon(GoalSystem::CurrentGoalId());
    const engine::Ref<engine::Object> ofKind = GoalDataAccessor::TryGetIconTemplateForGoal(handler.TargetType());
    if (!icon && ofKind) icon = ofKind->Require<engine::Image>().Sprite();
    Show(*mainIcon, icon);
    Show(*extraIcon, handler.GetHasExtraIcon(GoalSystem::CurrentGoalId()));
  }

  static void Show(engine::Image& image, const std::shared_ptr<engine::Sprite>& sprite) {
    image.SetSprite(sprite);
    image.SetEnabled(sprite != nullptr);
  }

  void ShowText() const {
    if (!Handler()) return;
    const std::string text = Handler()->GetDisplayDescription(GoalSystem::CurrentGoalId(), {});
    goalLabel->SetText(engine::Replace(text, "{0}", std::to_string(GoalSystem::RequiredAmount())));
  }

  void ShowProgress(int progress) const {
    const int required = GoalSystem::RequiredAmount();
    progressLabel->SetText(std::to_string(std::min(progress, required)) + "/" + std::to_string(required));
    progressBar->SetFillAmount(required > 0 ? static_cast<float>(progress) / static_cast<float>(required) : 1);
  }

  void Celebrate() const {
    if (player->IsPlaying() && player->Sequence() == goalCompleteAnimation) return;
    rewardIconHolder->SetActive(false);
    player->Play(goalCompleteAnimation);
  }

  engine::Ref<engine::Label> goalLabel;
  engine::Ref<engine::Label> progressLabel;
  engine::Ref<engine::Image> mainIcon;
  engine::Ref<engine::Image> extraIcon;
  engine::Ref<engine::Image> progressBar;
  engine::Ref<engine::Object> rewardIconHolder;
  engine::Ref<engine::SequencePlayer> player;
  std::shared_ptr<engine::Sequence> newGoalAnimation;
  // It ends with a call of GoalRefreshHelper.RefreshGoals, or no next goal starts.
  std::shared_ptr<engine::Sequence> goalCompleteAnimation;
};
static const engine::Registered<GoalProgressDisplay> display;

class GoalRefreshHelper : public engine::Component {
 public:
  void RefreshGoals() { GoalSystem::StartNewMission(); }

  static void Describe(engine::TypeOf<GoalRefreshHelper>& type) {
    type.Base<engine::Component>().Operation("RefreshGoals", &GoalRefreshHelper::RefreshGoals);
  }
};
static const engine::Registered<GoalRefreshHelper> refreshHelper;

// Switches the bar on and off from outside, before the bar itself hears of a goal. At a stage's last star that also
// cuts a celebration short, which would start a goal in the finished stage, with a reward at that stage's income.
class GoalPresenceListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<GoalPresenceListener>& type) {
    type.Base<engine::Component>().Field("onSetHasGoal", &GoalPresenceListener::onSetHasGoal);
  }

 private:
  void WhenStarted() override {
    GoalSystem::OnGoalSet() += {this, &GoalPresenceListener::Tell};
    Stages::StageStarHandling::OnTotalReached() += {this, &GoalPresenceListener::Tell};
    Tell();
  }
  void Tell() const { onSetHasGoal.Raise(GoalSystem::HasGoal()); }

  engine::SceneEvent<bool> onSetHasGoal;
};
static const engine::Registered<GoalPresenceListener> presenceListener;

}  // namespace Gameplay::Goals
