/*
 * Shows a spell's milestones as icons on its card. OnSetArtifact gives each milestone from the
 * first one not skipped a display, copying the template when there are too few, and remembers
 * where it started. UpdateClaimedRewards relies on that start to match displays with table
 * indices, so it belongs after OnSetArtifact. The layout class places its items on an arc and
 * knows nothing of rewards.
 */
#include "game/challenges/artifacts/artifact_milestone_icons.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_rect.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Artifacts {

// The default icon stands in when reward icons are turned off, when the index lies past the
// table's end and when the milestone has no free reward. A negative index isn't caught.
std::shared_ptr<engine::Sprite> ArtifactRewardDisplay::SpriteOf(const std::string& artifactId, int index) const {
  const auto milestones = ArtifactDataAccessor::GetRewardMilestones(artifactId);
  if (!ArtifactDataAccessor::DisplayRewardIcons() || index >= std::ssize(milestones)) return defaultRewardIcon;
  const auto reward = milestones[index]->GetFreeReward();
  if (!reward) return defaultRewardIcon;
  return useConditionalSprites ? Castle::SpriteFor(*reward, conditionalSprites)
                               : Castle::CastleDataAccessor::GetRewardSprite(*reward);
}

void ArtifactRewardDisplay::Setup(const std::string& artifactId, int index) const {
  rewardDisplay->SetSprite(SpriteOf(artifactId, index));
}

// The two objects are switched together, so one of them shows at a time.
void ArtifactRewardDisplay::UpdateClaimed(bool isClaimed) const {
  completeObject->SetActive(isClaimed);
  incompleteObject->SetActive(!isClaimed);
}

void ArtifactRewardsDisplayContainer::OnSetArtifact(Artifact& artifact) {
  // Skipped milestones get no icon. With 5 milestones and 2 skipped, indices 2 to 4 go to places 0
  // to 2.
  cachedStartIndex = artifact.SkippedRewardMilestones();
  const int total = ArtifactDataAccessor::GetTotalMilestones(artifact.ArtifactId());
  for (int index = cachedStartIndex; index < total; ++index) {
    const int place = index - cachedStartIndex;
    // Places rise by one, so a single new display is enough whenever the list runs out. Displays
    // from an earlier call are used again.
    if (place == std::ssize(displays)) {
      displays.emplace_back(rewardDisplayTemplate->Owner().Copy(&Owner()).Require<ArtifactRewardDisplay>());
      // Switched on explicitly, so the template itself can stay inactive.
      displays.back()->Owner().SetActive(true);
    }
    displays[place]->Setup(artifact.ArtifactId(), index);
  }
}

void ArtifactRewardsDisplayContainer::UpdateClaimedRewards(const std::vector<int>& claimed) const {
  for (int place = 0; place < std::ssize(displays); ++place) {
    // The claimed list holds table indices, not places. With a start of 2, the first display looks
    // for index 2.
    displays[place]->UpdateClaimed(std::ranges::count(claimed, place + cachedStartIndex) > 0);
  }
}

// Places them on an arc, a fixed step apart and with their middle at the start angle. Angles run against the clock from
// the right.
class ArtifactRewardLayout : public engine::Layout {
 public:
  void Arrange() const override {
    const std::vector<engine::UiRect*> items = Items();
    // Half the spread is added to find the first angle. Three items with a start of 90 and a step
    // of 30 stand at 120, 90 and 60; two stand at 105 and 75, and a single one at 90.
    float angle = startAngle + angleStep * static_cast<float>(std::ssize(items) - 1) / 2;
    for (engine::UiRect* item : items) {
      const float radians = angle * engine::kDegreesToRadians;
      const engine::Vec2 size{item->NaturalWidth(), item->NaturalHeight(item->NaturalWidth())};
      // Half the size is taken off because PlaceIn wants a corner, while the item's middle should
      // lie on the arc.
      const engine::Vec2 corner =
          Inner().Center() + engine::Vec2{std::cos(radians), std::sin(radians)} * fDistance - size / 2;
      item->PlaceIn({corner.x, corner.y, size.x, size.y});
      angle -= angleStep;
    }
  }

  static void Describe(engine::TypeOf<ArtifactRewardLayout>& type) {
    type.Base<engine::Layout>()
        .Field("fDistance", &ArtifactRewardLayout::fDistance)
        .Field("angleStep", &ArtifactRewardLayout::angleStep)
        .Field("startAngle", &ArtifactRewardLayout::startAngle);
  }

 private:
  // From the centre of the inner area to the middle of an item. At 0 all items lie on top of each
  // other.
  float fDistance = 0;
  // In degrees. A positive step runs clockwise through the items, a negative one the other way.
  float angleStep = 0;
  float startAngle = 0;
};
static const engine::Registered<ArtifactRewardLayout> registeredRewardLayout;

void ArtifactRewardDisplay::Describe(engine::TypeOf<ArtifactRewardDisplay>& type) {
  type.Base<engine::Component>()
      .Field("incompleteObject", &ArtifactRewardDisplay::incompleteObject)
      .Field("rewardDisplay", &ArtifactRewardDisplay::rewardDisplay)
      .Field("defaultRewardIcon", &ArtifactRewardDisplay::defaultRewardIcon)
      .Field("completeObject", &ArtifactRewardDisplay::completeObject)
      .Field("useConditionalSprites", &ArtifactRewardDisplay::useConditionalSprites)
      .Field("conditionalSprites", &ArtifactRewardDisplay::conditionalSprites);
}
static const engine::Registered<ArtifactRewardDisplay> registeredRewardDisplay;

void ArtifactRewardsDisplayContainer::Describe(engine::TypeOf<ArtifactRewardsDisplayContainer>& type) {
  // Only the template is described. The displays and the start index are filled in by
  // OnSetArtifact.
  type.Base<ArtifactConditionalBehaviour>().Field("rewardDisplayTemplate",
                                                  &ArtifactRewardsDisplayContainer::rewardDisplayTemplate);
}
static const engine::Registered<ArtifactRewardsDisplayContainer> registeredRewardsContainer;

}  // namespace Gameplay::Artifacts
