/*
 * Shows what a spell's milestones pay and hands over the rewards that wait in the cache. The popup
 * fills one row per milestone of the requested spell and rebuilds the rows when the cache reports
 * a change. The collect screen waits a moment, gathers the cached rewards into slots, and on
 * claiming hides itself before it tells the cache to pay. Both grow a pool of copies from a
 * template and switch off the ones left over, so the display at a place belongs to the item at
 * that place in the last list.
 */
#include "game/challenges/artifacts/artifact_reward_screens.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_reward_cache_helper.h"
#include "game/challenges/artifacts/artifact_ui_screen.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/rewards/effects/reward_effects.h"
#include "loc_ids/simple_spells.h"

namespace Gameplay::Artifacts {

using Castle::CastleReward;
using Castle::CastleRewardType;
using Events::EventRewardDisplay;
using Events::EventRewardDisplayState;

namespace {

// An empty reward only switches the slot off. What the slot showed before is not cleared, so
// SetActive has to follow has_value on each call.
void Show(const std::optional<CastleReward>& reward, EventRewardDisplay& slot) {
  slot.SetActive(reward.has_value());
  if (reward) slot.SetReward(*reward);
}

void ShowClaimed(bool isClaimed, EventRewardDisplay& slot) {
  slot.SetState(isClaimed ? EventRewardDisplayState::Claimed : EventRewardDisplayState::Available);
}

// The display at that place, made when it is first needed.
template <class Display>
Display& DisplayAt(std::size_t place, std::vector<engine::Ref<Display>>& made, const engine::Ref<Display>& original,
                   const engine::Ref<engine::Object>& holder) {
  // Grows the pool by one at most, so place may not exceed made.size(). Callers count up from 0,
  // which keeps to that.
  if (place == made.size()) made.emplace_back(original->Owner().Copy(holder.Get()).template Require<Display>());
  made[place]->Owner().SetActive(true);
  return *made[place];
}

// Displays are kept for reuse, not destroyed. After a list of five, a list of three fills places 0
// to 2, and this switches off 3 and 4.
template <class Display>
void HideFrom(std::size_t first, const std::vector<engine::Ref<Display>>& displays) {
  for (std::size_t i = first; i < displays.size(); ++i) displays[i]->Owner().SetActive(false);
}

}  // namespace

// The index is the milestone's position in the spell's whole list, since the artifact looks up its
// claims by it. It is not the row's place on the screen.
void ArtifactRewardMilestoneDisplay::Setup(const DataArtifactRewardMilestone& milestone, const Artifact& artifact,
                                           int index) const {
  levelText->SetText(Zorv::Localization::LocalizationManager::GetText(LocIdsSimpleSpells::SpellbookMilestoneLevel,
                                                                      {milestone.unlockLevel}));
  Show(milestone.GetFreeReward(), *freeRewardDisplay);
  Show(milestone.GetPremiumReward(), *premiumRewardDisplay);
  // Marks on switched-off objects are included, or a mark that is hidden now could not be told of
  // a change. Each mark gets both calls and ignores the one that does not match its isPremium.
  for (const auto* mark : Owner().AllBelow<ArtifactRewardStateConditionalBehaviour>(engine::Include::Inactive)) {
    mark->SetClaimed(false, artifact.HasClaimedFreeReward(index));
    mark->SetClaimed(true, artifact.HasClaimedPremiumReward(index));
  }
}

void ArtifactRewardMilestoneDisplay::SetFreeRewardClaimed(bool isClaimed) const {
  ShowClaimed(isClaimed, *freeRewardDisplay);
}

void ArtifactRewardMilestoneDisplay::SetPremiumRewardClaimed(bool isClaimed) const {
  ShowClaimed(isClaimed, *premiumRewardDisplay);
}

// Serves both to open the popup and to refresh it while it is open. The artifact is kept so that
// OnRewardsChanged can run this again.
void ArtifactRewardDisplayPopup::DisplaySpell(const engine::Ref<Artifact>& artifact) {
  cachedArtifact = artifact;
  nameLabel->SetText(artifact->ArtifactName());
  descriptionLabel->SetText(ArtifactDataAccessor::GetArtifactDescriptionText(artifact->ArtifactId()));
  // The icon is the one optional part here; the labels, the screen and the template must be set.
  if (icon) icon->SetSprite(artifact->IconSprite());
  if (!screen->IsDisplaying()) screen->Display(false);

  const auto milestones = ArtifactDataAccessor::GetRewardMilestones(artifact->ArtifactId());
  std::size_t shown = 0;
  // Two counters run here: index goes through the whole list, shown through the rows. With 2
  // skipped milestones out of 5, indices 2, 3 and 4 land in rows 0, 1 and 2. If all are skipped,
  // every row is hidden.
  for (int index = artifact->SkippedRewardMilestones(); index < std::ssize(milestones); ++index) {
    DisplayAt(shown++, activeMilestones, milestoneDisplayTemplate, milestonesHolder)
        .Setup(*milestones[index], *artifact, index);
  }
  HideFrom(shown, activeMilestones);
}

// The flag is ignored, because a claim can change the marks whether or not other rewards still
// wait. Before the first request there is no artifact to show.
void ArtifactRewardDisplayPopup::OnRewardsChanged(bool /*areAvailable*/) {
  if (screen->IsDisplaying() && cachedArtifact) DisplaySpell(cachedArtifact);
}

void ArtifactRewardDisplayPopup::WhenCreated() {
  ArtifactUIScreen::OnRequestDisplayRewardDescription() += {this, &ArtifactRewardDisplayPopup::DisplaySpell};
  ArtifactRewardCacheHelper::OnUpdateRewardsAvailable() += {this, &ArtifactRewardDisplayPopup::OnRewardsChanged};
}

void ArtifactRewardsCollectScreen::WhenCreated() {
  ArtifactRewardCacheHelper::OnRequestDisplayScreen() += {this, &ArtifactRewardsCollectScreen::DisplayRewards};
}

// An open screen is refreshed at once. The delayed opening starts as well, unless one is already
// running, and a running one is not restarted: with a delay of 0.75 s, requests at 0 and 0.5 s
// both end in the opening at 0.75 s.
void ArtifactRewardsCollectScreen::DisplayRewards() {
  if (IsDisplaying()) Display();
  if (!opening.IsRunning()) opening = StartRoutine(Open());
}

engine::Routine ArtifactRewardsCollectScreen::Open() {
  co_await engine::Seconds{rewardDelay};
  // In a book that is closing it would be open, but never seen.
  const auto* book = Owner().GetAbove<Zorv::UI::UiScreen>();
  // Rewards are gathered only now, after the wait, so those that arrived during it are included.
  // Without a screen above, nothing holds the opening back.
  if (!book || book->IsDisplaying()) Display();
}

// Fills the slots in the order of cachedRewards. PlaceOfTakeOff pairs the two by index, so neither
// may be reordered alone.
void ArtifactRewardsCollectScreen::Display() {
  if (!IsDisplaying()) screen->Display(false);
  cachedRewards = ArtifactRewardCacheHelper::CompileRewards();
  std::size_t shown = 0;
  for (const CastleReward& reward : cachedRewards) {
    Show(reward, DisplayAt(shown++, activeDisplays, rewardDisplayTemplate, holder));
  }
  HideFrom(shown, activeDisplays);
}

engine::Vec3 ArtifactRewardsCollectScreen::PlaceOfTakeOff() const {
  // The pool never shrinks, so it can hold more displays than there are rewards. With five
  // displays and three rewards only the first three are looked at; the others are switched off.
  const std::size_t shown = std::min(activeDisplays.size(), cachedRewards.size());
  for (std::size_t i = 0; i < shown; ++i) {
    const CastleRewardType type = cachedRewards[i].RewardType();
    const bool flies = type == CastleRewardType::reward_hc || type == CastleRewardType::reward_sats;
    // The first match wins when several rewards are of these types. If there is none, the holder's
    // position is used.
    if (flies) return activeDisplays[i]->Owner().Position();
  }
  return holder->Position();
}

void ArtifactRewardsCollectScreen::ClaimRewards() {
  // The position is read before the screen hides, and the object lives until the function returns,
  // so it spans both the hiding and the claim.
  const Castle::RewardsFlyFrom slot(PlaceOfTakeOff());
  // One reward of a listed type is enough, whatever the others are.
  const bool makesWay = std::ranges::any_of(cachedRewards, [this](const CastleReward& reward) {
    return std::ranges::count(skipCloseTypes, reward.RewardType());
  });
  screen->Hide(makesWay);
  ArtifactRewardCacheHelper::ClaimCachedRewards();
}

namespace {

// Shows its object while rewards wait. It listens while it is off.
class ArtifactRewardsReadyNotification : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ArtifactRewardsReadyNotification>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    // The event tells of updates only, so the state at the start is asked for once, right after
    // subscribing. Inside this class Show means the member, which hides the free function above.
    ArtifactRewardCacheHelper::OnUpdateRewardsAvailable() += {this, &ArtifactRewardsReadyNotification::Show};
    Show(ArtifactRewardCacheHelper::AnyRewardsAvailable());
  }
  void Show(bool areAvailable) { Owner().SetActive(areAvailable); }
};
const engine::Registered<ArtifactRewardsReadyNotification> registeredReadyNotification;

}  // namespace

void ArtifactRewardStateConditionalBehaviour::Describe(engine::TypeOf<ArtifactRewardStateConditionalBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("isPremium", &ArtifactRewardStateConditionalBehaviour::isPremium)
      .Field("onSetClaimed", &ArtifactRewardStateConditionalBehaviour::onSetClaimed);
}
static const engine::Registered<ArtifactRewardStateConditionalBehaviour> registeredRewardState;

// Both setters are registered as operations that take a bool, the type that a mark's onSetClaimed
// raises. Setup itself does not call them.
void ArtifactRewardMilestoneDisplay::Describe(engine::TypeOf<ArtifactRewardMilestoneDisplay>& type) {
  type.Base<engine::Component>()
      .Field("levelText", &ArtifactRewardMilestoneDisplay::levelText)
      .Field("freeRewardDisplay", &ArtifactRewardMilestoneDisplay::freeRewardDisplay)
      .Field("premiumRewardDisplay", &ArtifactRewardMilestoneDisplay::premiumRewardDisplay)
      .Operation("SetFreeRewardClaimed", &ArtifactRewardMilestoneDisplay::SetFreeRewardClaimed)
      .Operation("SetPremiumRewardClaimed", &ArtifactRewardMilestoneDisplay::SetPremiumRewardClaimed);
}
static const engine::Registered<ArtifactRewardMilestoneDisplay> registeredMilestoneDisplay;

void ArtifactRewardDisplayPopup::Describe(engine::TypeOf<ArtifactRewardDisplayPopup>& type) {
  using Self = ArtifactRewardDisplayPopup;
  type.Base<engine::Component>()
      .Field("screen", &Self::screen)
      .Field("nameLabel", &Self::nameLabel)
      .Field("descriptionLabel", &Self::descriptionLabel)
      .Field("icon", &Self::icon)
      .Field("milestoneDisplayTemplate", &Self::milestoneDisplayTemplate)
      .Field("milestonesHolder", &Self::milestonesHolder);
}
static const engine::Registered<ArtifactRewardDisplayPopup> registeredRewardPopup;

// The pool, the cached rewards and the running routine are left out, as they are filled at run
// time. The delay and the skip list have defaults in the class.
void ArtifactRewardsCollectScreen::Describe(engine::TypeOf<ArtifactRewardsCollectScreen>& type) {
  using Self = ArtifactRewardsCollectScreen;
  type.Base<engine::Component>()
      .Field("rewardDelay", &Self::rewardDelay)
      .Field("screen", &Self::screen)
      .Field("rewardDisplayTemplate", &Self::rewardDisplayTemplate)
      .Field("holder", &Self::holder)
      .Field("skipCloseTypes", &Self::skipCloseTypes)
      .Operation("ClaimRewards", &Self::ClaimRewards)
      .Operation("DisplayRewards", &Self::DisplayRewards);
}
static const engine::Registered<ArtifactRewardsCollectScreen> registeredCollectScreen;

}  // namespace Gameplay::Artifacts
