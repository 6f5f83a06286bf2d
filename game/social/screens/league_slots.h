// What stands in the league's table: a row for each rival and the player, and the prize of each place.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/social/league/data_social_leaderboard_player.h"

namespace engine {
class Label;
class RawImage;
}  // namespace engine
namespace Gameplay::Events {
class EventRewardDisplayIcon;
}

namespace Game::Social {

// Positions are counted from 0. Whoever comes after the last prize gets that one.
class SocialLeaderboardRewardDisplay : public engine::Component {
 public:
  void ShowFor(int position);

  static void Describe(engine::TypeOf<SocialLeaderboardRewardDisplay>& type);

 private:
  void WhenStarted() override;
  void Refresh() const;

  int rewardIndex = 0;
  engine::Ref<Gameplay::Events::EventRewardDisplayIcon> displayIcon;
  engine::Ref<Gameplay::Events::EventRewardDisplayIcon> gemsBeside;  // For the places that win some with their sats.
};

class SocialLeaderboardPlayerSlot : public engine::Component {
 public:
  void Setup(const DataSocialLeaderboardPlayer& rival, int position);
  void UpdatePosition(int position) const;
  void UpdateScore(int score) const;

  static void Describe(engine::TypeOf<SocialLeaderboardPlayerSlot>& type);

 private:
  void WhenStarted() override;
  void ShowPortrait() const;

  engine::Ref<engine::Label> playerNameText;
  engine::Ref<engine::Label> playerPositionText;
  engine::Ref<engine::Label> playerScoreText;
  engine::Ref<engine::RawImage> playerIcon;
  engine::Ref<SocialLeaderboardRewardDisplay> prize;
  engine::SceneEvent<bool> onSetPremiumEnabled;
  engine::SceneEvent<bool> onSetIconLoaded;
  int cachedPlayerIndex = -1;  // None in the player's own row.
};

}  // namespace Game::Social
