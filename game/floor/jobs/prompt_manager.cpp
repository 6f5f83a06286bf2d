#include "game/floor/jobs/prompt_manager.h"

#include <algorithm>
#include <functional>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui_rect.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_available_notification.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/customers/tip_object.h"
#include "game/floor/stations/hider_object.h"
#include "game/floor/stations/item_station.h"
#include "game/floor/stations/station_upgrade_notification.h"
#include "game/framework/time/set_timer.h"
#include "game/goals/goal_prompt_manager.h"
#include "game/ui/hud/attention.h"
#include "game/ui/hud/reading_place.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay {

using Customers::CustomerServeNode;
using Economy::UpgradeManager;
using Game::UI::Attention;
using Game::UI::ReadingPlace;
using Game::UI::Weight;
using Goals::GoalPromptManager;

// After that many the player knows about covers, or tips.
constexpr int kTipPrompts = 3;
constexpr int kStagesToLearnIn = 2;
constexpr float kSecondsOfRest = 12;

// What the first stage's camera sees. In the wide view of a late stage an arrow of full size would cover the sign of
// the station behind a crate, and point at that.
constexpr float kViewForFullArrow = 8.4F;
constexpr float kSmallestArrow = 0.7F;

template <class T>
static T* FirstActive(const std::vector<T*>& all, auto isWanted) {
  const auto found = std::ranges::find_if(
      all, [&](T* one) { return one->Owner().IsActiveInHierarchy() && std::invoke(isWanted, one); });
  return found == all.end() ? nullptr : *found;
}

void PromptManager::WhenCreated() {
  refreshTimer = Zorv::Timing::SetTimer::StartTimer(promptRefreshRate, {this, &PromptManager::RefreshPrompt}, true,
                                                    "PromptRefreshTimer", false, false);
  HiderObject::OnHiderRevealed() += {this, &PromptManager::HidePrompt};
  ItemStation::ItemStationClickedEvent() += {this, &PromptManager::StationUpdated};
  TipObject::onTipCollected() += {this, &PromptManager::HidePrompt};
  GoalPromptManager::OnPromptMission() += {this, &PromptManager::PromptGoal};
  GoalPromptManager::OnClearMissionPrompt() += {this, &PromptManager::ResumePrompts};
  Attention::OnChanged() += {this, &PromptManager::TellAttention};
  UpgradeManager::ProductUpgraded() += {this, &PromptManager::AskForAttention};
  AskForAttention();
}

void PromptManager::WhenDestroyed() {
  if (refreshTimer) refreshTimer->Owner().Destroy();
}

// Until its first station stands, the mine has the player to itself, also while the arrow rests.
void PromptManager::AskForAttention() {
  if (UpgradeManager::IsMineEmpty() && Tutorial::TutorialManager::HasCompletedBasicTutorial())
    return Attention::Ask(*this, Weight::Urgent);
  if (!promptShowing) return Attention::Withdraw(*this);
  // In a challenge the mine's hidden HUD keeps everybody else quiet, and the clock runs while a crate stands unopened.
  Attention::Ask(*this, Stages::GameplayMode::IsChallenge() ? Weight::Urgent : Weight::Reward);
}

void PromptManager::TellAttention() { onSetHasAttention.Raise(Attention::Has(*this)); }

// The news of a stage would cover half of the arrow.
void PromptManager::RefreshPrompt() { PointAt(ReadingPlace::HasNews() ? nullptr : NextTarget()); }

// It comes as soon as they are gone, and a station's panel with them.
void PromptManager::EachFrame() {
  const bool isReading = ReadingPlace::IsInUse(Owner());
  if (std::exchange(wasReading, isReading) && !isReading) refreshTimer->SetTimeRemaining(0);
}

engine::Object* PromptManager::NextTarget() {
  // For as long as it takes: somebody paid for what is in there.
  const auto canBeOpened = [](const HiderObject* cover) { return !cover->Locked() && !cover->Revealed(); };
  if (const HiderObject* cover = FirstActive(HiderObject::All(), canBeOpened)) return &cover->Owner();
  if (!FirstActive(ItemStation::All(), &ItemStation::Unlocked)) {
    const auto* first =
        FirstActive(ItemStation::All(), [](const ItemStation* station) { return station->ItemId() == 0; });
    return first ? &first->Owner() : nullptr;
  }
  const auto* counter = tipPromptedCount < kTipPrompts
                            ? FirstActive(engine::Scenes::All<CustomerServeNode>(), &CustomerServeNode::TipWaiting)
                            : nullptr;
  if (counter) {
    ++tipPromptedCount;
    return &counter->TipObjectHolder().Owner();
  }
  if (!IsNewcomerResting()) return nullptr;
  // Whoever only ever buys levels would stay in the first stage for half an hour.
  if (const auto* badge = engine::Scenes::Get<Game::UI::UnlockAvailableNotification>()) return badge->Owner().Parent();
  const auto* sign =
      FirstActive(engine::Scenes::All<StationUpgradeNotification>(), &StationUpgradeNotification::IsShowing);
  return sign ? &sign->Owner() : nullptr;
}

bool PromptManager::IsNewcomerResting() const {
  return Stages::StageManager::OverallStageIndex() < kStagesToLearnIn && !Stages::GameplayMode::IsChallenge() &&
         engine::Input::IsQuietFor(kSecondsOfRest);
}

void PromptManager::PointAt(engine::Object* target) {
  promptShowing = target != nullptr;
  promptTarget = target;
  if (target) {
    const bool isOnHud = engine::Canvas::RootAbove(*target) != nullptr;
    if (!isOnHud) tracker->SetTarget(target);
    promptVisual->SetFollowTarget(isOnHud ? target : &tracker->Owner());
    promptVisual->MatchTarget();
    const engine::Camera* camera = isOnHud ? nullptr : engine::Camera::Main();
    const float size = camera ? engine::Clamp(kViewForFullArrow / camera->OrthographicSize(), kSmallestArrow, 1.0F) : 1;
    promptVisual->Owner().SetLocalScale({size, size, 1});
  }
  tracker->Owner().SetActive(promptShowing);
  promptVisual->Owner().SetActive(promptShowing && !IsArrowCovered());
  AskForAttention();
}

// Only its tip would stick out from under a station's panel. Nothing else points at a crate, so there it stays.
bool PromptManager::IsArrowCovered() const {
  return arrow && !promptTarget->Get<HiderObject>() && ReadingPlace::Covers(*arrow);
}

void PromptManager::HidePrompt() {
  PointAt(nullptr);
  if (refreshTimer) refreshTimer->ResetTimer();
}

void PromptManager::PausePrompts() {
  if (refreshTimer) refreshTimer->SetIsPaused(true);
  HidePrompt();
}

void PromptManager::ResumePrompts() {
  if (refreshTimer) refreshTimer->SetIsPaused(false);
}

void PromptManager::StationUpdated(ItemStation* station) {
  if (station && promptShowing) HidePrompt();
}

void PromptManager::Describe(engine::TypeOf<PromptManager>& type) {
  type.Base<engine::Component>()
      .Field("promptVisual", &PromptManager::promptVisual)
      .Field("arrow", &PromptManager::arrow)
      .Field("tracker", &PromptManager::tracker)
      .Field("promptRefreshRate", &PromptManager::promptRefreshRate)
      .Field("onSetHasAttention", &PromptManager::onSetHasAttention)
      .Operation("HidePrompt", &PromptManager::HidePrompt)
      .Operation("PausePrompts", &PromptManager::PausePrompts)
      .Operation("ResumePrompts", &PromptManager::ResumePrompts);
}
static const engine::Registered<PromptManager> registered;

}  // namespace Gameplay
