// The bar of the stage's stars, with rewards along it.
#pragma once

#include <optional>
#include <vector>

#include "game/data/remote_config/remote_values.h"
#include "game/rewards/display/castle_reward_pop_off.h"
#include "game/save/saved.h"
#include "game/stages/stars/stage_milestone_visual.h"

namespace engine {
class Slider;
}

namespace Gameplay::Stages {

// It moves when a flying star lands on it, not when the star is counted, so that a reward arrives with the star.
class StageStarProgressMilestonesHandler : public engine::Component {
 public:
  int StageMilestoneTotal() const;
  // The share of the bar at which that marker stands.
  float GetMilestoneRequiredProgress(int marker) const;
  static float CurrentProgress();
  // Those that have landed.
  int ShownStars() const { return previousStars->Value(); }
  // For each marker, whether its reward was granted.
  const std::vector<bool>& Claimed() const { return savedClaimed->Value(); }

  static void Describe(engine::TypeOf<StageStarProgressMilestonesHandler>& type);

 private:
  void WhenStarted() override;
  void CountStarsThatComeBuilt();
  void Initialise();
  void FitFlagsToMarkers();
  void DealRewards();
  int NearestMarker(float share) const;
  void PlaceMarkers();
  void RefreshMarkers();
  std::optional<Castle::CastleReward> Promised(std::size_t marker);
  void AwaitStar(const engine::Ref<PopOffObject>& star);

  void OnStarsUpdated();
  void Grant(int marker);
  void OnLevelComplete();
  void ForgetProgress();
  void OnRemoteChangeDetected();

  Zorv::RemoteConfig::RemoteInt starsPerMilestone;
  engine::Ref<StageMilestoneVisual> markerTemplate;  // Scenes write "template".
  engine::Ref<engine::Object> visualParent;
  engine::Ref<PopOffObject> starTemplate;
  engine::Ref<PopOffObjectPool> starPool;
  engine::Ref<engine::Object> starTarget;
  engine::Ref<engine::Label> currentStarDisplay;
  engine::Ref<engine::Slider> progressDisplay;
  engine::Ref<Castle::CastleRewardPopOffSpawner> rewardPopOffSpawner;

  Zorv::Save::Saved<Zorv::Save::SaveValueArrayBool> savedClaimed;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> previousStars;  // What the bar showed last.
  Zorv::Save::Saved<Zorv::Save::SaveValueDouble> bestIncome;  // Of this stage, a second.

  std::vector<std::optional<Castle::CastleReward>> rewards;  // One for each marker.
  std::vector<engine::Ref<StageMilestoneVisual>> visuals;
  bool blockProgress = false;
};

}  // namespace Gameplay::Stages
