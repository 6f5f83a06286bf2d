// What the milestones of spells pay: a list of them, and the screen that hands it over.
#pragma once

#include "game/challenges/artifacts/artifact_display.h"
#include "game/economy/data/castle_reward.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Events {
class EventRewardDisplay;
}

namespace Gameplay::Artifacts {

// Marks one of a milestone's two rewards as taken.
class ArtifactRewardStateConditionalBehaviour : public engine::Component {
 public:
  void SetClaimed(bool premium, bool isClaimed) const {
    if (premium == isPremium) onSetClaimed.Raise(isClaimed);
  }

  static void Describe(engine::TypeOf<ArtifactRewardStateConditionalBehaviour>& type);

 private:
  bool isPremium = false;
  engine::SceneEvent<bool> onSetClaimed;
};

class ArtifactRewardMilestoneDisplay : public engine::Component {
 public:
  void Setup(const DataArtifactRewardMilestone& milestone, const Artifact& artifact, int index) const;
  void SetFreeRewardClaimed(bool isClaimed) const;
  void SetPremiumRewardClaimed(bool isClaimed) const;

  static void Describe(engine::TypeOf<ArtifactRewardMilestoneDisplay>& type);

 private:
  engine::Ref<engine::Label> levelText;
  engine::Ref<Events::EventRewardDisplay> freeRewardDisplay;
  engine::Ref<Events::EventRewardDisplay> premiumRewardDisplay;
};

// Tells what a spell does, and lists its milestones.
class ArtifactRewardDisplayPopup : public engine::Component {
 public:
  void DisplaySpell(const engine::Ref<Artifact>& artifact);

  static void Describe(engine::TypeOf<ArtifactRewardDisplayPopup>& type);

 private:
  void WhenCreated() override;
  void OnRewardsChanged(bool areAvailable);

  engine::Ref<Zorv::UI::UiScreen> screen;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> descriptionLabel;
  engine::Ref<engine::Image> icon;
  engine::Ref<ArtifactRewardMilestoneDisplay> milestoneDisplayTemplate;
  engine::Ref<engine::Object> milestonesHolder;
  std::vector<engine::Ref<ArtifactRewardMilestoneDisplay>> activeMilestones;
  engine::Ref<Artifact> cachedArtifact;
};

// Pays what waits in the cache.
class ArtifactRewardsCollectScreen : public engine::Component {
 public:
  // After a moment, in which the level that earned them is seen.
  void DisplayRewards();
  void Display();
  void ClaimRewards();
  bool IsDisplaying() const { return screen->IsDisplaying(); }

  static void Describe(engine::TypeOf<ArtifactRewardsCollectScreen>& type);

 private:
  void WhenCreated() override;
  engine::Routine Open();
  // The slot of the gems or sats.
  engine::Vec3 PlaceOfTakeOff() const;

  float rewardDelay = 0.75f;
  engine::Ref<Zorv::UI::UiScreen> screen;
  engine::Ref<Events::EventRewardDisplay> rewardDisplayTemplate;
  engine::Ref<engine::Object> holder;
  std::vector<engine::Ref<Events::EventRewardDisplay>> activeDisplays;
  engine::RoutineHandle opening;  // It ends with the book, and the next page that opens begins it anew.
  std::vector<Castle::CastleReward> cachedRewards;
  // These bring a screen of their own, to which this one makes way at once.
  std::vector<Castle::CastleRewardType> skipCloseTypes{
      Castle::CastleRewardType::cosmetic_pack01, Castle::CastleRewardType::cosmetic_pack02,
      Castle::CastleRewardType::cosmetic_pack03, Castle::CastleRewardType::reward_cosmetic_pack,
      Castle::CastleRewardType::reward_single_cosmetic};
};

}  // namespace Gameplay::Artifacts
