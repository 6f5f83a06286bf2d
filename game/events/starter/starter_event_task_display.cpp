/*
 * Shows one task of the starter event and lets the player collect what it pays. Setup has to come
 * first, as it hands over the task and fills in icon, rewards and goal text. While enabled, the
 * component listens to the task's two events: one redraws the progress, the other the button and
 * the animator. Collect passes the claim on to the task, whose state event then comes back here
 * and locks the button.
 */
#include "game/events/starter/starter_event_task_display.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/draw/sprite.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_payloads.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/rewards/requests/reward_display.h"
#include "game/rewards/tasks/task_manager.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/widgets/rows.h"

namespace Game::StarterEvent {

using Zorv::TaskSystem::TaskManager;

// Parameters of the animator. Complete and Collect are set as bools that last, Hide and Popin are
// fired as triggers, so the animator has to declare them as such.
constexpr engine::AnimatorId kComplete("Complete");
constexpr engine::AnimatorId kCollect("Collect");
constexpr engine::AnimatorId kHide("Hide");
constexpr engine::AnimatorId kPopin("Popin");

void StarterEventTaskDisplay::Setup(std::shared_ptr<Zorv::StarterEvent::StarterEventTaskHandler> task) {
  if (!task) return Owner().SetActive(false);
  // Only stored here; the subscriptions are made in WhenEnabled, which has to run after this.
  // Exchange the task only while the display is disabled, since WhenDisabled unsubscribes from
  // whichever task is cached by then.
  cachedTaskHandler = std::move(task);
  taskIcon->SetSprite(
      TaskManager::GetIcon(cachedTaskHandler->TaskTypeId(), cachedTaskHandler->SpecificRequirementId()));
  const auto overlay = TaskManager::TryGetOverlayIcon(cachedTaskHandler->TaskTypeId());
  // The overlay is optional. Without one its object is hidden, and the null sprite also clears
  // what an earlier task may have left.
  iconOverlay->Owner().SetActive(overlay != nullptr);
  iconOverlay->SetSprite(overlay);

  ShowRewards();
  // The text's key is made from the task's id: "one" looks up "starterevent_mainpanel_task_one". A
  // new task therefore needs a text under that name.
  taskGoalLabel->AssignText("starterevent_mainpanel_task_" + cachedTaskHandler->TaskId);
  RefreshProgress();
}

void StarterEventTaskDisplay::ShowRewards() const {
  // A task with a single reward still hands over two, the second with an empty type, and the
  // display for that one is switched off.
  UI::FillRows(rewardDisplays, cachedTaskHandler->Rewards(), [](auto& display, const auto& reward) {
    reward.RewardType().empty() ? display.Owner().SetActive(false) : display.Setup(reward);
  });
}

int StarterEventTaskDisplay::Day() const { return cachedTaskHandler ? cachedTaskHandler->Day() : -1; }

void StarterEventTaskDisplay::WhenEnabled() {
  if (!cachedTaskHandler) return;
  cachedTaskHandler->OnProgressUpdated += {this, &StarterEventTaskDisplay::RefreshProgress};
  cachedTaskHandler->OnTaskStateUpdated += {this, &StarterEventTaskDisplay::RefreshState};
  // Both are refreshed after subscribing, to catch up on what happened while the display was
  // disabled and heard nothing.
  RefreshState();
  RefreshProgress();
}

void StarterEventTaskDisplay::WhenDisabled() {
  if (!cachedTaskHandler) return;
  cachedTaskHandler->OnProgressUpdated -= {this, &StarterEventTaskDisplay::RefreshProgress};
  cachedTaskHandler->OnTaskStateUpdated -= {this, &StarterEventTaskDisplay::RefreshState};
}

void StarterEventTaskDisplay::HideTask() const { stateAnimator->SetTrigger(kHide); }

void StarterEventTaskDisplay::RevealTask() {
  RefreshProgress();
  stateAnimator->SetTrigger(kPopin);
}

void StarterEventTaskDisplay::RefreshState() const {
  claimButton->SetInteractable(cachedTaskHandler->CanClaim());
  // True only between reaching the goal and collecting: CanClaim turns false as soon as
  // RewardClaimed is set, and the next line takes over. A task finished before its day doesn't
  // show as complete yet.
  stateAnimator->SetBool(kComplete, cachedTaskHandler->CanClaim());
  stateAnimator->SetBool(kCollect, cachedTaskHandler->RewardClaimed);
}

void StarterEventTaskDisplay::RefreshProgress() const {
  progressFillBar->SetFillAmount(static_cast<float>(cachedTaskHandler->ProgressFraction()));
  // Some tasks count on when they are done.
  const int required = engine::TruncateToInt(cachedTaskHandler->RequiredAmount());
  // With 7 done of 5 this gives 5, so the label reads "5/5". Both amounts lose their fraction, so
  // 4.9 of 5 reads "4/5" and doesn't look done too early.
  const int done = std::min(engine::TruncateToInt(cachedTaskHandler->Progress()), required);
  progressLabel->SetText(engine::Format("{0}/{1}", done, required));
}

void StarterEventTaskDisplay::Collect() const {
  if (cachedTaskHandler) {
    const engine::Vec3 place = claimButton->Owner().Position();
    // Isn't passed to anything; what counts is that it lives until the end of this block, and so
    // throughout the claim.
    const Gameplay::Castle::RewardsFlyFrom here(place);
    const MarrowfenStarterEventRewardRequesterInfo requester(place, /*shouldAnimate=*/true);
    // The requester is a local that is passed by pointer, so it is valid only during this call.
    // RequestClaim checks CanClaim itself, so a second press pays nothing.
    cachedTaskHandler->RequestClaim(&requester, {});
  }
  Audio::AudioManager::Instance()->Play("RewardClaim");
}

void StarterEventTaskDisplay::Describe(engine::TypeOf<StarterEventTaskDisplay>& type) {
  using Self = StarterEventTaskDisplay;
  // No code here calls Collect directly. It is reached through the name given to Operation, so
  // renaming that breaks whatever refers to it.
  type.Base<engine::Component>()
      .Field("taskGoalLabel", &Self::taskGoalLabel)
      .Field("progressFillBar", &Self::progressFillBar)
      .Field("progressLabel", &Self::progressLabel)
      .Field("taskIcon", &Self::taskIcon)
      .Field("iconOverlay", &Self::iconOverlay)
      .Field("claimButton", &Self::claimButton)
      .Field("rewardDisplays", &Self::rewardDisplays)
      .Field("stateAnimator", &Self::stateAnimator)
      .Operation("Collect", &Self::Collect);
}
static const engine::Registered<StarterEventTaskDisplay> registered;

}  // namespace Game::StarterEvent
