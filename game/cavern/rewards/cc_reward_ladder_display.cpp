/*
 * Draws a long reward ladder with few widgets: each row keeps its tier's data and states, and a
 * widget lent to it is filled from them. SetRewards collects the rows once the base class has
 * dealt with the tiers. UpdateVisibleTiers then takes widgets from rows out of view and lends them
 * to rows in view. FindPlayer picks the row to show and leaves the movement to the scroll lock
 * target, which can also follow a row frame by frame.
 */
#include "game/cavern/rewards/cc_reward_ladder_display.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"
#include "game/ui/scene/scroll_view_focus_extensions.h"
#include "game/ui/screens/ui_visibility_util.h"

namespace Events::CrystalCavern {

using namespace engine;
using namespace Gameplay::Castle::Extensions::ScrollViewFocusExtensions;
using Ladder = Gameplay::Events::BaseEventRewardLadderController;

constexpr float kViewMargin = 2;

static const Registered<CCRewardTierDisplay> registeredWidget;

void CCRewardTier::Setup(int tierIndex, const Data::DataEventRewardTier& tier) {
  SetActive(true);
  index = tierIndex;
  cachedTierData = tier;
  if (tierDisplay) tierDisplay->Setup(index, tier);
}

void CCRewardTier::SetMilestoneReached(bool reached) {
  hasReachedMilestone = reached;
  if (tierDisplay) tierDisplay->SetMilestoneReached(reached);
}

// Any free state but Unavailable counts as a reached milestone, so this replaces what
// SetMilestoneReached noted before.
void CCRewardTier::UpdateValue(EventRewardDisplayState freeState, EventRewardDisplayState premiumState) {
  cachedFreeState = freeState;
  cachedPremiumState = premiumState;
  hasReachedMilestone = freeState != EventRewardDisplayState::Unavailable;
  if (tierDisplay) tierDisplay->UpdateValue(freeState, premiumState);
}

void CCRewardTier::SetPremiumLocked(bool locked) {
  premiumLocked = locked;
  if (tierDisplay) tierDisplay->SetPremiumLocked(locked);
}

UiRect& CCRewardTier::Rect() { return Owner().Require<UiRect>(); }

// The widget may still carry another row's tier, so all that is cached gets played back into it,
// Setup first. A row with index -1 has no tier yet and stops before that; its own Setup fills the
// widget later.
void CCRewardTier::RegisterDisplay(CCRewardTierDisplay& display) {
  tierDisplay = &display;
  display.Owner().SetParent(&Owner());
  display.Owner().SetLocalPosition({});
  display.SetActive(true);
  if (index < 0) return;
  display.Setup(index, cachedTierData);
  display.SetMilestoneReached(hasReachedMilestone);
  display.UpdateValue(cachedFreeState, cachedPremiumState);
  display.SetPremiumLocked(premiumLocked);
}

// Needs a widget to be there, because the reference is followed unchecked; ask HasTierDisplay
// first. The widget stays a child of this row, inactive, until another row takes it over.
CCRewardTierDisplay& CCRewardTier::UnregisterDisplay() {
  CCRewardTierDisplay& display = *std::exchange(tierDisplay, {});
  display.SetActive(false);
  return display;
}

void CCRewardTier::Describe(TypeOf<CCRewardTier>& type) { type.Base<BaseEventRewardTierDisplay>(); }
static const Registered<CCRewardTier> registeredRow;

void CCRewardLadderDisplay::SetRewards(const Tiers& tiers) {
  EventRewardLadderDisplay::SetRewards(tiers);
  rewardTiers.clear();
  for (const auto& display : TierDisplays()) {
    if (auto* row = dynamic_cast<CCRewardTier*>(display.Get())) rewardTiers.emplace_back(row);
  }
}

// Two passes, so that a row can reuse the widget of one further down. If rows 3 to 7 hold widgets
// and the view moves to rows 2 to 6, row 7 gives its widget up before row 2 asks, and no copy is
// made.
void CCRewardLadderDisplay::UpdateVisibleTiers() {
  using Zorv::General::UIVisibilityUtil::IsVerticallyVisible;
  const auto isInView = [this](CCRewardTier& row) {
    return row.Owner().IsActiveInHierarchy() && IsVerticallyVisible(&row.Rect(), viewport.Get(), kViewMargin);
  };
  // What goes first frees its widget for what comes.
  for (const auto& row : rewardTiers) {
    if (row->HasTierDisplay() && !isInView(*row)) displayPool.emplace(&row->UnregisterDisplay());
  }
  for (const auto& row : rewardTiers) {
    if (!row->HasTierDisplay() && isInView(*row)) row->RegisterDisplay(GetNewRewardDisplay());
  }
}

// Copies the template only when the pool is empty. A copy starts out below the ladder itself, and
// RegisterDisplay moves it to its row.
CCRewardTierDisplay& CCRewardLadderDisplay::GetNewRewardDisplay() {
  if (displayPool.empty()) return widgetTemplate->Owner().Copy(&Owner()).Require<CCRewardTierDisplay>();
  CCRewardTierDisplay& display = *displayPool.front();
  displayPool.pop();
  return display;
}

Routine CCRewardLadderDisplay::FindPlayer() {
  // A screen that has only just been made comes in before it has its rows.
  co_await Until([this] { return !rewardTiers.empty(); });
  const int first = FirstClaimable();
  // With ten rows, nothing to claim and 3 as the highest tier, this gives row 4. With 9 as the
  // highest it gives 10, which is cut back to 9, the last row.
  const int tier = first >= 0 ? first : Ladder::GetHighest(EventType()) + 1;
  scrolling->JumpToTarget(rewardTiers.at(std::min(tier, static_cast<int>(rewardTiers.size()) - 1))->Rect());
}

void CCRewardLadderDisplay::Describe(TypeOf<CCRewardLadderDisplay>& type) {
  type.Base<EventRewardLadderDisplay>()
      .Field("rowTemplate", &CCRewardLadderDisplay::rowTemplate)
      .Field("rewardTierHolder", &CCRewardLadderDisplay::rewardTierHolder)
      .Field("widgetTemplate", &CCRewardLadderDisplay::widgetTemplate)
      .Field("viewport", &CCRewardLadderDisplay::viewport)
      .Field("scrolling", &CCRewardLadderDisplay::scrolling)
      .Operation("UpdateVisibleTiers", &CCRewardLadderDisplay::UpdateVisibleTiers)
      .Operation("ShowWhereThePlayerIs", &CCRewardLadderDisplay::ShowWhereThePlayerIs);
}
static const Registered<CCRewardLadderDisplay> registeredLadder;

void CCRewardLadderScrollLockTarget::SetTarget(UiRect& rect) {
  target = &rect;
  trackTarget = true;
}

// Leaves target and trackTarget as they are, so a row that is being followed stays followed.
void CCRewardLadderScrollLockTarget::JumpToTarget(UiRect& rect) {
  StartRoutine(FocusOnItemRoutine(scrollRect, &rect, quickScrollRate));
}

void CCRewardLadderScrollLockTarget::EachFrame() {
  if (trackTarget && target) FocusOnItem(*scrollRect, *target);
}

void CCRewardLadderScrollLockTarget::Describe(TypeOf<CCRewardLadderScrollLockTarget>& type) {
  type.Base<Component>()
      .Field("scrollRect", &CCRewardLadderScrollLockTarget::scrollRect)
      .Field("quickScrollRate", &CCRewardLadderScrollLockTarget::quickScrollRate)
      .Operation("StopTracking", &CCRewardLadderScrollLockTarget::StopTracking);
}
static const Registered<CCRewardLadderScrollLockTarget> registeredScrolling;

}  // namespace Events::CrystalCavern
