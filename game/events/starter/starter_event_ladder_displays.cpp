// The first week's ladder on its page: a bar, and a reward at each of its rungs.
#include "engine/animation/animator.h"
#include "engine/animation/tween.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_rect.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_payloads.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/rewards/requests/reward_display.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::StarterEvent {
namespace {

using Gameplay::Events::EventRewardDisplayState;
using Gameplay::Events::EventRewardStateConditionalBehaviour;
using Zorv::StarterEvent::StarterEventManager;
using Zorv::StarterEvent::StarterEventRewardsLadder;

// Available is a lasting bool that Refresh sets anew; Claimed is a trigger, fired once for each
// successful claim.
constexpr engine::AnimatorId kAvailable("Available");
constexpr engine::AnimatorId kClaimed("Claimed");
constexpr float kSecondsToFill = 0.1f;

// One rung of the ladder. It keeps the rung's index and reads requirement, reward and state from
// the saved ladder at each refresh, so no copy of them can go stale.
class StarterEventRewardLadderMilestoneDisplay : public engine::Component {
  using Self = StarterEventRewardLadderMilestoneDisplay;

 public:
  // Called on each fresh copy by the ladder display. It may come before WhenStarted, so it
  // refreshes by itself.
  void Setup(int index) {
    cachedIndex = index;
    Refresh();
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("rewardDisplay", &Self::rewardDisplay)
        .Field("requirementLabel", &Self::requirementLabel)
        .Field("claimPrompt", &Self::claimPrompt)
        .Field("rewardAnimator", &Self::rewardAnimator)
        .Field("rectTransform", &Self::rectTransform)
        .Operation("RequestClaim", &Self::RequestClaim);
  }

 private:
  static StarterEventRewardsLadder& Ladder() { return StarterEventManager::RewardsLadder(); }

  void WhenStarted() override {
    // Progress can make a rung claimable, and a claim makes it claimed, so both events are needed
    // to keep the shown state current.
    Ladder().OnProgressUpdated += {this, &Self::Refresh};
    Ladder().OnClaimedRewardsUpdated += {this, &Self::Refresh};
    Refresh();
  }
  void WhenEnabled() override { Refresh(); }  // The animator forgets its parameters while it is off.

  EventRewardDisplayState State() const {
    // Claimed is tested first, so a collected rung shows as claimed whatever its progress says.
    if (Ladder().HasClaimedReward(cachedIndex)) return EventRewardDisplayState::Claimed;
    return Ladder().IsRewardClaimable(cachedIndex) ? EventRewardDisplayState::Available
                                                   : EventRewardDisplayState::Unavailable;
  }

  void Refresh() {
    // A remote table may have fewer rungs.
    if (cachedIndex < 0 || cachedIndex >= std::ssize(Ladder().Rewards())) return;
    const auto& rung = Ladder().Rewards()[cachedIndex];
    // The rung's place along the bar: one that asks for 50 points of a maximum of 200 gets 0.25, a
    // quarter of the way across its parent, and one that asks for the maximum gets 1.
    const auto share = static_cast<float>(rung.RequiredProgress() / Ladder().MaxProgress());
    // Equal minimum and maximum anchors pin the rung to a single point, and the zero offset that
    // follows puts it exactly there.
    rectTransform->SetAnchors({share, 0.5f}, {share, 0.5f});
    rectTransform->SetAnchoredPosition({});

    const bool isClaimable = State() == EventRewardDisplayState::Available;
    rewardAnimator->SetBool(kAvailable, isClaimable);
    rewardDisplay->Setup(rung.RewardInfo());
    requirementLabel->SetText(engine::Format("{0}", rung.RequiredProgress()));
    claimPrompt->SetEnabled(isClaimable);
    // The optional tells a search not yet made from one that found nothing, so the walk through
    // the objects below happens once. Inactive parts are included, or those hidden at the first
    // refresh would never be told their state.
    if (!conditionalBehaviours) {
      conditionalBehaviours.emplace();
      for (auto* part : Owner().AllBelow<EventRewardStateConditionalBehaviour>(engine::Include::Inactive)) {
        conditionalBehaviours->emplace_back(part);
      }
    }
    for (const auto& part : *conditionalBehaviours) part->SetState(State());
  }

  void RequestClaim() {
    const engine::Vec3 place = rewardDisplay->Owner().Position();
    const Gameplay::Castle::RewardsFlyFrom here(place);
    // Handed over by address, so it has to live until TryClaimReward returns.
    const MarrowfenStarterEventRewardRequesterInfo requester(place, /*shouldAnimate=*/true);
    // A refused claim leaves here, with no animation or sound.
    if (!Ladder().TryClaimReward(cachedIndex, &requester, {})) return;
    rewardAnimator->SetTrigger(kClaimed);
    Audio::AudioManager::Instance()->Play("RewardClaim");
  }

  engine::Ref<Zorv::RewardSystem::RewardDisplay> rewardDisplay;
  engine::Ref<engine::Label> requirementLabel;
  engine::Ref<engine::Image> claimPrompt;
  engine::Ref<engine::Animator> rewardAnimator;
  engine::Ref<engine::UiRect> rectTransform;
  // The -1 makes Refresh return early until Setup has given a real index.
  int cachedIndex = -1;
  // As the first refresh found them.
  std::optional<std::vector<engine::Ref<EventRewardStateConditionalBehaviour>>> conditionalBehaviours;
};
const engine::Registered<StarterEventRewardLadderMilestoneDisplay> milestoneDisplay;

// Builds one milestone display for each rung, and shows the points both as a number and as the
// fill of the bar.
class StarterEventRewardLadderDisplay : public engine::Component {
  using Self = StarterEventRewardLadderDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("progressBar", &Self::progressBar)
        .Field("pointsLabel", &Self::pointsLabel)
        .Field("milestoneDisplayTemplate", &Self::milestoneDisplayTemplate)
        .Field("milestoneParent", &Self::milestoneParent)
        .Operation("OnUpdateProgress", &Self::OnUpdateProgress);
  }

 private:
  static float CompleteFraction() { return StarterEventManager::RewardsLadder().CompleteFraction(); }

  void WhenStarted() override {
    for (int index = 0; index < std::ssize(StarterEventManager::RewardsLadder().Rewards()); ++index) {
      // Copies the template under milestoneParent. The copy is switched on in case the template
      // itself is kept inactive, and then gets its index. Names count from 1, so index 0 becomes
      // Rung1.
      auto& milestone = milestoneDisplayTemplate->Owner().Copy(milestoneParent.Get()).Require<Milestone>();
      milestone.Owner().SetName("Rung" + std::to_string(index + 1));
      milestone.Owner().SetActive(true);
      milestone.Setup(index);
      milestoneDisplays.emplace_back(milestone);
    }
    ShowPoints();
    progressBar->SetFillAmount(CompleteFraction());
  }
  // Sets the bar at once instead of sliding it, so a page that is shown again opens at the present
  // progress.
  void WhenEnabled() override {
    ShowPoints();
    progressBar->SetFillAmount(CompleteFraction());
  }

  void ShowPoints() const {
    pointsLabel->SetText(engine::Format("{0}", StarterEventManager::RewardsLadder().LadderProgress()));
  }

  void OnUpdateProgress() {
    // The number jumps to its new value, while the bar slides from its present fill to the new
    // fraction within a tenth of a second.
    ShowPoints();
    engine::Tween(*this).Then(engine::Tweens::Fill(*progressBar, CompleteFraction(), kSecondsToFill)).Play();
  }

  using Milestone = StarterEventRewardLadderMilestoneDisplay;
  engine::Ref<engine::Image> progressBar;
  engine::Ref<engine::Label> pointsLabel;
  engine::Ref<Milestone> milestoneDisplayTemplate;
  engine::Ref<engine::Object> milestoneParent;
  std::vector<engine::Ref<Milestone>> milestoneDisplays;
};
const engine::Registered<StarterEventRewardLadderDisplay> ladderDisplay;

}  // namespace
}  // namespace Game::StarterEvent
