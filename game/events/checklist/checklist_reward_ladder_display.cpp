/*
 * Shows the event's reward ladder, scrolls it to the rung that matters now and plays the unlocking
 * of the second prizes. The base display supplies the tiers, and the scrolling runs again whenever
 * the page is enabled. For the unlocking, a separate component compares a saved flag with what is
 * available now and raises a scene event; the ladder's own part is a routine that first prepares
 * the tiers and then opens them one by one.
 */
#include "game/events/checklist/checklist_reward_ladder_display.h"

#include <algorithm>
#include <optional>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/save/saved.h"
#include "game/ui/scene/scroll_view_focus_extensions.h"

namespace Gameplay::Events::ChecklistEvent {

using Display = ChecklistRewardLadderDisplay;
using Ladder = BaseEventRewardLadderController;
using Tier = ChecklistRewardTierDisplay;

void Tier::Setup(int tierIndex, const Data::DataEventRewardTier& tier) {
  ClaimableRewardTierDisplay::Setup(tierIndex, tier);
  // The index counts from 0 and the name from 1, so index 0 becomes "ChecklistRung1".
  Owner().SetName("ChecklistRung" + std::to_string(tierIndex + 1));
}

void Tier::Describe(engine::TypeOf<Tier>& type) {
  type.Base<ClaimableRewardTierDisplay>()
      .Field("onPrepareUnlock", &Tier::onPrepareUnlock)
      .Field("onRunUnlock", &Tier::onRunUnlock);
}
static const engine::Registered<Tier> tierDisplay;

void Display::WhenStarted() {
  EventRewardLadderDisplay::WhenStarted();
  ChecklistEventManager::OnEventDataReset() += {this, [this] { ResetProgress(); }};
  // Repeated here after the base class has started, because an enabling that came before the tiers
  // existed will have returned without scrolling.
  ShowWhereThePlayerIs();
}

void Display::WhenEnabled() { ShowWhereThePlayerIs(); }

void Display::ShowWhereThePlayerIs() const {
  // With no tiers, last would be -1 and the lookup below would read outside the list.
  if (TierDisplays().empty()) return;
  const int claimable = FirstClaimable();
  // A negative result means nothing can be claimed, and the rung after the highest is taken. On a
  // finished ladder that lies past the end: with ten rungs and a highest index of 9 it gives 10,
  // which the min brings back to 9.
  const int tier = claimable >= 0 ? claimable : Ladder::GetHighest(EventType()) + 1;
  const int last = static_cast<int>(TierDisplays().size()) - 1;
  Castle::Extensions::ScrollViewFocusExtensions::FocusOnItem(*scrollView, TierDisplays()[std::min(tier, last)]->Rect());
}

void Display::RunPremiumReveal() {
  // A reveal still under way is stopped first, or two routines would be opening the same tiers at
  // once.
  revealSequenceRoutine.Stop();
  revealSequenceRoutine = StartRoutine(RevealSequence());
}

engine::Routine Display::RevealSequence() {
  co_await engine::NextFrame{};
  // The routine keeps its own list, since it is suspended between tiers and the display's list
  // could change meanwhile.
  std::vector<engine::Ref<Tier>> tiers;
  for (const auto& display : TierDisplays()) tiers.emplace_back(dynamic_cast<Tier*>(display.Get()));
  // The tiers are prepared together before the first delay, so the later ones are ready while they
  // wait. With delays of 0.5 and 0.2 seconds, the third opens about 0.9 seconds after this.
  for (const auto& tier : tiers) tier->PreparePremiumUnlock();
  co_await engine::Seconds{initialPremiumRevealDelay};
  for (const auto& tier : tiers) {
    tier->RunPremiumUnlock();
    co_await engine::Seconds{premiumRevealDelay};
  }
}

void Display::Describe(engine::TypeOf<Display>& type) {
  type.Base<EventRewardLadderDisplay>()
      .Field("tierDisplayTemplate", &Display::tierDisplayTemplate)
      .Field("rewardTierHolder", &Display::rewardTierHolder)
      .Field("scrollView", &Display::scrollView)
      .Field("initialPremiumRevealDelay", &Display::initialPremiumRevealDelay)
      .Field("premiumRevealDelay", &Display::premiumRevealDelay)
      .Operation("RunPremiumReveal", &Display::RunPremiumReveal);
}
static const engine::Registered<Display> ladderDisplay;

namespace {

// Runs the reveal once the second prizes have become available to a player who has seen them locked.
class ChecklistEventPremiumRevealBehaviour : public engine::Component {
  using Self = ChecklistEventPremiumRevealBehaviour;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("onRunRewardSequence", &Self::onRunRewardSequence)
        .Operation("CheckShouldShow", &Self::CheckShouldShow);
  }

 private:
  void CheckShouldShow() const;

  engine::SceneEvent<> onRunRewardSequence;
};
const engine::Registered<ChecklistEventPremiumRevealBehaviour> premiumReveal;

// It lasts beyond the page, which is only made for who looks. None before the first look.
using SaveValueSeen = Zorv::Save::SaveValueOf<std::optional<bool>>;
Zorv::Save::StaticSaved<ChecklistEventPremiumRevealBehaviour, SaveValueSeen> saveHasSeenPremium(
    "Checklist Event Has Seen Premium");

// With nothing saved, the present state is stored and no reveal plays, even if the prizes are
// already available. A saved false followed by available prizes plays it once; a saved true ends
// the matter. So a player who looks, buys and looks again gets the reveal on the second look.
void ChecklistEventPremiumRevealBehaviour::CheckShouldShow() const {
  const bool isAvailable = Ladder::GetPremiumRewardsAvailable(Data::DataEventType::MiniEvent);
  const std::optional<bool> hasSeen = saveHasSeenPremium->Value();
  if (hasSeen == true) return;
  // Stored before the event is raised, so a check made from within a listener doesn't start the
  // reveal again.
  saveHasSeenPremium->SetValue(isAvailable);
  if (hasSeen == false && isAvailable) onRunRewardSequence.Raise();
}

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent
