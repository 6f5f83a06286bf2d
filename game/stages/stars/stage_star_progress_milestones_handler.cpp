/*
 * Runs the bar of a stage's stars: it spreads markers along it, deals each a reward from the
 * tables, and grants those that the bar passes. A change in the star count only redraws the
 * markers; the bar moves and pays when a flying star lands. The saved flags, the last shown count
 * and the best income carry this over a restart, and are cleared when the stage is completed.
 * Initialise builds everything from these saved values, so a remote change can run it again in the
 * middle of a stage.
 */
#include "game/stages/stars/stage_star_progress_milestones_handler.h"

#include "engine/animation/tween.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/ui_rect.h"
#include "game/data/store/rows_of.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/localisation/localization_language_manager.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/stages/stars/stage_milestone_tables.h"
#include "game/stages/stars/star_texts.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay::Stages {

using Bar = StageStarProgressMilestonesHandler;
using Zorv::Data::DataAccessor;

constexpr float kSlideSeconds = 0.2f;

// With 50 stars and one marker per 10, this gives 50 / 10 + 1 = 6. A remote value of 0 or less
// falls back to the default, and the max keeps the divisor at 1 or more. The added 1 means that a
// stage with few stars still gets a marker, which NearestMarker relies on.
int Bar::StageMilestoneTotal() const {
  const int stars = starsPerMilestone.Value() > 0 ? starsPerMilestone.Value() : starsPerMilestone.DefaultValue();
  return StageStarHandling::TotalStarsRequired() / std::max(stars, 1) + 1;
}

// Spreads the markers evenly and leaves both ends of the bar free: four of them stand at 0.2, 0.4,
// 0.6 and 0.8.
float Bar::GetMilestoneRequiredProgress(int marker) const {
  return static_cast<float>(marker + 1) / static_cast<float>(rewards.size() + 1);
}

float Bar::CurrentProgress() { return ShareOfTotal(StageStarHandling::CurrentStars()); }

void Bar::WhenStarted() {
  // The flags are those of the mine's stage, which a challenge's stars must not touch.
  if (GameplayMode::IsChallenge()) return Owner().SetActive(false);

  const engine::Action<> rebuild{this, &Bar::OnRemoteChangeDetected};
  DataAccessor::GetData<Data::DataAssetStageMilestones>()->DetectedRemoteDataChangeAction += rebuild;
  DataAccessor::GetData<Data::DataAssetCustomStageMilestones>()->DetectedRemoteDataChangeAction += rebuild;
  starsPerMilestone.SubscribeToValueChangeDetection(rebuild);
  // Comes before the comparison below, which would take a count that still lacks the built
  // stations for a stage begun anew.
  CountStarsThatComeBuilt();
  // A stage that was begun anew has none of the stars that the bar showed.
  if (previousStars->IsPopulated() && previousStars->Value() > StageStarHandling::CurrentStars()) ForgetProgress();
  Initialise();
  StageManager::OnStageComplete() += {this, &Bar::OnLevelComplete};
  StageStarHandling::OnCurrentStarsUpdated() += {this, &Bar::RefreshMarkers};
  // Their labels turn the seconds into coins again, by today's income.
  Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &Bar::RefreshMarkers};
}

// No purchase counts the star of a station that the stage opens with, or sends it flying.
void Bar::CountStarsThatComeBuilt() {
  using Stage = Economy::CurrentLevelPropertiesAccessor;
  int built = 0;
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    if (Stage::GetProductDefaultBuilt(product)) ++built;
  }
  if (StageStarHandling::CurrentStars() < built) StageStarHandling::CalculateCurrentStars();
  // The shown count is lifted too, so these stars aren't taken for new ones: with 2 stations
  // built, a saved 0 becomes 2.
  if (previousStars->IsPopulated() && previousStars->Value() < built) previousStars->SetValue(built);
}

void Bar::Initialise() {
  rewards.assign(StageMilestoneTotal(), std::nullopt);
  if (!previousStars->IsPopulated()) previousStars->SetValue(StageStarHandling::CurrentStars());
  // The flags must match the new number of markers before PlaceMarkers, whose refresh reads one
  // flag for each marker with at().
  FitFlagsToMarkers();
  DealRewards();
  PlaceMarkers();

  AwaitStar(starTemplate);
  for (const auto& star : starPool->AllPooledObjects()) AwaitStar(star);
  // Initialise can run more than once, hence Resubscribe here and in AwaitStar rather than +=.
  starPool->ObjectActivatedAction().Resubscribe({this, &Bar::AwaitStar});

  // Starts from the count that was last shown, not the current one; the first star to land makes
  // up the difference.
  currentStarDisplay->SetText(StarsOfTotal(previousStars->Value()));
  progressDisplay->SetValue(ShareOfTotal(previousStars->Value()));
}

// When the number of markers changes within a stage, the stretch that the bar has passed is paid for already.
void Bar::FitFlagsToMarkers() {
  if (Claimed().size() == rewards.size()) return;
  // Flags are made anew from the share already shown. At 0.5 with four markers, those at 0.2 and
  // 0.4 count as paid and those at 0.6 and 0.8 stay open. With no flags saved the share is 0, so
  // none is paid.
  const float paidShare = Claimed().empty() ? 0 : ShareOfTotal(previousStars->Value());
  std::vector<bool> flags;
  for (int marker = 0; marker < std::ssize(rewards); ++marker) {
    flags.push_back(paidShare >= GetMilestoneRequiredProgress(marker));
  }
  savedClaimed->SetValue(std::move(flags));
}

void Bar::DealRewards() {
  const auto rows = Zorv::Data::RowsOf<Data::DataAssetStageMilestones>();
  for (std::size_t marker = 0; marker < rewards.size() && !rows.empty(); ++marker) {
    // The rows repeat when there are more markers than rows: with 4 rows, marker 4 takes row 0
    // again. An empty table leaves the markers without rewards.
    rewards[marker] = rows[marker % rows.size()].GetReward();
  }

  const auto* table = DataAccessor::GetData<Data::DataAssetCustomStageMilestones>();
  const auto* customRows = table->TryGetDataForItem(StageManager::CurrentStageId());
  if (!customRows) return;
  // Replaces what the common table dealt. If two rows fall on the same marker, the later one
  // stays.
  for (const auto* row : *customRows) rewards[NearestMarker(row->Progress())] = row->GetReward();
}

// Halfway between two, the lower.
int Bar::NearestMarker(float share) const {
  const int count = static_cast<int>(rewards.size());
  // With four markers, a share of 0.5 gives ceil(0.5 * 5 - 1.5) = 1, the marker at 0.4, and 0.55
  // gives 2, the one at 0.6. The clamp catches the ends: a share of 1 would give 4 and becomes 3.
  return std::clamp(static_cast<int>(std::ceil(share * static_cast<float>(count + 1) - 1.5f)), 0, count - 1);
}

void Bar::PlaceMarkers() {
  for (const auto& visual : std::exchange(visuals, {})) visual->Owner().Destroy();
  for (int marker = 0; marker < std::ssize(rewards); ++marker) {
    engine::Object& copy = markerTemplate->Owner().Copy(visualParent.Get());
    const engine::Vec2 anchor{GetMilestoneRequiredProgress(marker), 0.5f};
    engine::UiRect& rect = engine::UiRect::Of(copy);
    // Both anchors on one point pin the copy to its share of the parent's width, so it keeps its
    // place when the bar changes size.
    rect.SetAnchors(anchor, anchor);
    rect.SetAnchoredPosition({});
    visuals.emplace_back(copy.Require<StageMilestoneVisual>());
  }
  RefreshMarkers();
}

void Bar::RefreshMarkers() {
  // Once the stage is completed the flags have been reset, and a redraw would no longer show what
  // was collected.
  if (blockProgress) return;
  for (std::size_t marker = 0; marker < visuals.size(); ++marker) {
    visuals[marker]->Setup(Promised(marker), Claimed().at(marker));
  }
}

// Coins are seconds of income, so what a marker is worth grows with purchases. A new station lowers the average, but no
// promise: it counts the best income that the stage has seen.
std::optional<Castle::CastleReward> Bar::Promised(std::size_t marker) {
  const std::optional<Castle::CastleReward>& reward = rewards.at(marker);
  if (!reward || reward->RewardType() != Castle::CastleRewardType::reward_sc) return reward;
  const double income = Castle::CastleRewardInfo::IncomePerSecond();
  if (bestIncome->Value() < income) bestIncome->SetValue(income);
  // Stretches the seconds so that the coins match the best income: 60 seconds at a best of 10,
  // with income now at 8, become 75 seconds, and both make 600 coins.
  const double seconds = reward->RewardMagnitude() * bestIncome->Value() / income;
  return Castle::CastleReward{reward->RewardType(), static_cast<float>(seconds), reward->RewardMetaData()};
}

void Bar::AwaitStar(const engine::Ref<PopOffObject>& star) {
  star->MovementControl().SetTarget(starTarget);
  star->MovementControl().OnCompleteEvent.Resubscribe({this, &Bar::OnStarsUpdated});
}

// Called for each star that lands, but reads the whole current count, so the first of a group
// moves the bar all the way and grants each marker up to there. The flags keep the next ones from
// paying twice.
void Bar::OnStarsUpdated() {
  if (blockProgress) return;
  const float share = CurrentProgress();
  currentStarDisplay->SetText(StarsOfTotal(StageStarHandling::CurrentStars()));
  engine::Tween(*this).Then(engine::Tweens::Value(*progressDisplay, share, kSlideSeconds)).Play();
  for (int marker = 0; marker < std::ssize(rewards); ++marker) {
    // A marker without a reward stays unclaimed, so it can still pay if a remote change gives it
    // one.
    if (share >= GetMilestoneRequiredProgress(marker) && !Claimed().at(marker) && rewards[marker]) Grant(marker);
  }
  previousStars->SetValue(StageStarHandling::CurrentStars());
}

// The caller must have checked that the marker has a reward, as the optional is read unchecked.
// The same value is granted and shown flying off.
void Bar::Grant(int marker) {
  const Castle::CastleReward reward = *Promised(marker);
  const Castle::RewardsFlyFrom here(visuals[marker]->Owner().Position());
  Castle::CastleRewardManager::Instance()->Reward(reward, {"stage_milestone"});
  // Read afresh for each grant, so that flags set earlier in the same loop are kept.
  std::vector<bool> flags = Claimed();
  flags[marker] = true;
  savedClaimed->SetValue(std::move(flags));

  rewardPopOffSpawner->Spawn(reward, visuals[marker]->Owner().Position());
  Game::Audio::AudioManager::Instance()->Play("Whoosh");
  visuals[marker]->SetCollected();
}

void Bar::OnLevelComplete() {
  OnStarsUpdated();  // The last stars are still in the air, and the markers that they pass are owed.
  // Set only after the last update, which would return at once if it were blocked. Clearing comes
  // last, because that update writes the flags and the shown count.
  blockProgress = true;
  ForgetProgress();
}

void Bar::ForgetProgress() {
  savedClaimed->ResetValue();
  // Set to 0 and not reset, so that it stays populated: Initialise would otherwise take the stars
  // of the next stage's start as already shown.
  previousStars->SetValue(0);
  bestIncome->SetValue(0);
}

// After completion a rebuild would write new flags for a stage that is already over.
void Bar::OnRemoteChangeDetected() {
  if (!blockProgress) Initialise();
}

void Bar::Describe(engine::TypeOf<Bar>& type) {
  using Zorv::Save::ManagedSaveValueAttribute;
  // The marker's field is described as "template", a word that C++ doesn't allow as a member's
  // name. The save keys find the player's stored progress, so a changed key would leave the old
  // values behind.
  type.Base<engine::Component>()
      .Field("starsPerMilestone", &Bar::starsPerMilestone)
      .Field("template", &Bar::markerTemplate)
      .Field("visualParent", &Bar::visualParent)
      .Field("starTemplate", &Bar::starTemplate)
      .Field("starPool", &Bar::starPool)
      .Field("starTarget", &Bar::starTarget)
      .Field("currentStarDisplay", &Bar::currentStarDisplay)
      .Field("progressDisplay", &Bar::progressDisplay)
      .Field("rewardPopOffSpawner", &Bar::rewardPopOffSpawner)
      .Field("savedClaimed", &Bar::savedClaimed, ManagedSaveValueAttribute("CurrentLevelClaimed"))
      .Field("previousStars", &Bar::previousStars, ManagedSaveValueAttribute("PreviousProgress"))
      .Field("bestIncome", &Bar::bestIncome, ManagedSaveValueAttribute("BestIncome"));
}
static const engine::Registered<Bar> registered;

}  // namespace Gameplay::Stages
