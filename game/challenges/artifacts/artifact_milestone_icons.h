// The milestones on a spell's card: one icon for each that the player can still reach, or has reached.
#pragma once

#include "game/challenges/artifacts/artifact_display.h"
#include "game/rewards/display/event_reward_display.h"

namespace Gameplay::Artifacts {

class ArtifactRewardDisplay : public engine::Component {
 public:
  // The milestone's place in the table.
  void Setup(const std::string& artifactId, int index) const;
  void UpdateClaimed(bool isClaimed) const;

  static void Describe(engine::TypeOf<ArtifactRewardDisplay>& type);

 private:
  std::shared_ptr<engine::Sprite> SpriteOf(const std::string& artifactId, int index) const;

  engine::Ref<engine::Object> incompleteObject;
  engine::Ref<engine::Image> rewardDisplay;
  std::shared_ptr<engine::Sprite> defaultRewardIcon;
  engine::Ref<engine::Object> completeObject;
  bool useConditionalSprites = false;
  std::vector<Events::EventRewardConditionalSprite> conditionalSprites;
};

class ArtifactRewardsDisplayContainer : public ArtifactConditionalBehaviour {
 public:
  void OnSetArtifact(Artifact& artifact) override;
  void UpdateClaimedRewards(const std::vector<int>& claimed) const;

  static void Describe(engine::TypeOf<ArtifactRewardsDisplayContainer>& type);

 private:
  engine::Ref<ArtifactRewardDisplay> rewardDisplayTemplate;
  std::vector<engine::Ref<ArtifactRewardDisplay>> displays;
  int cachedStartIndex = 0;
};

}  // namespace Gameplay::Artifacts
