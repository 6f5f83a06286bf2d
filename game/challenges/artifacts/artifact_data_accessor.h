// What each spell costs and does at each level, as the spellbook's tables have it.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/economy/data/castle_reward.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Artifacts {

class ArtifactDisplayIcon;
struct DataArtifactRewardMilestone;

// An id that has no row isn't active; any other question about it is an error.
class ArtifactDataAccessor {
 public:
  using Milestones = std::vector<const DataArtifactRewardMilestone*>;
  using Rewards = std::vector<std::optional<Castle::CastleReward>>;

  static void Initialise();
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  // Whether a milestone shows its reward, or only a mark.
  static bool DisplayRewardIcons();
  static bool ArtifactsEnabled() { return true; }
  // When the castle opens the spellbook.
  static inline engine::StaticEvent<bool> ArtifactsEnabledValueChangeAction;
  // In seconds of income.
  static float GetBaseTipValue();

  static bool GetArtifactIsActive(std::string_view artifactId);
  static bool GetArtifactDefaultBuilt(std::string_view artifactId);
  static int GetArtifactOrder(std::string_view artifactId);
  static int GetArtifactMaxLevel(std::string_view artifactId);
  static bool IsArtifactMaxLevel(std::string_view artifactId, int level) {
    return level >= GetArtifactMaxLevel(artifactId);
  }
  // The value that its effect works with. A challenge's booster may raise it.
  static double GetArtifactValue(std::string_view artifactId, int level);
  // In gems. Another booster may lower the prices.
  static int GetArtifactUnlockCost(std::string_view artifactId);
  // What it costs to get from that level to the next.
  static int GetArtifactUpgradeCost(std::string_view artifactId, int level);

  static std::string GetArtifactNameText(const std::string& artifactId);
  static std::string GetArtifactDescriptionText(const std::string& artifactId);
  static std::string GetArtifactEffectText(const std::string& artifactId);
  // What the spell does, in words, with its value at that level.
  static std::string GetArtifactModifierText(const std::string& artifactId, int level);
  // None for an id without a row.
  static std::shared_ptr<engine::Sprite> GetIcon(std::string_view artifactId);
  static engine::Ref<ArtifactDisplayIcon> GetIconTemplate(std::string_view artifactId);

  // In the table's order. A list that was handed out stays as it is when remote rows come.
  static Milestones GetRewardMilestones(std::string_view artifactId);
  static int GetTotalMilestones(std::string_view artifactId);
  // From the last milestone to the next, 0 to 1; 1 when none is ahead.
  static float GetMilestoneProgress(std::string_view artifactId, int level);
  // Whether a milestone lies at exactly that level. Of two the first counts.
  static bool GetShouldReward(std::string_view artifactId, int level, int& milestoneIndex,
                              std::optional<Castle::CastleReward>& freeReward,
                              std::optional<Castle::CastleReward>& premiumReward);
  // How many lie behind, with the rewards of each.
  static int GetMilestonesReached(std::string_view artifactId, int level, Rewards& freeRewards,
                                  Rewards& premiumRewards);
};

}  // namespace Gameplay::Artifacts
