/*
 * Shows a ladder without holding it: the displays read its state through static calls at the start
 * and then follow its events, each filtered by event type. EventRewardLadderDisplay keeps the
 * widgets of the tiers, caches the highest tier and the claims, and turns them into a state for
 * each reward, which the widget hands to its slots. ClaimableRewardTierDisplay sends claims back
 * to the ladder and plays the effects of unlocks and rewards. A separate component shows only the
 * next unclaimed reward of one track.
 */
#include "game/events/ladder/event_reward_ladder_display.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_rect.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/rewards/effects/reward_effects.h"

namespace Gameplay::Events {

using ChecklistEvent::ChecklistEventRewardEffect;
using ChecklistEvent::ChecklistEventRewardUnlockBehaviour;
using Ladder = BaseEventRewardLadderController;
using State = EventRewardDisplayState;

void BaseEventRewardTierDisplay::Describe(engine::TypeOf<BaseEventRewardTierDisplay>& type) {
  type.Base<engine::Component>();
}

// The tiers come first, since SetProgress does nothing without widgets. Listening has to begin
// before the last line, whose answer arrives as the OnSetClaimedRewards event and brings the
// states up to date.
void EventRewardLadderDisplay::WhenStarted() {
  SetRewards(Ladder::GetRewards(EventType()));
  cachedHighestAvailable = Ladder::GetHighest(EventType());
  SetProgress(cachedHighestAvailable, Ladder::GetProgress(EventType()));
  FollowLadder();
  Ladder::RequestNotifyClaimedRewards(EventType());
}

void EventRewardLadderDisplay::FollowLadder() {
  Ladder::OnSetRewards() += {this, [this](Data::DataEventType eventType, const Tiers& tiers) {
                               if (eventType == EventType()) SetRewards(tiers);
                             }};
  // Reached tiers and claims arrive as separate events. Each handler stores its part and works the
  // states out from both caches.
  Ladder::OnSetHighestRewardAvailable() += {this, [this](Data::DataEventType eventType, int highest) {
                                              if (eventType != EventType()) return;
                                              cachedHighestAvailable = highest;
                                              UpdateRewardStates();
                                            }};
  Ladder::OnSetProgressPercent() += {this, [this](Data::DataEventType eventType, int highest, float progress) {
                                       if (eventType == EventType()) SetProgress(highest, progress);
                                     }};
  Ladder::OnSetClaimedRewards() +=
      {this, [this](Data::DataEventType eventType, const std::vector<int>& free, const std::vector<int>& premium) {
         if (eventType != EventType()) return;
         cachedClaimedFree = free;
         cachedClaimedPremium = premium;
         UpdateRewardStates();
       }};
  // Only the lock of the premium slots changes here; the states of the rewards stay as they are.
  Ladder::OnSetBoostAvailable() += {this, [this](Data::DataEventType eventType, bool available) {
                                      if (eventType != EventType()) return;
                                      for (const auto& display : tierDisplays) display->SetPremiumLocked(!available);
                                    }};
}

bool EventRewardLadderDisplay::IsPremiumAvailable() const { return Ladder::GetPremiumRewardsAvailable(EventType()); }

// Adds the reached tiers to the way towards the next and divides by the number of widgets. With 4
// widgets, highest tier 1 and half the way to the next, it gives (2 + 0.5) / 4 = 0.625.
void EventRewardLadderDisplay::SetProgress(int highestReached, float progressToNext) {
  // Without widgets the division below would be by zero.
  if (tierDisplays.empty()) return;
  const float reached = static_cast<float>(highestReached + 1) + progressToNext;
  onSetProgressPercent.Raise(reached / static_cast<float>(tierDisplays.size()));
}

// Widgets are kept for a longer list to come. One that is new learns its state with all others.
void EventRewardLadderDisplay::SetRewards(const Tiers& tiers) {
  const bool isLocked = !IsPremiumAvailable();
  // Adds only what is lacking: with 3 widgets and 5 tiers, two copies of the template are made
  // below the holder.
  while (tierDisplays.size() < tiers.size()) {
    engine::Object& copy = RewardTierDisplayTemplate().Owner().Copy(&RewardTierHolder());
    tierDisplays.emplace_back(copy.Require<BaseEventRewardTierDisplay>());
  }
  for (std::size_t i = 0; i < tierDisplays.size(); ++i) {
    BaseEventRewardTierDisplay& display = *tierDisplays[i];
    // With 5 widgets and 3 tiers, those at 3 and 4 are switched off. Setup switches them on again
    // when a longer list needs them.
    if (i >= tiers.size()) {
      display.SetActive(false);
      continue;
    }
    display.Setup(static_cast<int>(i), tiers[i]);
    display.SetPremiumLocked(isLocked);
  }
}

// A claim outranks the progress, so a claimed tier stays claimed even if the highest tier falls
// below it. Whether the tier has a reward on that track isn't considered, so callers that care
// must check it.
State EventRewardLadderDisplay::GetRewardState(const std::vector<int>& claimed, int tierIndex) const {
  if (std::ranges::count(claimed, tierIndex) > 0) return State::Claimed;
  return cachedHighestAvailable >= tierIndex ? State::Available : State::Unavailable;
}

void EventRewardLadderDisplay::UpdateRewardStates() const {
  for (int i = 0; i < std::ssize(tierDisplays); ++i) {
    tierDisplays[i]->UpdateValue(GetRewardState(cachedClaimedFree, i), GetRewardState(cachedClaimedPremium, i));
  }
}

// Asks the ladder for the tiers, as this display doesn't keep them, but judges claims by its own
// caches. Within a tier the free reward comes before the premium one, and -1 means that none
// waits.
int EventRewardLadderDisplay::FirstClaimable() const {
  const Tiers tiers = Ladder::GetRewards(EventType());
  const auto waits = [&](const std::vector<int>& claimed, int tier) {
    return GetRewardState(claimed, tier) == State::Available;
  };
  for (int i = 0; i < std::ssize(tiers); ++i) {
    if (waits(cachedClaimedFree, i) && tiers[i].TryGetFreeReward()) return i;
    if (waits(cachedClaimedPremium, i) && tiers[i].TryGetPremiumReward()) return i;
  }
  return -1;
}

// Forgets only what this display has cached. The ladder keeps its progress and claims and can
// report them again.
void EventRewardLadderDisplay::ResetProgress() {
  cachedHighestAvailable = -1;
  cachedClaimedFree.clear();
  cachedClaimedPremium.clear();
  SetProgress(cachedHighestAvailable, 0);
}

void EventRewardLadderDisplay::Describe(engine::TypeOf<EventRewardLadderDisplay>& type) {
  type.Base<engine::Component>()
      .Field("onSetProgressPercent", &EventRewardLadderDisplay::onSetProgressPercent)
      .Operation("ResetProgress", &EventRewardLadderDisplay::ResetProgress);
}

void EventRewardTierDisplay::SetActive(bool active) { Owner().SetActive(active); }

// Hides the slot alone, so a tier with a reward on one track still shows that one.
static void Show(EventRewardDisplay& slot, const std::optional<Castle::CastleReward>& reward) {
  if (reward) {
    slot.SetReward(*reward);
  } else {
    slot.Owner().SetActive(false);
  }
}

// Switches itself on first, because the widget may have been hidden while the list was shorter.
// Listeners get the index from 0 and, as text, the number from 1: index 0 reads "1".
void EventRewardTierDisplay::Setup(int tierIndex, const Data::DataEventRewardTier& tier) {
  SetActive(true);
  index = tierIndex;
  onSetRewardIndex.Raise(index);
  onSetRewardIndexReadable.Raise(std::to_string(index + 1));
  Show(*freeRewardDisplay, tier.TryGetFreeReward());
  Show(*premiumRewardDisplay, tier.TryGetPremiumReward());
  onSetRewardRequirement.Raise(engine::Format(RequirementFormat(), tier.taskPointTotal));
}

// Both tracks share one requirement, so the free state is enough to tell whether the tier is
// reached. Claimed counts as reached too.
void EventRewardTierDisplay::UpdateValue(State freeState, State premiumState) {
  SetMilestoneReached(freeState != State::Unavailable);
  freeRewardDisplay->SetState(freeState);
  premiumRewardDisplay->SetState(premiumState);
}

engine::UiRect& EventRewardTierDisplay::Rect() { return Owner().Require<engine::UiRect>(); }

void EventRewardTierDisplay::Describe(engine::TypeOf<EventRewardTierDisplay>& type) {
  type.Base<BaseEventRewardTierDisplay>()
      .Field("freeRewardDisplay", &EventRewardTierDisplay::freeRewardDisplay)
      .Field("premiumRewardDisplay", &EventRewardTierDisplay::premiumRewardDisplay)
      .Field("onSetRewardIndex", &EventRewardTierDisplay::onSetRewardIndex)
      .Field("onSetRewardIndexReadable", &EventRewardTierDisplay::onSetRewardIndexReadable)
      .Field("onSetRewardRequirement", &EventRewardTierDisplay::onSetRewardRequirement)
      .Field("onSetMilestoneReached", &EventRewardTierDisplay::onSetMilestoneReached);
}
static const engine::Registered<EventRewardTierDisplay> registered;

// Reads the highest tier before listening, so tiers that were reached earlier don't play their
// unlock when the screen opens.
void ClaimableRewardTierDisplay::WhenStarted() {
  cachedHighestIndex = Ladder::GetHighest(EventType());
  Ladder::OnSetHighestRewardAvailable() += {this, &ClaimableRewardTierDisplay::HandleSetHighest};
  Ladder::OnRewardClaimed() += {this, &ClaimableRewardTierDisplay::HandleReward};
}

void ClaimableRewardTierDisplay::Claim(bool premium) const {
  // Has to be a named variable: it lives until the method ends and so spans the claim below, while
  // a temporary would be gone before it.
  const Castle::RewardsFlyFrom slot((premium ? PremiumDisplay() : FreeDisplay()).Owner().Position());
  Ladder::ClaimReward(EventType(), Index(), premium);
}

// Once for each display, also when progress is lost and made again.
void ClaimableRewardTierDisplay::HandleSetHighest(Data::DataEventType eventType, int highest) {
  if (eventType != EventType() || highest <= cachedHighestIndex) return;
  // True only for the step that crosses this tier. For index 3, going from 1 to 4 is new, and
  // going on from 4 to 5 isn't.
  const bool isNew = cachedHighestIndex < Index() && highest >= Index();
  // Stored before the return below, so steps that don't reach this tier move the mark as well.
  cachedHighestIndex = highest;
  if (!isNew) return;
  // Inactive objects are included, so an unlock effect that is hidden until now gets its call too.
  for (const auto* unlock : Owner().AllBelow<ChecklistEventRewardUnlockBehaviour>(engine::Include::Inactive)) {
    unlock->HandleUnlock();
  }
}

// A widget that isn't visible in the hierarchy plays nothing. The effects are looked for only
// below the slot of the track that was claimed.
void ClaimableRewardTierDisplay::HandleReward(Data::DataEventType eventType, int tier, bool premium,
                                              const Castle::CastleReward& reward) const {
  if (eventType != EventType() || tier != Index() || !Owner().IsActiveInHierarchy()) return;
  const engine::Object& slot = (premium ? PremiumDisplay() : FreeDisplay()).Owner();
  for (const auto* effect : slot.AllBelow<ChecklistEventRewardEffect>()) effect->HandleReward(reward);
}

void ClaimableRewardTierDisplay::Describe(engine::TypeOf<ClaimableRewardTierDisplay>& type) {
  type.Base<EventRewardTierDisplay>()
      .Operation("ClaimFree", &ClaimableRewardTierDisplay::ClaimFree)
      .Operation("ClaimPremium", &ClaimableRewardTierDisplay::ClaimPremium);
}

// The first reward of a track that waits to be earned or claimed.
class EventRewardNextUnclaimedRewardDisplay : public engine::Component {
  using Self = EventRewardNextUnclaimedRewardDisplay;

 public:
  // Data sets eventType and premium, which together choose the ladder and the track to follow.
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("eventType", &Self::eventType)
        .Field("premium", &Self::premium)
        .Field("onSetAnyAvailable", &Self::onSetAnyAvailable)
        .Field("onSetClaimable", &Self::onSetClaimable)
        .Field("rewardDisplay", &Self::rewardDisplay);
  }

 private:
  // Shows the current reward once, then again whenever tiers, reached tiers or claims change. The
  // handlers copy showIfMine, since the local is gone by the time they run.
  void WhenStarted() override {
    Show();
    const auto showIfMine = [this](Data::DataEventType changed) {
      if (changed == eventType) Show();
    };
    Ladder::OnSetRewards() += {this, [=](Data::DataEventType changed, const Ladder::Tiers&) { showIfMine(changed); }};
    Ladder::OnSetHighestRewardAvailable() += {this, [=](Data::DataEventType changed, int) { showIfMine(changed); }};
    Ladder::OnRewardClaimed() +=
        {this, [=, this](Data::DataEventType changed, int, bool ofPremium, const Castle::CastleReward&) {
           // A claim on the other track can't change which reward is next on this one.
           if (ofPremium == premium) showIfMine(changed);
         }};
  }

  // When no reward is left, only onSetAnyAvailable is raised. The icon and the claimable flag keep
  // their last values, so listeners have to hide them by that event.
  void Show() const {
    const std::optional<UnclaimedReward> next = premium ? Ladder::TryGetFirstUnclaimedPremiumReward(eventType)
                                                        : Ladder::TryGetFirstUnclaimedFreeReward(eventType);
    onSetAnyAvailable.Raise(next.has_value());
    if (!next) return;
    onSetClaimable.Raise(next->claimable);
    rewardDisplay->Setup(next->reward);
  }

  Data::DataEventType eventType{};
  bool premium = false;
  engine::SceneEvent<bool> onSetAnyAvailable;
  engine::SceneEvent<bool> onSetClaimable;
  engine::Ref<EventRewardDisplayIcon> rewardDisplay;
};
static const engine::Registered<EventRewardNextUnclaimedRewardDisplay> registeredNext;

}  // namespace Gameplay::Events
